/** The games that friends play together online, each on their own phone. */
export const ROOM_GAMES = [
  'who',
  'two',
  'xo',
  'memory',
  'proverb',
  'number',
  'write',
  'ludo',
  'domino',
  'chain',
  'yesno',
  'speed',
  'banned',
  'charades',
  'shedding',
  'tarneeb',
  'trix',
  'color-cards',
] as const;
export type RoomGame = (typeof ROOM_GAMES)[number];

/** The games played at a card table, in the order in which they are offered. */
export const CARD_GAMES = ['trix', 'tarneeb', 'color-cards'] as const;
export type CardGame = (typeof CARD_GAMES)[number];

export const isCardGame = (game: string): game is CardGame =>
  (CARD_GAMES as readonly string[]).includes(game);

type Traits = {
  /** How many players a table needs to start, and how many it holds. */
  players: { min: number; max: number };
  /** The computer can be one of the players. */
  computer?: true;
  /** Played in two teams that the players choose. */
  teams?: true;
  /** Seconds count in the game, so phones ask the service for changes more often. */
  brisk?: true;
};

const TRAITS: Record<RoomGame, Traits> = {
  who: { players: { min: 3, max: 8 } },
  two: { players: { min: 3, max: 8 } },
  xo: { players: { min: 2, max: 2 } },
  memory: { players: { min: 2, max: 2 } },
  proverb: { players: { min: 2, max: 8 } },
  number: { players: { min: 2, max: 8 } },
  write: { players: { min: 3, max: 8 } },
  ludo: { players: { min: 2, max: 4 }, computer: true },
  domino: { players: { min: 2, max: 4 }, computer: true },
  chain: { players: { min: 2, max: 8 }, brisk: true },
  yesno: { players: { min: 2, max: 8 }, brisk: true },
  speed: { players: { min: 2, max: 8 }, brisk: true },
  banned: { players: { min: 4, max: 8 }, teams: true, brisk: true },
  charades: { players: { min: 4, max: 8 }, teams: true, brisk: true },
  shedding: { players: { min: 2, max: 4 }, computer: true },
  tarneeb: { players: { min: 4, max: 4 }, computer: true },
  trix: { players: { min: 4, max: 4 }, computer: true },
  'color-cards': { players: { min: 2, max: 4 }, computer: true },
};

export const traitsOf = (game: RoomGame): Traits => TRAITS[game];

/**
 * Returns how many players a game takes, or a guess for a game that this version of the app does
 * not know.
 */
export function roomPlayerLimits(game: string): Traits['players'] {
  const known = ROOM_GAMES.find((one) => one === game);
  return known ? traitsOf(known).players : { min: 2, max: 8 };
}
