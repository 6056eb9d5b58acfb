import { z } from 'zod';

const tile = z.object({ id: z.int(), a: z.int(), b: z.int() });
const end = z.enum(['left', 'right']);

/** `drew` counts the tiles drawn before the play or the knock. */
const recentPlay = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('play'), seat: z.int(), tile: z.int(), end, drew: z.int() }),
  z.object({ kind: z.literal('knock'), seat: z.int(), drew: z.int() }),
]);

export const dominoTable = z.object({
  kind: z.literal('domino'),
  turn: z.int(),
  done: z.boolean(),
  hand: z.array(tile),
  /** The tiles on the table, from left to right. */
  board: z.array(tile),
  /** How many tiles each player holds. */
  counts: z.array(z.int()),
  boneyard: z.int(),
  moves: z.array(z.object({ tile: z.int(), end })),
  canDraw: z.boolean(),
  canPass: z.boolean(),
  winners: z.array(z.int()),
  totals: z.array(z.int()).optional(),
  recent: z.array(recentPlay).optional(),
  /**
   * The side of each player: 0 or 1 in pairs, otherwise the player's own position. Left out in
   * games by the classic rules.
   */
  sides: z.array(z.int()).optional(),
});

/** A finished hand of a match. */
export const roomDominoHand = z.object({
  end: z.enum(['out', 'blocked']),
  out: z.int().nullable(),
  side: z.int().nullable(),
  points: z.int(),
});
export type DominoHandResult = z.infer<typeof roomDominoHand>;

export const roomDominoMatch = z.object({
  target: z.int(),
  totals: z.array(z.int()),
  hands: z.array(roomDominoHand),
});
export type DominoMatchView = z.infer<typeof roomDominoMatch>;
