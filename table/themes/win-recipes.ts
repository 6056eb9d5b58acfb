/**
 * Describes the burst of particles for a won trick as plain data. Each named recipe gives the
 * number, shape, colours, reach and size of its particles, and optional flags vary the effect. The
 * names of the recipes form the type `BurstName`, with which a theme's look picks its burst, so a
 * misspelt or removed name fails to compile there.
 */
export type ParticleShape = 'dot' | 'streak' | 'square' | 'bolt' | 'ring' | 'diamond';

export type WinRecipe = {
  /** How many particles fly. */
  n: number;
  shape: ParticleShape;
  /**
   * Empty only where `n` is 0. Elsewhere there are one to five colours and always more particles
   * than colours, so colours have to be shared: "bolt" has 4 particles for 2 colours.
   */
  colors: string[];
  /** About how far they fly. */
  reach: number;
  size: number;
  /**
   * The flags are either true or left out, never false. The type would allow `up` and `fall`
   * together, but no recipe sets both; `flash` occurs alone and also with `up`, as in "flame".
   */
  up?: true;
  fall?: true;
  flash?: true;
};

/**
 * `satisfies` checks each recipe while the names stay exact; a plain `Record<string, WinRecipe>`
 * annotation would widen `BurstName` to any string. The export below has the wider value type,
 * through which the optional flags can be read on every recipe, even on those that leave them out.
 */
const recipes = {
  ripple: { n: 0, shape: 'dot', colors: [], reach: 0, size: 0 },
  fireworks: {
    n: 12,
    shape: 'streak',
    colors: ['#FFD27A', '#FF8578', '#9FE8FF', '#FFF6D8'],
    reach: 70,
    size: 10,
  },
  embers: {
    n: 12,
    shape: 'dot',
    colors: ['#FFB04A', '#FF6A1E', '#FFE08A'],
    reach: 60,
    size: 5,
    up: true,
  },
  confetti: {
    n: 14,
    shape: 'square',
    colors: ['#FF5A4E', '#3DE0B0', '#FFC940', '#FFFFFF', '#4F7BFF'],
    reach: 80,
    size: 7,
    fall: true,
  },
  bolt: { n: 4, shape: 'bolt', colors: ['#FF3FD8', '#3FF0FF'], reach: 50, size: 40, flash: true },
  bubbles: { n: 10, shape: 'ring', colors: ['#E6FFFF'], reach: 70, size: 10, up: true },
  flame: {
    n: 10,
    shape: 'dot',
    colors: ['#FFE08A', '#FF8A1E', '#FF3A0A'],
    reach: 60,
    size: 8,
    up: true,
    flash: true,
  },
  stars: { n: 10, shape: 'diamond', colors: ['#FFF6D0', '#FFD86A', '#FFC940'], reach: 70, size: 9 },
  splash: {
    n: 10,
    shape: 'dot',
    colors: ['#9FE8FF', '#E6FBFF', '#64EDCD'],
    reach: 60,
    size: 6,
    up: true,
  },
  snowflakes: {
    n: 12,
    shape: 'diamond',
    colors: ['#FFFFFF', '#E8F6FF', '#BFE6FF'],
    reach: 70,
    size: 7,
    fall: true,
  },
  mosaic: {
    n: 12,
    shape: 'diamond',
    colors: ['#3FD0C8', '#FFD27A', '#FFF4E6', '#C8341E'],
    reach: 70,
    size: 8,
  },
  pages: {
    n: 10,
    shape: 'square',
    colors: ['#FFF0C0', '#FBF3E0', '#F0D08A'],
    reach: 70,
    size: 8,
    fall: true,
  },
  comets: {
    n: 10,
    shape: 'streak',
    colors: ['#FFFFFF', '#9FF2FF', '#C8B4FF'],
    reach: 80,
    size: 14,
  },
  pixels: { n: 14, shape: 'square', colors: ['#FF4FD8', '#5AF0FF', '#FFD84A'], reach: 70, size: 6 },
  candy: {
    n: 14,
    shape: 'square',
    colors: ['#FF7AC0', '#9FF5DC', '#FFF0FA', '#FFD84A'],
    reach: 80,
    size: 7,
    fall: true,
  },
  leaves: {
    n: 12,
    shape: 'square',
    colors: ['#B8F25A', '#5AC85A', '#2E9A3E'],
    reach: 70,
    size: 7,
    fall: true,
  },
  steam: { n: 8, shape: 'ring', colors: ['#FFF0D6', '#FFFFFF'], reach: 60, size: 14, up: true },
  glow: {
    n: 10,
    shape: 'dot',
    colors: ['#FFC870', '#FF8A5A', '#FFD8A8'],
    reach: 60,
    size: 7,
    up: true,
  },
  shards: {
    n: 10,
    shape: 'diamond',
    colors: ['#E6FAFF', '#9FEFFF', '#FFFFFF'],
    reach: 70,
    size: 9,
    flash: true,
  },
  sparks: { n: 12, shape: 'streak', colors: ['#FFD08A', '#FF9A4A', '#F0C060'], reach: 60, size: 9 },
  streamers: {
    n: 12,
    shape: 'streak',
    colors: ['#FF6A5A', '#FFD84A', '#3FD0C8', '#FFFFFF'],
    reach: 80,
    size: 14,
    fall: true,
  },
  gems: {
    n: 10,
    shape: 'diamond',
    colors: ['#3FE08A', '#FFD86A', '#C8FFD8'],
    reach: 70,
    size: 10,
    flash: true,
  },
  glints: {
    n: 10,
    shape: 'diamond',
    colors: ['#FFFFFF', '#DCEBFF', '#C8CED8'],
    reach: 70,
    size: 9,
    flash: true,
  },
} satisfies Record<string, WinRecipe>;

/**
 * Adding a recipe above extends this type by itself.
 */
export type BurstName = keyof typeof recipes;

/** The particles that fly around the seat that won a trick, for each effect. */
export const WIN_RECIPES: Record<BurstName, WinRecipe> = recipes;
