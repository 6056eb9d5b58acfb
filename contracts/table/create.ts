import { z } from 'zod';

import { uuid } from '@/contracts/fields';
import { LOCALES } from '@/contracts/locales';

import { roomColorRules } from './color-cards';
import { ROOM_GAMES } from './games';
import { roomIdentity } from './identity';
import { seat } from './seat';

export const createRoomInput = roomIdentity.extend({
  /** The same in a repeated request, so that only one table is opened. */
  requestId: uuid,
  game: z.enum(ROOM_GAMES),
  locale: z.enum(LOCALES),
  /** Whether trix is played in pairs. */
  partners: z.boolean().optional(),
  level: z.literal([1, 2, 3]).optional(),
  dominoRules: z.literal('levantine').optional(),
  dominoMatch: z.literal(true).optional(),
  colorRules: roomColorRules.optional(),
});
export type CreateRoomInput = z.infer<typeof createRoomInput>;

/** Joins a table on a chosen chair. */
export const roomSeatRequest = roomIdentity.extend({ seat });
export type RoomSeatRequest = z.infer<typeof roomSeatRequest>;
