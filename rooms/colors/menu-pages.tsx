/*
 * Shows two pages of the table's menu, one with the rules in force and one with the points per
 * round. Both read the view they are given and keep no state, so they follow it as it changes. The
 * rule texts come from the language, whereas the score sheet gets its words and text direction
 * ready-made.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import { GameText } from '@/games/kit/ui';
import { fonts } from '@/packages/ui/palette';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { colorCardsCopy, type ColorWords } from './copy';
import { fillSigned, rulesOffText, rulesText } from './say';

type RulesPageProps = { view: ColorCardsView; lang: Locale };

/**
 * The general rules come first, then one paragraph for each line of `rulesText`. A line serves as
 * its own key, so no two may be the same. The small text about rules that are off appears only if
 * there is one.
 */
export function RulesPage({ view, lang }: RulesPageProps) {
  const rtl = isRtl(lang);
  const off = rulesOffText(lang, view.rules);
  return (
    <View style={styles.page}>
      <GameText rtl={rtl}>{colorCardsCopy[lang].lobbyRules}</GameText>
      {rulesText(lang, view.rules).map((line) => (
        <GameText key={line} rtl={rtl}>
          {line}
        </GameText>
      ))}
      {off && (
        <GameText rtl={rtl} small>
          {off}
        </GameText>
      )}
    </View>
  );
}

type SheetPageProps = { view: ColorCardsView; words: ColorWords; rtl: boolean };

/** The points of each round. */
export function SheetPage({ view, words, rtl }: SheetPageProps) {
  // The number of a round is its place in `history` plus one, so the list has to start with the
  // first round. The points stand in the order of the sides, which has to be the same in each
  // round for a column to belong to one side.
  return (
    <View style={styles.page}>
      {view.history.map(({ roundId, points }, at) => (
        <View key={roundId} style={[styles.round, lineStyle(rtl)]}>
          <Text style={styles.number}>{fillSigned(words.roundN, { n: at + 1 })}</Text>
          {points.map((value, side) => (
            <Text key={side} style={styles.points}>
              {value}
            </Text>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The number has a fixed width and the points share the rest equally, which keeps the columns in
 * line from row to row.
 */
const styles = StyleSheet.create({
  page: { gap: 8 },
  round: { alignItems: 'center', minHeight: 34, borderBottomWidth: 1, borderColor: '#FFFFFF1A' },
  number: {
    width: 70,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.muted,
    textAlign: 'center',
  },
  points: {
    flex: 1,
    fontFamily: fonts.bold,
    fontSize: 16,
    lineHeight: 24,
    color: TABLE.cream,
    textAlign: 'center',
  },
});
