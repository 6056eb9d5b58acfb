/*
 * Draws the burst for a won trick: an optional flash, some rings and a set of particles around one
 * point. `winBurst` plans it once when the component mounts, and a single run then drives all the
 * parts, so they stay in step. The helpers turn the plan into frames and styles.
 */
import { memo, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { type BurstParticle, winBurst } from './burst';

type TrickWinFxProps = {
  /** The middle of the burst. */
  x: number;
  y: number;
  /** The theme's `win` and `trail`. */
  effect: string;
  trail: string;
  delay?: number;
  /**
   * The same seed gives the same burst for an effect, so phones that pass equal seeds show equal
   * particles.
   */
  seed?: number;
  onDone?: () => void;
};

const FLASH = 140;
const RING = 24;

const flashFrames: MotionFrame[] = [
  { at: 0, opacity: 0 },
  { at: 0.05, opacity: 0.35 },
  { at: 0.5, opacity: 0 },
  { at: 1, opacity: 0 },
];

/**
 * Later rings appear later and grow less: ring 0 shows from 0.05 and ends at scale 5, ring 1 shows
 * from 0.2 and ends at 3.8. From index 4 on the growth would be negative.
 */
function ringFrames(ring: number): MotionFrame[] {
  const shown = 0.05 + 0.15 * ring;
  const scale = (at: number) => 1 + (4 - 1.2 * ring) * at;
  return [
    { at: 0, opacity: 0 },
    { at: shown, opacity: 1, scale: scale(shown) },
    { at: 1, opacity: 0, scale: scale(1) },
  ];
}

function particleFrames({ dx, dy, shape, rotate }: BurstParticle): MotionFrame[] {
  const long = shape === 'streak' || shape === 'bolt';
  // The long side of a streak lies along its flight.
  const turn = shape === 'diamond' ? 45 : long ? rotate + 90 : rotate;
  // A bolt grows to 1.4 times its size on its way, while other shapes shrink to half.
  const grown = shape === 'bolt' ? 0.4 : -0.5;
  const frame = (at: number, opacity: number): MotionFrame => ({
    at,
    opacity,
    x: dx * at,
    y: dy * at,
    rotate: turn,
    scale: 1 + grown * at,
  });
  return [frame(0, 0), frame(0.05, 1), frame(0.7, 0.8), frame(1, 0)];
}

function particleStyle({ shape, size, color }: BurstParticle): ViewStyle {
  const long = shape === 'streak' || shape === 'bolt';
  // Long shapes are 3 wide and `size` high, so they stand upright until `particleFrames` turns
  // them by the extra 90 degrees.
  const width = long ? 3 : size;
  const height = shape === 'square' ? 1.4 * size : size;
  const round = shape === 'dot' || shape === 'ring';
  return {
    ...middle(width, height),
    borderRadius: round ? size / 2 : 1.5,
    ...(shape === 'ring' ? { borderWidth: 1.5, borderColor: color } : { backgroundColor: color }),
    ...(shape !== 'ring' && shape !== 'square' && { boxShadow: `0 0 6px ${color}` }),
  };
}

/**
 * Centres a box on its parent's origin: a width of 24 gives `left` -12. It must stand above
 * `styles`, which calls it while the module loads.
 */
const middle = (width: number, height = width): ViewStyle => ({
  position: 'absolute',
  left: -width / 2,
  top: -height / 2,
  width,
  height,
});

/** Plays one burst at the seat that won a trick, in the style of the theme. */
export const TrickWinFx = memo(function TrickWinFx({
  x,
  y,
  effect,
  trail,
  delay = 0,
  seed,
  onDone,
}: TrickWinFxProps) {
  // Later changes to `effect`, `trail`, `seed` or `delay` are ignored, because state keeps its
  // first value. A caller that needs a new delay must remount the component, as `WinLayer` does
  // with its `key`.
  const [plan] = useState(() => winBurst(effect, trail, seed));
  const [run] = useState({ duration: plan.duration, delay, curve: 'easeOut' } as const);
  const progress = useRun(run, onDone);

  return (
    <View aria-hidden style={[styles.middle, { left: x, top: y }]}>
      {plan.flash && (
        <Moving
          by={progress}
          frames={flashFrames}
          style={[styles.flash, { backgroundColor: plan.ring }]}
        />
      )}
      {Array.from({ length: plan.rings }, (_, ring) => (
        <Moving
          by={progress}
          frames={ringFrames(ring)}
          key={ring}
          style={[styles.ring, { borderColor: plan.ring, boxShadow: `0 0 12px ${plan.ring}` }]}
        />
      ))}
      {plan.particles.map((particle, index) => (
        <Moving
          by={progress}
          frames={particleFrames(particle)}
          key={index}
          style={particleStyle(particle)}
        />
      ))}
    </View>
  );
});

/**
 * The parent has no size, so its `left` and `top` are exactly the middle of the burst.
 */
const styles = StyleSheet.create({
  middle: { position: 'absolute', width: 0, height: 0, pointerEvents: 'none' },
  flash: { ...middle(FLASH), borderRadius: FLASH / 2 },
  ring: { ...middle(RING), borderRadius: RING / 2, borderWidth: 2.5 },
});
