import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spokenHint } from '@/games/kit/spoken-hint';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';

import { CELLS_ACROSS, squareAround } from './board-cells';
import { ludoInk } from './colors';
import { LudoGround } from './LudoGround';
import { MoveAlongPath } from './MoveAlongPath';
import {
  lastMovePath,
  ludoLandings,
  ludoOccupancy,
  ludoTapTargets,
  type OccupiedCell,
} from './occupancy';
import type { ShownMove } from './record';
import type { LudoState } from './rules';

/** The width of a cell on the largest phones. */
const PHONE_CELL = 27;

type Owner = OccupiedCell['owners'][number];

type LudoBoardProps = {
  game: LudoState;
  /** The name of the board for screen readers. */
  label: string;
  /** The pawns that may be tapped. */
  legal?: readonly number[];
  onPawn?: (pawn: number) => void;
  pawnLabel?: (pawn: number, progress: number) => string;
  /** Returns where a pawn stands, as a hint for screen readers. */
  pawnHint?: (pawn: number, progress: number) => string;
  /** The last move, whose path is drawn on the board; null draws none. */
  last?: ShownMove | null;
};

/** The board with its pawns; it is not mirrored for languages written from right to left. */
export function LudoBoard({
  game,
  label,
  legal = [],
  onPawn,
  pawnLabel = (pawn) => String(pawn + 1),
  pawnHint,
  last = null,
}: LudoBoardProps) {
  const choosing = onPawn !== undefined && game.phase === 'move';
  const [width, setWidth] = useState(0);
  return (
    <View
      aria-label={label}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      role="group"
      style={styles.board}
    >
      <LudoGround colors={game.colors} />
      <PawnsAndPath cellWidth={width / CELLS_ACROSS} game={game} last={last} pawnHint={pawnHint} />
      {choosing &&
        ludoLandings(game, legal).map((cell) => (
          <View key={cell.join(':')} style={[squareAround(cell), styles.landing]} />
        ))}
      {choosing &&
        ludoTapTargets(game, legal).map(({ row, col, pawn, span }) => (
          <View key={pawn} style={[squareAround([row, col], span), styles.middle]}>
            <Press
              aria-label={pawnLabel(pawn, game.pieces[game.turn][pawn])}
              onPress={() => onPawn(pawn)}
              role="button"
              style={({ pressed }) => [
                styles.target,
                span === 2 && styles.roomyTarget,
                pressed && styles.pressedTarget,
              ]}
            />
          </View>
        ))}
    </View>
  );
}

type PawnsAndPathProps = Pick<LudoBoardProps, 'game' | 'pawnHint'> & {
  last: ShownMove | null;
  cellWidth: number;
};

/**
 * The pawns and the path of the last move. Memoized, since they stay the same while a roll is being
 * saved.
 */
const PawnsAndPath = memo(function PawnsAndPath({
  game,
  last,
  pawnHint,
  cellWidth,
}: PawnsAndPathProps) {
  const { pieces, colors, players } = game;
  const { before, walking, arrive } = useWalk(pieces);
  const hintOf = ({ player, pawns }: Owner) =>
    pawnHint && pawns.map((pawn) => pawnHint(pawn, pieces[player][pawn])).join(' · ');
  const way = last ? lastMovePath(colors, last) : [];
  const scale = Math.max(1, cellWidth / PHONE_CELL);
  const walker = walking && last?.pawn != null ? { player: last.player, pawn: last.pawn } : null;
  return (
    <>
      {last &&
        way.slice(0, -1).map((cell) => (
          <View key={cell.join(':')} style={[squareAround(cell), styles.middle]}>
            <View style={[styles.step, { backgroundColor: ludoInk[colors[last.player]] }]} />
          </View>
        ))}
      {ludoOccupancy(walker ? { ...game, pieces: before } : game, walker).map(
        ({ row, col, owners }) => (
          <View key={`${row}:${col}`} style={squareAround([row, col])}>
            <Pawns hintOf={hintOf} owners={owners} scale={scale} />
          </View>
        ),
      )}
      {walker && (
        <MoveAlongPath cellWidth={cellWidth} key={String(pieces)} onArrive={arrive} way={way}>
          <Pawns
            hintOf={hintOf}
            owners={[
              {
                player: walker.player,
                color: colors[walker.player],
                name: players[walker.player],
                pawns: [walker.pawn],
              },
            ]}
            scale={scale}
          />
        </MoveAlongPath>
      )}
    </>
  );
});

/**
 * While a pawn walks, the others still stand as `before` the move: a pawn that it sends home only
 * leaves when it arrives.
 */
function useWalk(pieces: LudoState['pieces']) {
  const reduced = useReducedMotion();
  const [walk, setWalk] = useState({ pieces, before: pieces, walking: true });
  if (String(walk.pieces) !== String(pieces)) {
    setWalk({ pieces, before: walk.pieces, walking: true });
  } else if (reduced && walk.walking) {
    // If the user allows movement again, the pawn must not make up for its walk.
    setWalk({ ...walk, walking: false });
  }
  return { ...walk, arrive: () => setWalk({ ...walk, walking: false }) };
}

/**
 * The pawns on one cell: a disc for each player, with the number of the pawn or, when the player
 * has several pawns on the cell, with how many there are.
 */
type PawnsProps = {
  owners: readonly Owner[];
  hintOf: (owner: Owner) => string | undefined;
  /** How much larger the numbers are than on a phone. */
  scale: number;
};

function Pawns({ owners, hintOf, scale }: PawnsProps) {
  const alone = owners.length === 1;
  const [size, line] = alone ? [11, 15] : [8, 10];
  return (
    <View style={styles.pawns}>
      {owners.map((owner) => {
        const { player, color, name, pawns } = owner;
        const stacked = pawns.length > 1;
        const numbers = pawns.map((pawn) => pawn + 1);
        return (
          <View
            key={player}
            accessible
            {...spokenHint(hintOf(owner))}
            aria-label={`${name} · ${numbers.join(', ')}`}
            role="img"
            style={[
              styles.disc,
              { backgroundColor: ludoInk[color] },
              alone ? styles.whole : owners.length === 2 ? styles.half : styles.quarter,
              stacked && { boxShadow: pileOf(ludoInk[color], owners.length > 2 ? 1.5 : 3) },
            ]}
          >
            <Text
              allowFontScaling={false}
              style={[styles.number, { fontSize: size * scale, lineHeight: line * scale }]}
            >
              {stacked ? pawns.length : numbers[0]}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const ink = '#080B2B';

/** Draws a second disc behind the first, so that a stack of two pawns does not look like pawn 2. */
const pileOf = (color: string, shift: number) =>
  `${shift}px ${-shift}px 0 -1px ${color}, ${shift}px ${-shift}px 0 0.5px #FFFFFF`;

/** A dark line within a yellow ring, which would not be seen on a yellow cell without it. */
const edge = `inset 0 0 0 1px ${ink}`;

const styles = StyleSheet.create({
  board: {
    width: '100%',
    aspectRatio: 1,
    borderRadius: 18,
    backgroundColor: hues.midnight,
    boxShadow: '0 10px 26px #080B2B99',
  },
  middle: { alignItems: 'center', justifyContent: 'center' },
  step: { width: '34%', height: '34%', borderRadius: 99, borderWidth: 1, borderColor: ink },
  pawns: {
    width: '100%',
    height: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    alignContent: 'center',
  },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
    boxShadow: '0 1px 3px #080B2BCC',
  },
  whole: { width: '92%', height: '92%' },
  half: { width: '50%', height: '88%', borderWidth: 1 },
  quarter: { width: '50%', height: '50%', borderWidth: 0.5 },
  number: { fontFamily: fonts.bold, color: ink },
  landing: {
    borderRadius: 99,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: hues.saffron,
    boxShadow: edge,
    pointerEvents: 'none',
  },
  target: {
    width: '100%',
    height: '100%',
    borderRadius: 99,
    borderWidth: 2,
    borderColor: hues.saffron,
    boxShadow: edge,
    backgroundColor: `${hues.saffron}24`,
  },
  roomyTarget: { minWidth: 44, minHeight: 44 },
  pressedTarget: { backgroundColor: `${hues.saffron}88` },
});
