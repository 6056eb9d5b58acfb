import { z } from 'zod';

import { CARD_GAMES } from './table/games';
import { seat } from './table/seat';

/** Reports the last move of the computer player on this chair as a bad one. */
export const botReportInput = z.strictObject({ seat });
export type BotReportInput = z.infer<typeof botReportInput>;

export const botReportResult = z.object({
  /** False if this move had already been reported. */
  reported: z.boolean(),
  game: z.enum(CARD_GAMES),
  phase: z.string(),
  contract: z.string().nullable(),
});
export type BotReportResult = z.infer<typeof botReportResult>;
