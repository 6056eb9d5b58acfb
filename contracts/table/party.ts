import { z } from 'zod';

/**
 * While the clock is running, `deadline` is when the time of the turn runs out. While it is
 * stopped, `remaining` is the time that is left.
 */
const turnTime = { serverNow: z.number(), deadline: z.number(), remaining: z.number() };

/** A word chain, or a game of yes and no. Players are given by their position at the table. */
export const roomPartyView = z.object({
  kind: z.enum(['chain', 'yesno']),
  phase: z.enum(['ready', 'playing', 'judge', 'dispute', 'paused', 'result', 'finished']),
  turn: z.int(),
  referee: z.int(),
  round: z.int(),
  rounds: z.int(),
  ...turnTime,
  /** Whether each player is still in the game. */
  alive: z.array(z.boolean()),
  wordCount: z.int(),
  /**
   * The words so far. Until the game is over, they are left out for the player on turn, who has to
   * recite them from memory.
   */
  words: z.array(z.string()).optional(),
  /** The points for the turn that has just ended. */
  award: z.number().optional(),
});
export type PartyView = z.infer<typeof roomPartyView>;

/** A game of forbidden words, or of charades. */
export const teamGame = z.object({
  kind: z.enum(['banned', 'charades']),
  phase: z.enum(['prepare', 'ready', 'playing', 'paused', 'dispute', 'result', 'finished']),
  actor: z.int(),
  referee: z.int(),
  activeTeam: z.literal([0, 1]),
  round: z.int(),
  rounds: z.int(),
  scores: z.array(z.number()),
  ...turnTime,
  /**
   * The word to guess, followed by the forbidden ones if the game has any. Sent only to players who
   * may see it.
   */
  card: z.array(z.string()).optional(),
  /** The points for the turn that has just ended; missing if the service is older. */
  award: z.number().optional(),
});
export type TeamGameView = z.infer<typeof teamGame>;
