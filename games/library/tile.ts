import type { RoomGame } from '@/contracts/table/games';

/** How people sit together: round one phone, each with their own, or alone. */
export const SITUATIONS = ['table', 'phones', 'solo'] as const;
export type Situation = (typeof SITUATIONS)[number];

/** What a tile of the library opens. */
export type TileOpen =
  | { kind: 'local'; id: string }
  | { kind: 'room'; game: RoomGame }
  | { kind: 'solo'; game: RoomGame }
  | { kind: 'challenge' };
