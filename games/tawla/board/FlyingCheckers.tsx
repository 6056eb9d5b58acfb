import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg from 'react-native-svg';

import { TAWLA_BAR, TAWLA_OFF, type TawlaPosition } from '@/games/tawla/rules/board';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { Checker, CheckerShades } from './Checker';
import { type BoardMeasures, checkersOnPoint, placeOnBar, placeOnPoint, trayFrame } from './layout';

/**
 * A moving checker. Its path consists of absolute points, and may start on the bar and end off the
 * board.
 */
export type Flight = { seat: number; path: readonly number[] };

/** The checkers that move, one after the other, and the position before the first of them moves. */
export type Flights = { before: TawlaPosition; checkers: readonly Flight[] };

export const endOf = ({ path }: Flight) => path[path.length - 1];

const HOP = 320;

type FlyingCheckersProps = {
  flights: readonly Flight[];
  /** The checkers that do not move. */
  resting: TawlaPosition;
  /** The position after all flights. */
  position: TawlaPosition;
  measures: BoardMeasures;
  onLanded: () => void;
};

/** Animates the checkers one after the other, as a player would move them. */
export function FlyingCheckers({
  flights,
  resting,
  position,
  measures,
  onLanded,
}: FlyingCheckersProps) {
  const id = useId();
  const hops = flights.reduce((sum, { path }) => sum + path.length - 1, 0);
  const run = useRun({ duration: HOP * hops }, onLanded);
  const size = measures.checker;
  // Room for the shadow.
  const room = size + 4;

  /** Returns the place that the checker leaves, above those that stay there or leave after it. */
  const findStart = ({ seat, path: [from] }: Flight, index: number) => {
    const later = flights.slice(index + 1).filter(({ path }) => path[0] === from).length;
    return from === TAWLA_BAR
      ? placeOnBar(measures, seat, resting.bar[seat] + later)
      : placeOnPoint(measures, from, checkersOnPoint(resting.points[from]) + later);
  };
  const findLanding = (seat: number, point: number, above: number) => {
    if (point !== TAWLA_OFF) {
      return placeOnPoint(measures, point, checkersOnPoint(position.points[point]) - above);
    }
    const frame = trayFrame(measures, seat);
    return { x: frame.left + frame.width / 2, y: frame.top + frame.height / 2 };
  };

  return flights.map((flight, index) => {
    const { seat, path } = flight;
    const before = flights.slice(0, index).reduce((sum, { path }) => sum + path.length - 1, 0);
    // `position` already includes all flying checkers. To find this one's place, it and those that
    // land on the same point after it are subtracted.
    const above = flights.slice(index).filter((other) => endOf(other) === endOf(flight)).length;
    const stops = path.map((point, hop): MotionFrame => {
      const { x, y } =
        hop === 0
          ? findStart(flight, index)
          : findLanding(seat, point, hop === path.length - 1 ? above : 0);
      return { at: (before + hop) / hops, x: x - room / 2, y: y - room / 2 };
    });
    return (
      <Moving by={run} frames={withWaits(stops)} key={index} style={styles.flying}>
        <Svg height={room} width={room}>
          <CheckerShades id={`${id}${index}`} />
          <Checker seat={seat} shades={`${id}${index}`} size={size} x={room / 2} y={room / 2} />
        </Svg>
      </Moving>
    );
  });
}

/** Adds the time before and after the checker's own flight, during which it stays in its place. */
function withWaits(stops: MotionFrame[]): MotionFrame[] {
  const [first] = stops;
  const last = stops[stops.length - 1];
  return [
    ...(first.at > 0 ? [{ ...first, at: 0 }] : []),
    ...stops,
    ...(last.at < 1 ? [{ ...last, at: 1 }] : []),
  ];
}

const styles = StyleSheet.create({ flying: { position: 'absolute', left: 0, top: 0 } });
