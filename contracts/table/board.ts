import { z } from 'zod';

import { dominoTable } from './domino';
import { ludoTable } from './ludo';

/** XO, or the memory cards. Players are meant by their position at the table. */
export const roomBoardView = z.object({
  kind: z.enum(['xo', 'memory']),
  turn: z.int(),
  scores: z.array(z.number()),
  done: z.boolean(),
  /** XO: whose mark each cell carries. */
  cells: z.array(z.int().nullable()).optional(),
  winner: z.int().nullish(),
  /** Memory: the picture of each card that lies face up. */
  cards: z.array(z.int().nullable()).optional(),
  open: z.array(z.int()).optional(),
  matched: z.array(z.int()).optional(),
});
export type BoardView = z.infer<typeof roomBoardView>;

export const roomTableView = z.discriminatedUnion('kind', [ludoTable, dominoTable]);
export type TableView = z.infer<typeof roomTableView>;
