/*
 * Turns an undone round into struck-out text: describeRound works out its content, shownLine words
 * it in the chosen language, and a scored round gets its number in front.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK } from '@/games/kit/ink';
import { Text } from '@/packages/ui/text-views';
import { describeRound } from '@/scorebook/engine/lines/describe-round';
import type { UndoneRound } from '@/scorebook/engine/pile';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { shownLine } from './shown-line';

type UndoneLineProps = {
  lang: Locale;
  sheet: ScoreSheet;
  undone: UndoneRound;
  /** Whether to cut off what does not fit into one line. */
  short?: boolean;
};

/** Shows an undone round, struck out as on paper. */
export function UndoneLine({ lang, sheet, undone, short }: UndoneLineProps) {
  // The number is used for scored rounds alone: round 3 starts with "3 · ", while a redeal shows
  // just its line.
  const { round, number } = undone;
  // LogRow passes the same header option.
  const line = shownLine(sheet, describeRound(sheet, round), lang, { header: false });
  return (
    <Text numberOfLines={short ? 1 : undefined} style={[font.text, alignOf(lang), styles.line]}>
      {isScored(round) ? `${number} · ${line}` : line}
    </Text>
  );
}

const styles = StyleSheet.create({
  line: { fontSize: 13, lineHeight: 21, color: INK.faint, textDecorationLine: 'line-through' },
});
