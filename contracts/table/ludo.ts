import { z } from 'zod';

export const ludoTable = z.object({
  kind: z.literal('ludo'),
  turn: z.int(),
  done: z.boolean(),
  /** The pawns that this player can move now. */
  moves: z.array(z.int()),
  winners: z.array(z.int()),
  game: z.object({
    players: z.array(z.string()),
    colors: z.array(z.int()),
    /** Where each player's pawns stand. */
    pieces: z.array(z.array(z.int())),
    turn: z.int(),
    die: z.int(),
    phase: z.enum(['handoff', 'roll', 'move', 'resolved', 'no-move', 'finished']),
    winner: z.int().nullable(),
    /**
     * In the phase "resolved", how many pawns the last move sent back to their yard; otherwise 0.
     */
    captured: z.int(),
  }),
});
