/*
 * Turns the guesses into rows of coloured cells. The marks are worked out from the answer on each
 * render and not stored, and each mark serves as the key of both a cell's style and its spoken
 * description.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { dailyCopy } from './copy';
import { DAILY_GUESSES, lettersOf, markGuess } from './rules';

/**
 * Each guess must have as many letters as the answer, because `markGuess` throws otherwise.
 * Guesses that went through `addDailyGuess` or `restoreDaily` meet this.
 */
type GuessGridProps = { lang: Locale; guesses: readonly string[]; answer: string };

/** Shows a row for each guess that the game allows. Rows without a guess are empty. */
export function GuessGrid({ lang, guesses, answer }: GuessGridProps) {
  return (
    <View style={styles.grid}>
      {Array.from({ length: DAILY_GUESSES }, (_, row) => (
        <View key={row} style={[styles.row, lineStyle(lang)]} testID={`daily-row-${row}`}>
          {row < guesses.length
            ? markGuess(guesses[row], answer).map((mark, place) => {
                // Splits the guess the same way as `markGuess`, so that `place` points at the
                // letter that was marked. For "paper" against "apple", place 2 is the correct "p"
                // and place 4 the absent "r".
                const letter = lettersOf(guesses[row])[place];
                return (
                  <View
                    key={place}
                    accessible
                    aria-label={`${letter} · ${dailyCopy[lang][mark]}`}
                    role="img"
                    style={[styles.cell, styles[mark]]}
                  >
                    <Text style={[styles.letter, mark === 'absent' && styles.paleLetter]}>
                      {letter}
                    </Text>
                  </View>
                );
              })
            : lettersOf(answer).map((_letter, place) => (
                <View key={place} style={[styles.cell, styles.empty]} />
              ))}
        </View>
      ))}
    </View>
  );
}

/**
 * `correct`, `present` and `absent` must keep the names of the marks. Six cells and their gaps
 * take 6 × 46 + 5 × 8 = 316 points, and `flexShrink` lets them narrow when there is less room.
 * Absent cells have the colour of the normal letter as background, hence the pale letter.
 */
const styles = StyleSheet.create({
  grid: { gap: 6 },
  row: { justifyContent: 'center', gap: 8 },
  cell: {
    width: 46,
    height: 44,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  empty: { borderStyle: 'dashed', borderColor: palette.faint },
  correct: { backgroundColor: palette.mint },
  present: { backgroundColor: palette.gold },
  absent: { backgroundColor: hues.midnight, borderColor: palette.line },
  letter: { fontFamily: fonts.bold, fontSize: 24, lineHeight: 36, color: hues.midnight },
  paleLetter: { color: palette.cream },
});
