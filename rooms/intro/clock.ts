import type { Animated } from 'react-native';

/**
 * The time since the intro began, in milliseconds, up to its end. The seats, cards and lights of
 * the intro move by it.
 */
export type IntroClock = Animated.Value;

/**
 * Values at certain times of the clock. They change evenly in between, and stay as they are before
 * the first and after the last.
 */
export type Path = readonly (readonly [time: number, value: number])[];

export const interpolate = (clock: IntroClock, path: Path) =>
  clock.interpolate({
    inputRange: path.map(([time]) => time),
    outputRange: path.map(([, value]) => value),
    extrapolate: 'clamp',
  });

/** Returns when a movement starts and ends. With reduced motion, it takes only a millisecond. */
export const moveTimes = (start: number, end: number, reduced: boolean): [number, number] => [
  start,
  reduced ? start + 1 : end,
];
