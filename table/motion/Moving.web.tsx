import {
  type ComponentProps,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
} from 'react';
import { View } from 'react-native';

import { type Curve, type MotionFrame, REST, type Run, stepsIn, STILL, waitOf } from './frames';
import type { Moving as MovingOnPhone } from './Moving';

const curves: Record<Curve, string> = {
  linear: 'linear',
  easeOut: 'cubic-bezier(0.333, 1, 0.667, 1)',
  softOut: 'cubic-bezier(0.333, 0.667, 0.667, 1)',
  easeInOut: 'cubic-bezier(0.45, 0, 0.55, 1)',
};

export type RunProgress = Run | null;

/** Only waits for the end of the run: `Moving` lets the browser animate each view by itself. */
export function useRun(run: Run | null, onDone?: () => void): RunProgress {
  const done = useEffectEvent(() => onDone?.());
  const { duration = 0, delay, startsAt, curve, stepMs, loop = false } = run ?? {};
  const waiting = run === null;
  const endless = waiting || loop || onDone === undefined;

  useEffect(() => {
    if (endless) return;
    const timer = setTimeout(() => done(), waitOf({ duration, delay, startsAt }) + duration);
    return () => clearTimeout(timer);
  }, [endless, duration, delay, startsAt]);

  return useMemo(
    () => (waiting ? null : { duration, delay, startsAt, curve, stepMs, loop }),
    [waiting, duration, delay, startsAt, curve, stepMs, loop],
  );
}

const keyframe = (frame: MotionFrame): Keyframe => {
  const { x, y, rotate, scale, scaleX, opacity } = { ...REST, ...frame };
  return {
    offset: frame.at,
    opacity,
    transform: `translate(${x}px, ${y}px) rotate(${rotate}deg) scale(${scale * scaleX}, ${scale})`,
  };
};

type MovingProps = Omit<ComponentProps<typeof MovingOnPhone>, 'by'> & { by: RunProgress };

export function Moving({ by, frames, phase = 0, style, ...view }: MovingProps) {
  const ref = useRef<View>(null);
  const animation = useRef<{ effect: KeyframeEffect; poses: string } | null>(null);
  const { duration = 0, delay, startsAt, curve = 'linear', stepMs, loop = false } = by ?? {};
  const waiting = by === null;
  const still = frames === STILL;

  useLayoutEffect(() => {
    if (still) return;
    // In a browser a view is an element of the page.
    const element = ref.current as unknown as HTMLElement;
    const motion = element.animate(null, {
      // A waiting view has no duration, and with 0 the browser would show its last frame, not the
      // first.
      duration: duration || 1,
      delay: waitOf({ duration, delay, startsAt }) - phase * duration,
      easing: stepMs ? `steps(${stepsIn(duration, stepMs)})` : curves[curve],
      iterations: loop ? Infinity : 1,
      fill: 'both',
    });
    if (waiting) motion.pause();
    // Otherwise, the motion would begin with the next frame, which is late on a slow phone.
    if (startsAt !== undefined) motion.startTime = performance.now();
    animation.current = { effect: motion.effect as KeyframeEffect, poses: '' };
    return () => {
      motion.cancel();
      animation.current = null;
    };
  }, [still, waiting, duration, delay, startsAt, curve, stepMs, loop, phase]);

  // The browser starts a view's motion anew with each change, so what is the same is left alone.
  const poses = JSON.stringify(frames);
  useLayoutEffect(() => {
    const { current } = animation;
    if (!current || current.poses === poses) return;
    current.poses = poses;
    current.effect.setKeyframes(frames.map(keyframe));
  });

  return <View {...view} ref={ref} style={style} />;
}
