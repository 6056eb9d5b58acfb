import { z } from 'zod';

import { uuid } from '@/contracts/fields';
import { LOCALES } from '@/contracts/locales';

import { roomColorRules } from './color-cards';
import { ROOM_GAMES } from './games';
import { roomIdentity } from './identity';
import { seat } from './seat';

export const createRoomInput = roomIdentity.extend({
  /** Repeated when the request is: one table comes of it. */
  requestId: uuid,
  game: z.enum(ROOM_GAMES),
  locale: z.enum(LOCALES),
  /** Trix in two sides. */
  partners: z.boolean().optional(),
  level: z.literal([1, 2, 3]).optional(),
  dominoRules: z.literal('levantine').optional(),
  dominoMatch: z.literal(true).optional(),
  colorRules: roomColorRules.optional(),
});
export type CreateRoomInput = z.infer<typeof createRoomInput>;

/** Joins a table on one certain chair. */
export const roomSeatRequest = roomIdentity.extend({ seat });
export type RoomSeatRequest = z.infer<typeof roomSeatRequest>;
