import { z } from 'zod';

import { dominoTable } from './domino';
import { ludoTable } from './ludo';

/** A game of XO or of memory cards. Players are given by their position at the table. */
export const roomBoardView = z.object({
  kind: z.enum(['xo', 'memory']),
  turn: z.int(),
  scores: z.array(z.number()),
  done: z.boolean(),
  /** XO: the player whose mark stands in each cell, or null for an empty one. */
  cells: z.array(z.int().nullable()).optional(),
  winner: z.int().nullish(),
  /** Memory: the picture of each card that lies face up, or null for one that lies face down. */
  cards: z.array(z.int().nullable()).optional(),
  open: z.array(z.int()).optional(),
  matched: z.array(z.int()).optional(),
});
export type BoardView = z.infer<typeof roomBoardView>;

export const roomTableView = z.discriminatedUnion('kind', [ludoTable, dominoTable]);
export type TableView = z.infer<typeof roomTableView>;
