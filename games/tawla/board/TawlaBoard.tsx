import { useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TawlaPoint, TawlaPosition } from '@/games/tawla/rules/board';
import { Press } from '@/packages/ui/Press';
import { useReducedMotion } from '@/platform/motion';
import type { Box } from '@/table/geometry';

import { BoardDrawing } from './BoardDrawing';
import type { BoardMarks } from './columns';
import { endOf, FlyingCheckers, type Flights } from './FlyingCheckers';
import {
  barFrame,
  type BoardMeasures,
  measureBoard,
  pointTouch,
  trayFrame,
  trayTouch,
} from './layout';
import { restingCheckers } from './resting-checkers';

type TawlaBoardProps = BoardMarks & {
  board: TawlaPosition;
  /** The width of the board; its height follows from it. */
  side: number;
  /** The name of the board for screen readers. */
  label?: string;
  /** The last move, which is animated; null when there is none. */
  flights?: Flights | null;
  /** Whether the board is only a picture, with nothing to tap. */
  still?: boolean;
  pointLabel?: (point: number, cell: TawlaPoint) => string;
  barLabel?: (seat: number, count: number) => string;
  trayLabel?: (seat: number, count: number) => string;
  onPoint?: (point: number) => void;
  onBar?: () => void;
  onTray?: () => void;
};

/**
 * The board with its checkers. Its points are numbered absolutely, and it is drawn the same way for
 * both seats and in every language.
 */
export function TawlaBoard(props: TawlaBoardProps) {
  const { board, side, label, still = false, flights = null } = props;
  const id = useId();
  const [landed, setLanded] = useState<Flights | null>(null);
  // If the user allows movement again, the last move must not be played once more.
  if (useReducedMotion() && flights !== landed) setLanded(flights);
  const flying = flights === landed ? null : flights;
  const resting = flying ? restingCheckers(flying) : board;
  const measures = measureBoard(side);
  return (
    <View
      accessible={still}
      aria-label={label}
      role={still ? 'img' : 'group'}
      style={[styles.board, { width: side, height: measures.height }]}
      testID="tawla-board"
    >
      <View aria-hidden style={[StyleSheet.absoluteFill, styles.drawing]}>
        <BoardDrawing
          {...props}
          awaited={flying ? flying.checkers.map(endOf) : []}
          id={id}
          measures={measures}
          position={resting}
        />
        {flying && (
          <FlyingCheckers
            key={flying.checkers.map(({ path }) => path).join()}
            flights={flying.checkers}
            measures={measures}
            onLanded={() => setLanded(flying)}
            position={board}
            resting={resting}
          />
        )}
      </View>
      {!still && <Touches {...props} measures={measures} />}
    </View>
  );
}

const allPoints = Array.from({ length: 24 }, (_, index) => index + 1);
const nowhere: ReadonlySet<number> = new Set();

function Touches({
  board,
  measures,
  movable = nowhere,
  targets = nowhere,
  selected = null,
  barMovable = null,
  trayTarget = null,
  pointLabel,
  barLabel,
  trayLabel,
  onPoint,
  onBar,
  onTray,
}: TawlaBoardProps & { measures: BoardMeasures }) {
  const isActive = (point: number) => movable.has(point) || targets.has(point);
  return (
    <>
      {allPoints.map((point) => (
        <Touch
          enabled={isActive(point)}
          frame={pointTouch(measures, point, isActive)}
          key={point}
          label={pointLabel?.(point, board.points[point])}
          onPress={() => onPoint?.(point)}
          selected={selected === point}
          testID={`tawla-point-${point}`}
        />
      ))}
      {[1, 0].map((seat) => (
        <Touch
          enabled={barMovable === seat}
          frame={barFrame(measures, seat)}
          key={seat}
          label={barLabel?.(seat, board.bar[seat])}
          onPress={() => onBar?.()}
          selected={selected === 'bar' && barMovable === seat}
          testID={`tawla-bar-${seat}`}
        />
      ))}
      {[1, 0].map((seat) => {
        const open = trayTarget === seat;
        return (
          <Touch
            enabled={open}
            frame={
              open
                ? trayTouch(measures, seat, isActive(seat === 1 ? 24 : 1))
                : trayFrame(measures, seat)
            }
            key={seat}
            label={trayLabel?.(seat, board.off[seat])}
            onPress={() => onTray?.()}
            testID={`tawla-tray-${seat}`}
          />
        );
      })}
    </>
  );
}

type TouchProps = {
  frame: Box;
  enabled: boolean;
  selected?: boolean;
  label?: string;
  onPress: () => void;
  testID: string;
};

function Touch({ frame, enabled, selected, label, onPress, testID }: TouchProps) {
  return (
    <Press
      aria-label={label}
      aria-selected={selected}
      disabled={!enabled}
      onPress={onPress}
      role="button"
      style={[styles.touch, frame, enabled && styles.enabled]}
      testID={testID}
    />
  );
}

const styles = StyleSheet.create({
  board: {
    alignSelf: 'center',
    borderRadius: 12,
    boxShadow: '0 10px 26px #00000080',
  },
  drawing: { pointerEvents: 'none' },
  touch: { position: 'absolute' },
  /**
   * The touch area of an active point reaches over its idle neighbours and must lie above theirs.
   */
  enabled: { zIndex: 1 },
});
