import type { MotionFrame, Pose } from '@/table/motion/frames';
import type { RunProgress } from '@/table/motion/Moving';

/** The seats, cards and lights of an intro all move by its clock. */
export type IntroClock = {
  by: RunProgress;
  /** How long the intro takes, in milliseconds. */
  length: number;
};

/**
 * Values at certain times of the intro, in milliseconds. They change evenly in between, and stay as
 * they are before the first and after the last.
 */
export type Path = readonly (readonly [time: number, value: number])[];

export type Paths = { [Key in keyof Pose]: Path };

/** Lets a view follow these paths: returns what its `Moving` goes by. */
export function followPaths({ by, length }: IntroClock, paths: Paths) {
  const entries = Object.entries(paths);
  const times = entries.flatMap(([, path]) => path.map(([time]) => time));
  const turns = new Set([0, ...times.filter((time) => time < length), length]);
  const frames = [...turns]
    .sort((one, other) => one - other)
    .map((time): MotionFrame => {
      const pose = entries.map(([key, path]) => [key, valueAt(path, time)]);
      return { at: time / length, ...Object.fromEntries(pose) };
    });
  return { by, frames };
}

function valueAt(path: Path, time: number): number {
  const next = path.findIndex(([later]) => later > time);
  const [start, from] = path.at(next < 0 ? -1 : Math.max(0, next - 1))!;
  if (next <= 0) return from;
  const [end, to] = path[next];
  return from + ((to - from) * (time - start)) / (end - start);
}

/** Returns when a movement starts and ends. With reduced motion, it takes only a millisecond. */
export const moveTimes = (start: number, end: number, reduced: boolean): [number, number] => [
  start,
  reduced ? start + 1 : end,
];
