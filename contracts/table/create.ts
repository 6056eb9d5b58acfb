import { z } from 'zod';

import { uuid } from '@/contracts/fields';
import { LOCALES } from '@/contracts/locales';

import { roomColorRules } from './color-cards';
import { ROOM_GAMES } from './games';
import { roomIdentity } from './identity';
import { seat } from './seat';

/** What the host chooses for a new table. An option that is missing stands for the usual rules. */
const options = {
  /** Set if trix is played in pairs. A request may also say `false`, which is the usual rule. */
  partners: z
    .boolean()
    .transform((on) => on || undefined)
    .optional(),
  level: z.literal([1, 2, 3]).optional(),
  dominoRules: z.literal('levantine').optional(),
};
export type NewTableOptions = z.infer<z.ZodObject<typeof options>>;

/** Returns the options that have been chosen, without the other fields of `record`. */
export function pickOptions(record: NewTableOptions): NewTableOptions {
  const names = Object.keys(options) as (keyof NewTableOptions)[];
  return Object.fromEntries(
    names.filter((name) => record[name] !== undefined).map((name) => [name, record[name]]),
  );
}

export const createRoomInput = roomIdentity.extend({
  /** The same in a repeated request, so that only one table is opened. */
  requestId: uuid,
  game: z.enum(ROOM_GAMES),
  locale: z.enum(LOCALES),
  ...options,
  dominoMatch: z.literal(true).optional(),
  colorRules: roomColorRules.optional(),
});
export type CreateRoomInput = z.infer<typeof createRoomInput>;

/** Joins a table on a chosen chair. */
export const roomSeatRequest = roomIdentity.extend({ seat });
