import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableView } from '@/contracts/table/board';
import { dominoCopy } from '@/games/domino/copy';
import { DominoTile } from '@/games/domino/DominoTile';
import { TILE } from '@/games/domino/tile-size';
import { endLabel } from '@/games/domino/words';
import { Paragraph } from '@/packages/ui/kit';
import { clamp } from '@/packages/ui/layout';

import { SteadyLine } from './lines';

/** On a shorter tile, the pips are hard to count. */
const SHORTEST = 36;
const GAP = 3;

type DominoChainProps = {
  board: Extract<TableView, { kind: 'domino' }>['board'];
  lang: Locale;
  /** The width of the row of tiles. */
  width: number;
  /** How much larger than on a phone the tiles may be. */
  scale: number;
};

/**
 * The tiles on the table, and below them the numbers of both open ends: a long row does not show
 * both at once. When a tile is added, the row scrolls to the end where it was laid.
 */
export function DominoChain({ board, lang, width, scale }: DominoChainProps) {
  const isEmpty = board.length === 0;
  const longest = TILE.smallLong * scale;
  // Stays as high as with the largest tiles, so that the player's hand below it does not move.
  const minHeight = (longest * TILE.short) / TILE.long;
  return (
    <>
      <View style={{ minHeight }}>
        {isEmpty ? (
          <Paragraph lang={lang}>{dominoCopy[lang].empty}</Paragraph>
        ) : (
          <Row
            board={board}
            length={clamp(Math.floor(width / board.length) - GAP, SHORTEST, longest)}
          />
        )}
      </View>
      <View style={styles.ends}>
        {(['left', 'right'] as const).map((end) => (
          <SteadyLine key={end} hidden={isEmpty} lang={lang}>
            {endLabel(board, end, lang)}
          </SteadyLine>
        ))}
      </View>
    </>
  );
}

function Row({ board, length }: Pick<DominoChainProps, 'board'> & { length: number }) {
  const line = useRef<ScrollView>(null);
  const first = board[0].id;
  const [shown, setShown] = useState({ first, count: board.length, end: 'right' });
  if (shown.first !== first || shown.count !== board.length) {
    const end = shown.first === first ? 'right' : 'left';
    setShown({ first, count: board.length, end });
  }
  return (
    <ScrollView
      ref={line}
      contentContainerStyle={styles.row}
      horizontal
      onContentSizeChange={() =>
        shown.end === 'left' ? line.current?.scrollTo({ x: 0 }) : line.current?.scrollToEnd()
      }
    >
      {board.map(({ id, a, b }) => (
        <View key={id} accessible aria-label={`${a} / ${b}`} role="img">
          <DominoTile length={length} tile={{ a, b }} />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // Tiles and ends lie from left to right in every language.
  row: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: GAP,
  },
  ends: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
});
