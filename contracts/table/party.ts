import { z } from 'zod';

/** "deadline" counts while the turn runs, "remaining" while it rests. */
const turnTime = { serverNow: z.number(), deadline: z.number(), remaining: z.number() };

/** The word chain, or yes and no. Players are meant by their position at the table. */
export const roomPartyView = z.object({
  kind: z.enum(['chain', 'yesno']),
  phase: z.enum(['ready', 'playing', 'judge', 'dispute', 'paused', 'result', 'finished']),
  turn: z.int(),
  referee: z.int(),
  round: z.int(),
  rounds: z.int(),
  ...turnTime,
  /** Who is still in. */
  alive: z.array(z.boolean()),
  wordCount: z.int(),
  /** Not for the player who has to know them by heart. */
  words: z.array(z.string()).optional(),
  /** The points of the turn just judged. */
  award: z.number().optional(),
});
export type PartyView = z.infer<typeof roomPartyView>;

/** Forbidden words, or charades. */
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
  /** The word to guess, then the forbidden ones: only for those who may see it. */
  card: z.array(z.string()).optional(),
});
export type TeamGameView = z.infer<typeof teamGame>;
