import type { Box, TableSide } from '@/table/geometry';
import { type BurstName, type ParticleShape, WIN_RECIPES } from '@/table/themes/win-recipes';

/** `dx` and `dy` are where the particle ends, measured from the middle of the burst. */
export type BurstParticle = {
  dx: number;
  dy: number;
  size: number;
  color: string;
  shape: ParticleShape;
  rotate: number;
};

export type BurstPlan = {
  rings: number;
  ring: string;
  flash: boolean;
  particles: BurstParticle[];
  duration: number;
};

const MODULUS = 2 ** 31 - 1;

/** Gives the same numbers for the same seed, so that a trick looks alike on every phone. */
function draws(seed: number): () => number {
  let state = seed % MODULUS || 1;
  return () => {
    state = (state * 48271) % MODULUS;
    return state / MODULUS;
  };
}

/** Plans the burst at the seat that won a trick. An effect without a recipe shows only a ring. */
export function winBurst(effect: string, ring: string, seed = 1): BurstPlan {
  const known = Object.hasOwn(WIN_RECIPES, effect);
  const recipe = WIN_RECIPES[known ? (effect as BurstName) : 'ripple'];
  const { n, shape, colors, reach, size, up, fall, flash = false } = recipe;
  const draw = draws(seed);

  const particles = Array.from({ length: n }, (_, i): BurstParticle => {
    const angle = shape === 'bolt' ? (2 * Math.PI * i) / n + 0.6 * draw() : 2 * Math.PI * draw();
    const distance = reach * (0.5 + 0.6 * draw());
    const dx = Math.cos(angle) * distance;
    let dy = Math.sin(angle) * distance;
    if (up) dy = -Math.abs(dy) - 12 * draw();
    else if (fall) dy = 0.6 * dy + 40;
    draw();
    return {
      // Adding 0 makes a plain 0 of -0.
      dx: Math.round(dx) + 0,
      dy: Math.round(dy) + 0,
      size,
      color: colors[i % colors.length],
      shape,
      rotate: Math.round((angle * 180) / Math.PI),
    };
  });
  return {
    rings: effect === 'ripple' ? 2 : 1,
    ring,
    flash,
    particles,
    duration: fall ? 1100 : 900,
  };
}

const SHOUT = { width: 120, height: 56 };

/**
 * Returns where the shout of the derby theme stands: towards the winner, or null when the table is
 * too small.
 */
export function derbyShoutSpot(place: TableSide, { left, top, width, height }: Box): Box | null {
  if (width < 140 || height < 106) return null;
  const highest = top + 20;
  const lowest = top + height - 72;
  const wanted = {
    top: highest,
    bottom: lowest,
    left: top + height / 2 - 28,
    right: top + height / 2 - 28,
  };
  return {
    left: left + (width - SHOUT.width) / 2,
    top: Math.max(highest, Math.min(lowest, wanted[place])),
    ...SHOUT,
  };
}
