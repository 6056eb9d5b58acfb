/*
 * Draws the cells of a board in rows of three and reports a tap by the index of the cell. A cell
 * holds the seat that took it, or null, and that seat picks the sign and colour from `marks`. The
 * component keeps no state, so a tap shows no mark until a new `board` is passed in.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { BoardView } from '@/contracts/table/board';
import { wonLine } from '@/games/xo/rules';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';

import { boardCopy } from './board-copy';

/** The mark of each seat. */
export const marks = [
  { sign: 'X', color: palette.coral },
  { sign: 'O', color: palette.mint },
];

export type BoardCellsProps = {
  board: BoardView;
  lang: Locale;
  canAct: boolean;
  onMove: (index: number) => void;
};

/** The first cell stands at the top left in every language. */
export function XoCells({ board, lang, canAct, onMove }: BoardCellsProps) {
  const { cells = [], winner = null } = board;
  // Seat 0 can win too, so the test is for null and not for a falsy value. Without a winner, the
  // line is empty and no border is coloured.
  const line = winner === null ? [] : wonLine(cells, winner);
  return (
    <View style={styles.grid}>
      {cells.map((seat, cell) => {
        const mark = seat === null ? null : marks[seat];
        // The spoken number starts at 1, but `onMove` gets the index, which starts at 0.
        const name = `${boardCopy[lang].square} ${cell + 1}`;
        return (
          <View key={cell} style={styles.place}>
            <Press
              aria-label={mark ? `${name} ${mark.sign}` : name}
              disabled={!canAct || mark !== null}
              onPress={() => onMove(cell)}
              role="button"
              style={({ pressed }) => [
                styles.cell,
                pressed && styles.pressed,
                mark && line.includes(cell) && { borderColor: mark.color },
              ]}
            >
              {mark && (
                <Text allowFontScaling={false} style={[styles.mark, { color: mark.color }]}>
                  {mark.sign}
                </Text>
              )}
            </Press>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Three places of 33.33% fill 99.99% of the width, so they fit in one row and the fourth wraps.
 */
const styles = StyleSheet.create({
  grid: {
    width: '100%',
    maxWidth: 360,
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
  },
  place: { width: '33.33%', aspectRatio: 1, padding: 5 },
  cell: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 2,
    borderColor: palette.line,
    backgroundColor: palette.indigo,
  },
  pressed: { borderColor: palette.mint },
  mark: { fontFamily: fonts.bold, fontSize: 52, lineHeight: 70 },
});
