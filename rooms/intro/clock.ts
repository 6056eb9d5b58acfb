import type { Animated } from 'react-native';

/** Runs once from 0 to the length of the intro, in milliseconds; every drawing follows it. */
export type IntroClock = Animated.Value;

/** A value at moments of the clock. In between it changes evenly, before and after it stands. */
export type Path = readonly (readonly [time: number, value: number])[];

export const interpolate = (clock: IntroClock, path: Path) =>
  clock.interpolate({
    inputRange: path.map(([time]) => time),
    outputRange: path.map(([, value]) => value),
    extrapolate: 'clamp',
  });

/** With less movement on the device, a thing is in its new place at once. */
export const moveTimes = (start: number, end: number, reduced: boolean): [number, number] => [
  start,
  reduced ? start + 1 : end,
];
