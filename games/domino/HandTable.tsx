/*
 * Lists the recorded hands of a match in a scrolling area and keeps the running totals fixed
 * underneath. Each record becomes a row with its number, the way it ended, the side that took it
 * and its points. The totals come straight from `match.totals` and are not added up from the rows,
 * so both depend on `match` being consistent. Colours and names of sides are looked up through
 * `game`, which tells whether a side is a player or a pair.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { nameLineFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { dominoCopy } from './copy';
import { Points } from './Points';
import type { DominoMatch } from './rules/match';
import type { DominoState } from './rules/state';
import { endReason, sideInk, sideName, teamWords } from './words';

type HandTableProps = { lang: Locale; game: DominoState; match: DominoMatch };

/** The results of all hands played so far, with the totals below them. */
export function HandTable({ lang, game, match }: HandTableProps) {
  const copy = dominoCopy[lang];
  const teams = teamWords(lang);
  // Gives access to the list for scrolling. The jump to the end waits for `onContentSizeChange`,
  // because only then are the rows measured; an earlier call could stop short of a newly added
  // hand. It is not animated, so the card opens with the last hand already in view.
  const hands = useRef<ScrollView>(null);
  return (
    <SheetCard style={styles.card} testID="domino-hands">
      <SheetTitle lang={lang} size={18}>
        {copy.handsTitle}
      </SheetTitle>
      <ScrollView
        ref={hands}
        contentContainerStyle={styles.hands}
        nestedScrollEnabled
        onContentSizeChange={() => hands.current?.scrollToEnd({ animated: false })}
        style={styles.room}
      >
        {match.hands.map((record, index) => {
          // A null `side` marks a tied hand: the row is gold and shows the tie text in place of a
          // name. The check must come first, as `sideInk` and `sideName` are meant for a real
          // side.
          const { side, points } = record;
          const accent = side === null ? INK.gold : sideInk(game, side);
          return (
            // Hands are only added at the end, so the index is a stable key.
            <View
              key={index}
              style={[styles.row, rowOf(lang)]}
              testID={`domino-hand-row-${index + 1}`}
            >
              <Points color={INK.faint} size={14} value={index + 1} />
              <View style={styles.told}>
                <SheetText lang={lang} size={12}>
                  {endReason(game, record, copy)}
                </SheetText>
                <Text style={[font.strong, styles.side, nameStyle(lang), { color: accent }]}>
                  {side === null ? copy.tieHand : sideName(game, side, teams)}
                </Text>
              </View>
              <Points value={points} won />
            </View>
          );
        })}
      </ScrollView>
      <View style={[styles.totals, rowOf(lang)]} testID="domino-totals">
        {match.totals.map((total, side) => (
          <View key={side} style={styles.total}>
            <Text
              {...nameLineFit}
              style={[font.strong, styles.side, { color: sideInk(game, side) }]}
            >
              {sideName(game, side, teams)}
            </Text>
            <Points testID={`domino-total-${side}`} value={total} />
          </View>
        ))}
      </View>
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 14 },
  // Shows about four hands and scrolls to the last ones, so that a long match does not push the
  // buttons below it far down the page.
  room: { flexGrow: 0, maxHeight: 212 },
  hands: { gap: 8 },
  row: { alignItems: 'center', gap: 10 },
  told: { flex: 1 },
  side: { maxWidth: '100%', fontSize: 14, lineHeight: 20 },
  totals: { gap: 8, paddingTop: 10, borderTopWidth: 1, borderTopColor: '#FFFFFF26' },
  total: { flex: 1, minWidth: 0, alignItems: 'center' },
});
