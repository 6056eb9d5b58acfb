import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { shownName } from '@/packages/ui/names';
import { formatAward } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { colon, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { Face } from '@/rooms/score-sheets/Face';

import { Verdict, verdictInk } from './Verdict';

type AnswerRowProps = {
  lang: Locale;
  player: Pick<RoomView['players'][number], 'name' | 'avatarId'>;
  /** Empty if the player gave no answer. */
  answer: string;
  /** What is said about a missing answer, in quieter letters. */
  missed?: string;
  /** Puts the answer on a line of its own, because it may be a long one. */
  below?: boolean;
  /**
   * Whether the player answered correctly; missing in games where answers are only more or less
   * close.
   */
  right?: boolean;
  /** The points for an answer that came closest. */
  award?: number;
};

/** Shows what a player has answered, which everybody has been waiting to see. */
export function AnswerRow(props: AnswerRowProps) {
  const { lang, player, answer, missed = '', below = false, right, award } = props;
  const { name, avatarId } = player;
  const answerStyle = answer === '' ? styles.missed : styles.answer;
  const known = award !== undefined || right;
  const ring = known === undefined ? palette.line : verdictInk(known);
  return (
    <View style={[styles.row, lineStyle(lang)]}>
      <Face id={avatarId} ring={ring} size={40} />
      {below ? (
        <View style={styles.words}>
          <Text style={[styles.name, nameStyle(lang)]}>{name}</Text>
          <Text style={[answerStyle, nameStyle(lang)]}>{answer || missed}</Text>
        </View>
      ) : (
        <Text style={[styles.name, styles.words, textStyle(lang)]}>
          <Text>{`${shownName(name, lang)}${colon(lang)}`}</Text>
          <Text style={answerStyle}>{answer || missed}</Text>
        </Text>
      )}
      {right !== undefined && <Verdict lang={lang} right={right} />}
      {award !== undefined && <Text style={styles.award}>{formatAward(award)}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  name: { fontFamily: fonts.text, fontSize: 15, lineHeight: 30, color: palette.cream },
  answer: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 30, color: palette.cream },
  award: {
    fontFamily: fonts.bold,
    fontSize: 20,
    lineHeight: 30,
    color: palette.mint,
    writingDirection: 'ltr',
  },
  missed: { fontFamily: fonts.text, fontSize: 15, lineHeight: 30, color: palette.lavender },
});
