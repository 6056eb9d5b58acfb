/*
 * Shows up to two lines of news about the game: a warning about the moves left, and the feedback
 * on the last move. Both are derived from the table model on each render. The live region around
 * them stays in place even when there is nothing to say, so that a later line arrives in an
 * existing region.
 */
import { StyleSheet } from 'react-native';

import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { movesLeftLine, SHEDDING_WARN_MOVES, type SheddingWords } from './copy';
import type { SheddingTableModel } from './table-model';
import { feedbackLine } from './words';

type LastMoveProps = { table: SheddingTableModel; copy: SheddingWords };

/** Says what the last move did, and warns when only a few moves are left. */
export function LastMove({ table, copy }: LastMoveProps) {
  const { phase, movesLeft, feedback } = table;
  // Zero is left out, so the warning ends when no move remains, and it appears in no phase but
  // 'playing'.
  const isEndNear = phase === 'playing' && movesLeft > 0 && movesLeft <= SHEDDING_WARN_MOVES;
  return (
    <LiveRegion arriving style={styles.news}>
      {isEndNear && (
        <Text style={[styles.line, styles.warning]} testID="shedding-moves-left">
          {movesLeftLine(copy, movesLeft)}
        </Text>
      )}
      {feedback && <Text style={styles.line}>{feedbackLine(copy, feedback)}</Text>}
    </LiveRegion>
  );
}

/**
 * `warning` has to follow `line` in the style list, since it overrides its font and colour. The
 * suffix B3 makes the ground about 70% opaque.
 */
const styles = StyleSheet.create({
  news: { alignItems: 'center', gap: 4 },
  // A dark ground keeps the text readable on a felt of any colour.
  line: {
    paddingHorizontal: 8,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: `${hues.abyss}B3`,
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 21,
    textAlign: 'center',
    color: TABLE.cream,
  },
  warning: { fontFamily: fonts.label, color: TABLE.gold },
});
