import type { RoomGame } from '@/contracts/table/games';

/** How people play: together on one phone, each on their own phone, or alone. */
export const SITUATIONS = ['table', 'phones', 'solo'] as const;
export type Situation = (typeof SITUATIONS)[number];

/** What a tap on a tile of the library opens. */
export type TileOpen =
  | { kind: 'local'; id: string }
  | { kind: 'room'; game: RoomGame }
  | { kind: 'solo'; game: RoomGame }
  | { kind: 'challenge' };
