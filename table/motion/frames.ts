/** How a view looks at one point of a motion. A value that is left out is taken from `REST`. */
export type Pose = {
  x?: number;
  y?: number;
  rotate?: number;
  scale?: number;
  /** Scales only the width: from 1 down to 0, a card seems to turn over. */
  scaleX?: number;
  opacity?: number;
};

/** `at` runs from 0, the start, to 1. The first frame stands at 0, the last at 1. */
export type MotionFrame = Pose & { at: number };

export const REST: Required<Pose> = { x: 0, y: 0, rotate: 0, scale: 1, scaleX: 1, opacity: 1 };

/** `softOut` slows less than `easeOut`. */
export type Curve = 'linear' | 'easeOut' | 'softOut' | 'easeInOut';

/** The timing of a motion, which any number of views can share. */
export type Run = {
  /** Milliseconds, as all times here. */
  duration: number;
  delay?: number;
  /** Instead of a delay: the moment on the device's clock at which it starts, or has started. */
  startsAt?: number;
  curve?: Curve;
  /** Draws a new frame only this often, at even intervals, because each frame costs battery. */
  stepMs?: number;
  loop?: boolean;
};

/** Returns how long the run still waits. A negative number tells how long it has been running. */
export const waitOf = ({ delay = 0, startsAt }: Run): number =>
  startsAt === undefined ? delay : startsAt - Date.now();

/** Returns into how many steps of about `stepMs` the time is divided, at least one. */
export const stepsIn = (time: number, stepMs: number): number =>
  Math.max(1, Math.round(time / stepMs));

const STEPS = 8;

/** Returns frames that go from one pose to the other and back, softly at both ends. */
export function swell(from: Pose, to: Pose): MotionFrame[] {
  const keys = Object.keys(to) as (keyof Pose)[];
  return Array.from({ length: STEPS + 1 }, (_, step) => {
    const at = step / STEPS;
    const share = (1 - Math.cos(2 * Math.PI * at)) / 2;
    const between = (key: keyof Pose) => {
      const start = from[key] ?? REST[key];
      return start + ((to[key] ?? REST[key]) - start) * share;
    };
    return { at, ...Object.fromEntries(keys.map((key) => [key, between(key)])) };
  });
}

/** The frames of a view that does not move, for example because the user wants reduced motion. */
export const STILL: readonly MotionFrame[] = [{ at: 0 }, { at: 1 }];
