/*
 * Draws a theme's drifting or twinkling particles as a layer that takes no touches. The outer
 * component decides whether anything is shown, and the inner one runs a single looping animation
 * that all particles share, each shifted by its own phase. While nothing is shown the inner
 * component is unmounted, so its loop does not exist either.
 */
import { memo, useMemo, useSyncExternalStore } from 'react';
import { AppState, StyleSheet, View, type ViewStyle } from 'react-native';

import type { TableThemeId } from '@/contracts/table/themes';
import { onForeground } from '@/platform/app-state';
import { useReducedMotion } from '@/platform/motion';
import { Moving, useRun } from '@/table/motion/Moving';

import {
  AMBIENCE,
  AMBIENCE_MOTION,
  ambienceFrames,
  type AmbienceKind,
  type AmbienceLook,
  ambienceLook,
  type AmbienceParticle,
  ambienceParticles,
  LOOP_MS,
} from './ambience';

const useForeground = () =>
  useSyncExternalStore(onForeground, () => AppState.currentState === 'active');

type ThemeAmbienceProps = { id: TableThemeId; paused?: boolean; height?: number };

/**
 * The particles over a theme's table, such as snow. They are left out while `paused` or while the
 * app is in the background, and for users who want reduced motion.
 */
export const ThemeAmbience = memo(function ThemeAmbience({
  id,
  paused = false,
  height = 600,
}: ThemeAmbienceProps) {
  const reduced = useReducedMotion();
  const foreground = useForeground();
  const parts = useMemo(() => ambienceParticles(id), [id]);
  const kind = AMBIENCE[id];
  const look = ambienceLook(id);
  // This return has to stay below the hooks, which must run in the same order on every drawing.
  if (!kind || !look || paused || reduced || !foreground) return null;
  // The key mounts a new layer for another theme, so its loop starts afresh.
  return <AmbienceLayer height={height} key={id} kind={kind} look={look} parts={parts} />;
});

/** The corner radius of particles; the kinds that are missing here are round. */
const CORNERS: Partial<Record<AmbienceKind, number>> = {
  petals: 3,
  rain: 1,
  embers: 1,
  sparkles: 1,
  confetti: 1,
};
/**
 * Factors on a particle's size, 1 for kinds not listed: petals of size 5 are drawn 7 wide and
 * high.
 */
const GROWN: Partial<Record<AmbienceKind, number>> = { steam: 2.4, petals: 1.4 };

type AmbienceLayerProps = {
  kind: AmbienceKind;
  look: AmbienceLook;
  parts: AmbienceParticle[];
  height: number;
};

function AmbienceLayer({ kind, look, parts, height }: AmbienceLayerProps) {
  const motion = AMBIENCE_MOTION[kind];
  const progress = useRun({ duration: LOOP_MS[motion], loop: true });
  // These two motions keep particles at their own height. The others start from the top edge and
  // leave the vertical way to their frames, which are given `height`.
  const inPlace = motion === 'twinkle' || motion === 'strand';
  // Shared by all particles of the layer. The `66` appended to the glow is its opacity, about 40
  // percent, so `look.glow` must be a six-digit hex colour.
  const paint: ViewStyle = {
    position: 'absolute',
    borderRadius: CORNERS[kind] ?? 8,
    backgroundColor: look.color,
    boxShadow: `0 0 5px ${look.glow}66`,
  };

  return (
    <View aria-hidden style={styles.layer}>
      {parts.map(({ left, top, phase, size }, index) => {
        const side = size * (GROWN[kind] ?? 1);
        // Falling particles are thin streaks of fixed measure, whatever their `size`.
        const [width, length] = motion === 'fall' ? [1.5, 12] : [side, side];
        return (
          <Moving
            by={progress}
            frames={ambienceFrames(kind, index, height)}
            key={index}
            phase={phase}
            style={[
              paint,
              { left: `${left}%`, top: inPlace ? `${top}%` : 0, width, height: length },
            ]}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
