/*
 * Draws the XO board and the marks on it. The board holds no state: it shows `game`, reports a
 * press through `onMove` and waits for a new `game` from its parent. `Mark` and `markInk` are
 * shared with the player list, so a player's mark looks the same in both places.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import type { Locale } from '@/contracts/locales';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';

import { xoCopy } from './copy';
import { isRoundOver, type XoMark, type XoState } from './rules';

/** The smallest width of the board: in landscape, its squares stay large enough for a finger. */
const SMALLEST = 164;

export const markInk: Record<XoMark, string> = { X: '#FF7B6B', O: hues.jade };

/**
 * `onMove` receives the index of the cell, 0 to 8, row by row from the top left.
 */
type XoBoardProps = {
  game: XoState;
  lang: Locale;
  disabled: boolean;
  onMove: (cell: number) => void;
};

/** The board is not mirrored: the first cell is at the top left in every language. */
export function XoBoard({ game, lang, disabled, onMove }: XoBoardProps) {
  // Once the round is over, the empty squares are disabled too.
  const over = isRoundOver(game);
  // The board takes 34% of the window's height, kept between 164 and 360: a height of 800 gives
  // 272, while 400 would give 136 and is raised to 164.
  const { height } = useWindowDimensions();
  return (
    <View
      style={[
        styles.board,
        { maxWidth: Math.max(SMALLEST, Math.min(360, height * 0.34)) },
        disabled && styles.dimmed,
      ]}
    >
      {[0, 3, 6].map((row) => (
        <View key={row} style={styles.row}>
          {[row, row + 1, row + 2].map((cell) => {
            const mark = game.board[cell];
            // Spoken numbers start at 1, so cell 4 is "Square 5" in English. A taken square adds
            // its mark to the label.
            const name = `${xoCopy[lang].cell} ${cell + 1}`;
            return (
              <Press
                aria-label={mark ? `${name} · ${mark}` : name}
                disabled={disabled || over || mark !== null}
                key={cell}
                onPress={() => onMove(cell)}
                role="button"
                style={({ pressed }) => [
                  styles.cell,
                  pressed && styles.pressed,
                  mark && game.line.includes(cell) && { borderColor: markInk[mark] },
                ]}
              >
                {mark && <Mark mark={mark} size="62%" />}
              </Press>
            );
          })}
        </View>
      ))}
    </View>
  );
}

/**
 * Strokes are measured in the 100-unit view box, so they scale with `size`: at 20 the line is 2.6
 * wide. The ring reaches 36 + 6.5 = 42.5 from the centre and is not cut off.
 */
export function Mark({ mark, size }: { mark: XoMark; size: number | '62%' }) {
  const line = { stroke: markInk[mark], strokeWidth: 13, strokeLinecap: 'round' } as const;
  return (
    <Svg height={size} viewBox="0 0 100 100" width={size}>
      {mark === 'X' ? (
        <Path d="M16 16L84 84M84 16L16 84" {...line} />
      ) : (
        <Circle cx="50" cy="50" fill="none" r="36" {...line} />
      )}
    </Svg>
  );
}

/**
 * Every cell has its border from the start, so a winning line only changes colour and nothing
 * moves. At the smallest board width, a square measures (164 - 20) / 3 = 48.
 */
const styles = StyleSheet.create({
  board: { width: '100%', alignSelf: 'center', gap: 10 },
  dimmed: { opacity: 0.6 },
  row: { flexDirection: 'row', gap: 10 },
  cell: {
    flex: 1,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 3,
    borderColor: '#FFFFFF14',
    backgroundColor: '#1F2556',
  },
  pressed: { backgroundColor: '#2A3278' },
});
