import { z } from 'zod';

import { uuid } from '@/contracts/fields';

export const roomBotLevel = z.literal('normal');

/** A computer player, by its id among the players. */
export const roomBot = z.object({ id: uuid, level: roomBotLevel });

/** When the computer plays next, and for which player. */
export const roomBotTurn = z.object({ playerId: uuid, at: z.number(), serverNow: z.number() });

/**
 * The time limit of the current turn. `playerId` is null while several players have to act at once;
 * in a turn without a time limit, it is the id of no player at the table.
 */
export const roomTurnClock = z.object({
  playerId: uuid.nullable(),
  deadline: z.number(),
  serverNow: z.number(),
  /** The length of the whole turn in milliseconds. */
  total: z.number().positive(),
});
export type TurnClock = z.infer<typeof roomTurnClock>;
