import { type PropsWithChildren, useEffectEvent, useLayoutEffect, useMemo } from 'react';
import { Animated, Easing, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { nativeDriver } from '@/platform/motion';

import {
  type Curve,
  type MotionFrame,
  type Pose,
  REST,
  type Run,
  stepsIn,
  STILL,
  waitOf,
} from './frames';

const curves: Record<Curve, (time: number) => number> = {
  linear: Easing.linear,
  easeOut: Easing.out(Easing.cubic),
  softOut: Easing.out(Easing.quad),
  easeInOut: Easing.inOut(Easing.quad),
};

const inSteps = (count: number) => (time: number) => Math.floor(time * count) / count;

/** How far a run has come, from 0 to 1. All views that get the same progress move together. */
export type RunProgress = Animated.Value;

const newProgress = () => new Animated.Value(0, { useNativeDriver: nativeDriver });
const START = newProgress();

/**
 * Plays a run, once or for ever, and calls `onDone` when it has ended. While the run is null, views
 * stay at their first frame.
 */
export function useRun(run: Run | null, onDone?: () => void): RunProgress {
  const done = useEffectEvent(() => onDone?.());
  const { duration = 0, delay, startsAt, curve = 'linear', stepMs, loop = false } = run ?? {};
  const waiting = run === null;
  // No progress returns to 0: the phone draws the frames of a run that has ended a little longer,
  // and would show their beginning again.
  const progress = useMemo(() => (waiting ? START : newProgress()), [waiting]);

  // Before the first frame is drawn, or a run that has already started would briefly show its
  // beginning.
  useLayoutEffect(() => {
    if (waiting) return;
    const wait = waitOf({ duration, delay, startsAt });
    const over = Math.min(1, Math.max(0, -wait / duration));
    const left = duration * (1 - over);
    const motion = Animated.timing(progress, {
      toValue: 1,
      duration: left,
      delay: Math.max(0, wait),
      easing: stepMs ? inSteps(stepsIn(left, stepMs)) : curves[curve],
      isInteraction: !loop,
      useNativeDriver: nativeDriver,
    });
    progress.setValue(over);
    (loop ? Animated.loop(motion) : motion).start(({ finished }) => {
      if (finished) done();
    });
    return () => progress.stopAnimation();
  }, [progress, waiting, duration, delay, startsAt, curve, stepMs, loop]);

  return progress;
}

type MovingProps = PropsWithChildren<{
  by: RunProgress;
  frames: readonly MotionFrame[];
  /** How far this view is ahead of the others in a loop, from 0 to 1. */
  phase?: number;
  style?: StyleProp<ViewStyle>;
}> &
  Pick<
    ViewProps,
    'accessible' | 'aria-hidden' | 'aria-label' | 'needsOffscreenAlphaCompositing' | 'onLayout'
  >;

/**
 * A view that goes through the frames as `by` advances. The phone animates it natively, without
 * running JavaScript for each frame.
 *
 * Once a phone has animated a view's opacity or transform, it ignores what React sets there. So
 * every value of the pose stays animated for as long as the view lives, also while it is at rest.
 */
export function Moving({ by, frames, phase, style, ...view }: MovingProps) {
  // The phone is told of a view's frames only when they change, not each time a table is drawn.
  const poses = JSON.stringify(frames);
  const pose = useMemo(() => animatedPose(by, JSON.parse(poses), phase), [by, poses, phase]);
  return <Animated.View {...view} style={[style, pose]} />;
}

type Progress = Pick<RunProgress, 'interpolate'>;

/** Returns how one value of a pose changes with the progress. */
function follow(progress: Progress, frames: readonly MotionFrame[], key: keyof Pose) {
  const inputRange = frames.map(({ at }) => at);
  const values = frames.map((frame) => frame[key] ?? REST[key]);
  return key === 'rotate'
    ? progress.interpolate({ inputRange, outputRange: values.map((degrees) => `${degrees}deg`) })
    : progress.interpolate({ inputRange, outputRange: values });
}

/** The values that stay as in `REST`. All views share them, since it takes time to create each. */
const resting: { [Key in keyof Pose]: ReturnType<typeof follow> } = {};

function animatedPose(by: RunProgress, frames: readonly MotionFrame[], phase?: number) {
  const progress = phase === undefined ? by : Animated.modulo(Animated.add(by, phase), 1);
  const value = (key: keyof Pose) =>
    frames.every((frame) => (frame[key] ?? REST[key]) === REST[key])
      ? (resting[key] ??= follow(START, STILL, key))
      : follow(progress, frames, key);
  return {
    opacity: value('opacity'),
    transform: [
      { translateX: value('x') },
      { translateY: value('y') },
      { rotate: value('rotate') },
      { scale: value('scale') },
      { scaleX: value('scaleX') },
    ],
  };
}
