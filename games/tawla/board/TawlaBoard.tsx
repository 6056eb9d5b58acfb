import { memo, useId, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TawlaPoint, TawlaPosition } from '@/games/tawla/rules/board';
import { Press } from '@/packages/ui/Press';
import { useStableCallback } from '@/packages/ui/use-stable-callback';
import { useReducedMotion } from '@/platform/motion';
import type { Box } from '@/table/geometry';

import { BoardDrawing } from './BoardDrawing';
import type { BoardMarks } from './columns';
import { endOf, FlyingCheckers, type Flights } from './FlyingCheckers';
import {
  allPoints,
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
  /** `at` is when the finger left the board, on the clock of `performance.now()`. */
  onPoint?: (point: number, at: number) => void;
  onBar?: (at: number) => void;
  onTray?: (at: number) => void;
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
  const measures = useMemo(() => measureBoard(side), [side]);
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
  const press = {
    point: useStableCallback((point: number, at: number) => onPoint?.(point, at)),
    bar: useStableCallback((_, at: number) => onBar?.(at)),
    tray: useStableCallback((_, at: number) => onTray?.(at)),
  };
  return (
    <>
      {allPoints.map((point) => (
        <Touch
          {...pointTouch(measures, point, isActive)}
          enabled={isActive(point)}
          key={point}
          label={pointLabel?.(point, board.points[point])}
          onPress={press.point}
          place={point}
          selected={selected === point}
          testID={`tawla-point-${point}`}
        />
      ))}
      {[1, 0].map((seat) => (
        <Touch
          {...barFrame(measures, seat)}
          enabled={barMovable === seat}
          key={seat}
          label={barLabel?.(seat, board.bar[seat])}
          onPress={press.bar}
          place={seat}
          selected={selected === 'bar' && barMovable === seat}
          testID={`tawla-bar-${seat}`}
        />
      ))}
      {[1, 0].map((seat) => {
        const open = trayTarget === seat;
        const frame = open
          ? trayTouch(measures, seat, isActive(seat === 1 ? 24 : 1))
          : trayFrame(measures, seat);
        return (
          <Touch
            {...frame}
            enabled={open}
            key={seat}
            label={trayLabel?.(seat, board.off[seat])}
            onPress={press.tray}
            place={seat}
            testID={`tawla-tray-${seat}`}
          />
        );
      })}
    </>
  );
}

type TouchProps = Box & {
  /** The number of the point, or the seat whose bar or tray it is. */
  place: number;
  enabled: boolean;
  selected?: boolean;
  label?: string;
  onPress: (place: number, at: number) => void;
  testID: string;
};

const Touch = memo(function Touch(props: TouchProps) {
  const { place, enabled, selected, label, onPress, testID, ...frame } = props;
  return (
    <Press
      aria-label={label}
      aria-selected={selected}
      disabled={!enabled}
      // Screen readers and browsers give no time.
      onPress={({ nativeEvent }) => onPress(place, nativeEvent.timestamp ?? performance.now())}
      role="button"
      style={[styles.touch, frame, enabled && styles.enabled]}
      testID={testID}
    />
  );
});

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
