import type { SheetGame } from '@/contracts/results';

export type SheetMode = 'solo' | 'teams';

export type GameShape = {
  seats: { min: number; max: number };
  /** In the order in which setup offers them. */
  modes: readonly SheetMode[];
  defaultMode: SheetMode;
  /** Whether the players must choose the first king or the first dealer; null for neither. */
  firstTurn: 'king' | 'dealer' | null;
  /** Which form the rounds are entered with. */
  entry: 'trix' | 'tarneeb' | 'fortyone' | 'free';
};

const four = { min: 4, max: 4 };
const upToEight = { min: 2, max: 8 };

export const GAME_SHAPES: Record<SheetGame, GameShape> = {
  trix: {
    seats: four,
    modes: ['solo', 'teams'],
    defaultMode: 'solo',
    firstTurn: 'king',
    entry: 'trix',
  },
  tarneeb: {
    seats: four,
    modes: ['teams'],
    defaultMode: 'teams',
    firstTurn: 'dealer',
    entry: 'tarneeb',
  },
  fortyone: {
    seats: four,
    modes: ['teams', 'solo'],
    defaultMode: 'teams',
    firstTurn: 'dealer',
    entry: 'fortyone',
  },
  baloot: {
    seats: four,
    modes: ['teams'],
    defaultMode: 'teams',
    firstTurn: 'dealer',
    entry: 'free',
  },
  uno: {
    seats: upToEight,
    modes: ['solo'],
    defaultMode: 'solo',
    firstTurn: null,
    entry: 'free',
  },
  other: {
    seats: upToEight,
    modes: ['solo', 'teams'],
    defaultMode: 'solo',
    firstTurn: null,
    entry: 'free',
  },
};

export const fourSeats = (game: SheetGame): boolean => GAME_SHAPES[game].seats.max === 4;
