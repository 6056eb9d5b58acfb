import { z } from 'zod';

import { instant } from './fields';
import { roomView } from './table/view';

const { code, game, phase } = roomView.shape;

/** An online table that was opened for a gathering. */
export const nuvraGame = z.object({
  code,
  game,
  phase,
  /** Before the game begins only people count, because computer players make way for them. */
  playerCount: z.int().min(0).max(8),
  expiresAt: instant,
  /** Chairs reserved for guests who have not sat down yet. */
  held: z.int().min(0).max(3).optional(),
  /**
   * Whether the user who asks sits at the table, or has a chair reserved there. Also false if the
   * game has not begun and the page should not lead the guest there: they play at another table, or
   * people wait for them at one. `playerCount` and `held` then leave out the user's own chair.
   */
  mine: z.boolean().optional(),
});
export type GatheringTable = z.infer<typeof nuvraGame>;

export const nuvraGames = z.object({ games: z.array(nuvraGame), ended: z.boolean() });
export type GatheringTableList = z.infer<typeof nuvraGames>;
