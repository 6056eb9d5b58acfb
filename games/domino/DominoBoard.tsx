/*
 * Draws the played tiles either as one scrolling row or bent to fit the measured space, with a
 * label for each open end below. Both forms wrap their tiles in `PlayedTile`, which gives a tile
 * its spoken faces and highlights the last one played. The order of `board` is the order of the
 * chain from left to right.
 */
import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { INK } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import { useWideWindow } from '@/packages/ui/use-wide-window';

import { chainLayout } from './chain-layout';
import { dominoCopy } from './copy';
import { DominoTile } from './DominoTile';
import type { DominoState } from './rules/state';
import type { DominoTileData } from './rules/tiles';
import { TILE } from './tile-size';
import { endLabel } from './words';

type DominoBoardProps = {
  game: DominoState;
  lang: Locale;
  /**
   * Bends the chain so that it fits the space that is left; otherwise it is a single row that
   * scrolls.
   */
  compact?: boolean;
};

/** The chain on the table; it is not mirrored for languages written from right to left. */
export function DominoBoard({ game, lang, compact = false }: DominoBoardProps) {
  const { board } = game;
  // Returning here means that the chains and `endLabel` are never given an empty board.
  if (board.length === 0) {
    return (
      <View style={[styles.table, styles.empty, compact && styles.compact]}>
        <SheetText center lang={lang} size={15}>
          {dominoCopy[lang].empty}
        </SheetText>
      </View>
    );
  }
  // The later style wins in an array, so a compact table lowers the minimum height from 130 to 96
  // and fills its parent.
  return (
    <View style={[styles.table, compact && styles.compact]}>
      {compact ? <BentChain game={game} lang={lang} /> : <StraightChain game={game} lang={lang} />}
      <View style={styles.ends}>
        {(['left', 'right'] as const).map((end) => (
          <SheetText key={end} lang={lang} size={12} tone="cream">
            {endLabel(board, end, lang)}
          </SheetText>
        ))}
      </View>
    </View>
  );
}

type ChainProps = { game: DominoState; lang: Locale };

function BentChain({ game, lang }: ChainProps) {
  const wide = useWideWindow();
  // The space on the narrowest phone, used until the space on this one has been measured.
  const [room, setRoom] = useState({ width: 270, height: 70 });
  const { board } = game;
  // From the fifth tile on, a window that is not wide passes the smaller tile length to
  // `chainLayout`. The tiles are drawn with the length that comes back, not with this one.
  const longest = board.length > 4 && !wide ? TILE.smallLong : TILE.long;
  // `places` is read by board index, so it must have an entry for each tile.
  const { width, height, length, places } = chainLayout(board.length, room, longest);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) =>
        setRoom({ width: layout.width, height: layout.height })
      }
      style={styles.room}
    >
      <View style={{ width, height }}>
        {board.map((tile, index) => {
          // Where the chain runs back, a lying tile has to show its faces the other way round, so
          // 3 · 5 is drawn as 5 · 3. Only the drawing is swapped: `PlayedTile` gets the original
          // tile, and its label still reads 3 · 5.
          const { x, y, upright, turned } = places[index];
          return (
            <View key={tile.id} style={[styles.placed, { left: x, top: y }]}>
              <PlayedTile game={game} lang={lang} tile={tile}>
                <DominoTile
                  length={length}
                  tile={turned && !upright ? { a: tile.b, b: tile.a } : tile}
                  upright={upright}
                />
              </PlayedTile>
            </View>
          );
        })}
      </View>
    </View>
  );
}

function StraightChain({ game, lang }: ChainProps) {
  const line = useRef<ScrollView>(null);
  // Called when the size of the content changes, because only then does the row have its new width
  // to scroll to. A tile played on the right scrolls to the end; a play on the left, or no play
  // yet, shows the start.
  const showLastPlay = () => {
    if (game.last?.end === 'right') line.current?.scrollToEnd({ animated: false });
    else line.current?.scrollTo({ x: 0, animated: false });
  };
  return (
    <ScrollView
      contentContainerStyle={styles.line}
      horizontal
      onContentSizeChange={showLastPlay}
      ref={line}
    >
      {game.board.map((tile) => (
        <PlayedTile key={tile.id} game={game} lang={lang} tile={tile}>
          <DominoTile tile={tile} />
        </PlayedTile>
      ))}
    </ScrollView>
  );
}

type PlayedTileProps = ChainProps & { tile: DominoTileData; children: ReactNode };

/**
 * The highlight is a visual sign only, so the label names the last tile as well. Without a last
 * play, no id matches and no tile is highlighted.
 */
function PlayedTile({ game, lang, tile: { id, a, b }, children }: PlayedTileProps) {
  const last = game.last?.tile === id;
  const faces = `${a} · ${b}`;
  return (
    <View
      accessible
      aria-label={last ? `${faces} · ${dominoCopy[lang].lastTile}` : faces}
      role="img"
      style={last && styles.last}
    >
      {children}
    </View>
  );
}

/**
 * Tiles in the bent chain are positioned absolutely and add no size of their own, which is why
 * their parent gets an explicit width and height and `room` can centre it. The last two digits of
 * the border colour are its opacity: hexadecimal 26 is 38 of 255, about 15%.
 */
const styles = StyleSheet.create({
  table: {
    minHeight: 130,
    justifyContent: 'space-between',
    padding: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    backgroundColor: '#123A3A',
  },
  compact: { flex: 1, minHeight: 96, padding: 6 },
  empty: { justifyContent: 'center' },
  room: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  placed: { position: 'absolute' },
  line: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 3, padding: 6 },
  last: { borderRadius: 8, boxShadow: `0 0 0 2px ${INK.gold}, 0 0 12px ${INK.gold}` },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
});
