/** The games that friends play together online, each with a phone of their own. */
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

type PlayerLimits = { min: number; max: number };

const LIMITS = new Map<string, PlayerLimits>([
  ['who', { min: 3, max: 8 }],
  ['two', { min: 3, max: 8 }],
  ['write', { min: 3, max: 8 }],
  ['banned', { min: 4, max: 8 }],
  ['charades', { min: 4, max: 8 }],
  ['tarneeb', { min: 4, max: 4 }],
  ['trix', { min: 4, max: 4 }],
  ['xo', { min: 2, max: 2 }],
  ['memory', { min: 2, max: 2 }],
  ['ludo', { min: 2, max: 4 }],
  ['domino', { min: 2, max: 4 }],
  ['shedding', { min: 2, max: 4 }],
  ['color-cards', { min: 2, max: 4 }],
]);

/** How many players a table needs to start, and how many it holds. */
export function roomPlayerLimits(game: string): PlayerLimits {
  return LIMITS.get(game) ?? { min: 2, max: 8 };
}
