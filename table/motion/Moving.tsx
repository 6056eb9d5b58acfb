import { type PropsWithChildren, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { nativeDriver } from '@/platform/motion';

import { type Curve, type MotionFrame, type Pose, REST, type Run, stepsIn, waitOf } from './frames';

const curves: Record<Curve, (time: number) => number> = {
  linear: Easing.linear,
  easeOut: Easing.out(Easing.cubic),
  softOut: Easing.out(Easing.quad),
  easeInOut: Easing.inOut(Easing.quad),
};

const inSteps = (count: number) => (time: number) => Math.floor(time * count) / count;

/** How far a run has come, from 0 to 1. All views that get the same progress move together. */
export type RunProgress = Animated.Value;

/**
 * Plays a run, once or for ever, and calls `onDone` when it has ended. While the run is null, the
 * progress stays at 0.
 */
export function useRun(run: Run | null, onDone?: () => void): RunProgress {
  const [progress] = useState(() => new Animated.Value(0));
  const done = useEffectEvent(() => onDone?.());
  const { duration = 0, delay, startsAt, curve = 'linear', stepMs, loop = false } = run ?? {};
  const waiting = run === null;

  // Before the first frame is drawn, or a run that has already started would briefly show its
  // beginning.
  useLayoutEffect(() => {
    if (waiting) {
      progress.setValue(0);
      return;
    }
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
 */
export function Moving({ by, frames, phase, style, ...view }: MovingProps) {
  const progress = phase === undefined ? by : Animated.modulo(Animated.add(by, phase), 1);
  const inputRange = frames.map(({ at }) => at);
  // Values that stay at rest are not animated: the phone computes each animated one for each frame.
  const changes = (key: keyof Pose) => frames.some((frame) => frame[key] !== undefined);
  const value = (key: keyof Pose) =>
    changes(key)
      ? progress.interpolate({
          inputRange,
          outputRange: frames.map((frame) => frame[key] ?? REST[key]),
        })
      : REST[key];
  const rotate = changes('rotate')
    ? progress.interpolate({
        inputRange,
        outputRange: frames.map((frame) => `${frame.rotate ?? 0}deg`),
      })
    : '0deg';
  const pose = {
    opacity: value('opacity'),
    transform: [
      { translateX: value('x') },
      { translateY: value('y') },
      { rotate },
      { scale: value('scale') },
      { scaleX: value('scaleX') },
    ],
  };
  return <Animated.View {...view} style={[style, pose]} />;
}
