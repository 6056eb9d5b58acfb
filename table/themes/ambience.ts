/*
 * Decides which particles drift over a table and how each one moves. A theme's id leads to a kind
 * in `AMBIENCE`, and the kind to a motion, a count and colours. `ambienceParticles` fixes where a
 * theme's particles sit and how far each is into its loop, while `ambienceFrames` describes one
 * loop for a kind. No state is shared between calls, so equal arguments give equal results.
 */
import type { TableThemeId } from '@/contracts/table/themes';
import type { MotionFrame } from '@/table/motion/frames';

type Motion = 'fall' | 'drift' | 'rise' | 'twinkle' | 'strand';

/**
 * `satisfies` checks the motions but keeps the exact keys, from which `AmbienceKind` is made. A
 * new kind therefore does not compile until it also has a count and a look.
 */
export const AMBIENCE_MOTION = {
  rain: 'fall',
  snow: 'drift',
  petals: 'drift',
  confetti: 'drift',
  embers: 'rise',
  bubbles: 'rise',
  steam: 'rise',
  sparkles: 'twinkle',
  stars: 'twinkle',
  fireflies: 'twinkle',
  bulbs: 'strand',
} satisfies Record<string, Motion>;

export type AmbienceKind = keyof typeof AMBIENCE_MOTION;

const AMBIENCE_COUNTS: Record<AmbienceKind, number> = {
  rain: 20,
  snow: 18,
  petals: 12,
  confetti: 16,
  embers: 16,
  bubbles: 14,
  steam: 10,
  sparkles: 18,
  stars: 18,
  fireflies: 14,
  bulbs: 12,
};

export type AmbienceLook = { color: string; glow: string };

const AMBIENCE_LOOK: Record<AmbienceKind, AmbienceLook> = {
  rain: { color: '#7CF8FF', glow: '#3FF0FF' },
  snow: { color: '#F4FAFF', glow: '#BFE6FF' },
  petals: { color: '#FFF4E0', glow: '#FFD8A8' },
  confetti: { color: '#FF9AC8', glow: '#FF6AB0' },
  embers: { color: '#FF9A3C', glow: '#FF6A1E' },
  bubbles: { color: '#9AE6EE', glow: '#4FD3E0' },
  steam: { color: '#F2EEE8', glow: '#FFFFFF' },
  sparkles: { color: '#FFEAA8', glow: '#FFC940' },
  stars: { color: '#E6F0FF', glow: '#9AB8FF' },
  fireflies: { color: '#E8FF8A', glow: '#B8F25A' },
  bulbs: { color: '#FFD27A', glow: '#FFB35C' },
};

/** The kind of particles over the table of each theme; null for none. */
export const AMBIENCE: Record<TableThemeId, AmbienceKind | null> = {
  classic: null,
  roof: 'bulbs',
  camp: 'embers',
  derby: null,
  neon: 'rain',
  deep: 'bubbles',
  inferno: 'embers',
  gold: 'sparkles',
  beirut: 'bulbs',
  seaside: 'fireflies',
  winter: 'snow',
  salon: 'petals',
  library: 'sparkles',
  space: 'stars',
  retro: 'stars',
  candy: 'confetti',
  jungle: 'fireflies',
  train: 'steam',
  sunset: 'sparkles',
  ice: 'snow',
  steam: 'steam',
  carnival: 'confetti',
  emerald: 'sparkles',
  silver: 'sparkles',
};

/** The colours of themes whose particles differ from others of the same kind. */
const AMBIENCE_TINT: Partial<Record<TableThemeId, AmbienceLook>> = {
  beirut: { color: '#FF8A7A', glow: '#FF3A4A' },
  seaside: { color: '#FFD27A', glow: '#FFB35C' },
  library: { color: '#FFE0A8', glow: '#F0C060' },
  retro: { color: '#FF9AE8', glow: '#FF4FD8' },
  sunset: { color: '#FFC870', glow: '#FF8A5A' },
  ice: { color: '#CFF6FF', glow: '#7CE6FF' },
  carnival: { color: '#FFD84A', glow: '#FF6A5A' },
  emerald: { color: '#C8FFD8', glow: '#3FE08A' },
  silver: { color: '#FFFFFF', glow: '#DCEBFF' },
};

/**
 * A theme without particles gives null. Otherwise its own tint goes before the look of its kind:
 * "space" and "retro" both have stars, but only "retro" replaces their colours.
 */
export function ambienceLook(id: TableThemeId): AmbienceLook | null {
  const kind = AMBIENCE[id];
  return kind && (AMBIENCE_TINT[id] ?? AMBIENCE_LOOK[kind]);
}

/**
 * `left` and `top` are percentages; `phase` is how far the particle is ahead in the loop, from 0 to
 * 1.
 */
export type AmbienceParticle = { left: number; top: number; phase: number; size: number };

/**
 * Returns the particles of a theme. They are scattered by its id, so that they look the same on
 * every device.
 */
export function ambienceParticles(id: TableThemeId): AmbienceParticle[] {
  const kind = AMBIENCE[id];
  if (!kind) return [];
  // The seed is the id, not the kind, so two themes with the same kind are scattered differently.
  const draw = draws(id);
  // The index of the last particle, by which a strand divides: 12 bulbs make 11 gaps, and the last
  // bulb lands exactly on 95. A strand needs at least two particles, or this would be 0 / 0.
  const last = AMBIENCE_COUNTS[kind] - 1;
  return Array.from({ length: last + 1 }, (_, i) => {
    // A strand is evenly spaced and arched, with `top` at 3 on both ends and close to 9 in the
    // middle. Bulb 1 is at 5 + 90 / 11 = 13.18. It takes no draws for its place.
    const place =
      AMBIENCE_MOTION[kind] === 'strand'
        ? { left: 5 + (i * 90) / last, top: 3 + 6 * Math.sin((Math.PI * i) / last) }
        : { left: 3 + 94 * draw(), top: 100 * draw() };
    // Draws are taken in a fixed order: left, top, phase, size. One more draw, or another order,
    // would move the particles of a theme.
    return { ...place, phase: draw(), size: 2 + 3 * draw() };
  });
}

/**
 * Returns a repeatable generator of numbers from 0 up to, but not including, 1. The text is hashed
 * into the first state: "n" gives 7 * 31 + 110 = 327, and the whole of "neon" 9842269.
 */
function draws(text: string): () => number {
  let state = Array.from(text).reduce(
    (hash, letter) => (hash * 31 + letter.charCodeAt(0)) >>> 0,
    7,
  );
  return () => {
    // `>>> 0` makes the signed result of `Math.imul` an unsigned 32-bit number; without it, draws
    // could be negative.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

export const LOOP_MS: Record<Motion, number> = {
  fall: 4800,
  drift: 9000,
  rise: 6400,
  twinkle: 6400,
  strand: 6400,
};

/**
 * Kinds that are not listed peak at 0.55.
 */
const PEAKS: Partial<Record<AmbienceKind, number>> = { bulbs: 0.85, fireflies: 0.85, steam: 0.3 };
const SPINNING: readonly AmbienceKind[] = ['petals', 'confetti'];

/**
 * Returns one loop of a particle. It is invisible at both ends, so that its jump back to the start
 * cannot be seen.
 */
export function ambienceFrames(kind: AmbienceKind, index: number, height: number): MotionFrame[] {
  const motion = AMBIENCE_MOTION[kind];
  const [from, to] = {
    fall: [-15, height + 15],
    drift: [-10, height + 10],
    rise: [height + 10, -10],
    twinkle: [0, -8],
    strand: [0, -8],
  }[motion];
  // The sideways shift at half of the loop and at its end. Drifting particles swing out to 14 and
  // come back, while falling ones slant steadily to 24.
  const sway = { fall: [12, 24], drift: [14, 0], rise: [4, 0], twinkle: [4, 0], strand: [4, 0] }[
    motion
  ];
  const peak = PEAKS[kind] ?? 0.55;
  // Neighbours turn in opposite directions.
  const spin = SPINNING.includes(kind) ? (index % 2 === 0 ? -300 : 300) : 0;

  const frame = (at: number, opacity: number): MotionFrame => ({
    at,
    opacity,
    x: at <= 0.5 ? sway[0] * 2 * at : sway[0] + (sway[1] - sway[0]) * (2 * at - 1),
    y: from + (to - from) * at,
    rotate: spin * at,
  });
  const late = Math.min(0.3, 0.55 * peak);
  // The opacity at 0.5 on the straight line from `peak` at 0.12 to `late` at 0.75, about 0.40 for
  // a peak of 0.55. The frame at 0.5 is there for the turn in `x`, and so does not bend the fade.
  const half = peak + ((late - peak) * (0.5 - 0.12)) / (0.75 - 0.12);
  return [frame(0, 0), frame(0.12, peak), frame(0.5, half), frame(0.75, late), frame(1, 0)];
}
