import { z } from 'zod';

import { CARD_GAMES } from './table/games';
import { seat } from './table/seat';

/** Says that the last move of the computer player on this chair was a bad one. */
export const botReportInput = z.strictObject({ seat });
export type BotReportInput = z.infer<typeof botReportInput>;

export const botReportResult = z.object({
  /** False for a move that was reported before. */
  reported: z.boolean(),
  game: z.enum(CARD_GAMES),
  phase: z.string(),
  contract: z.string().nullable(),
});
export type BotReportResult = z.infer<typeof botReportResult>;
