import { z } from 'zod';

import { instant, uuid } from '@/contracts/fields';
import { LOCALES } from '@/contracts/locales';
import { roomCode, roomIdentity, roomPlayer } from '@/contracts/table/identity';

const QUESTIONS = 5;
const progress = z.int().min(0).max(QUESTIONS);
const choice = z.int().min(0).max(3);

export const createChallengeInput = roomIdentity.extend({
  requestId: uuid,
  locale: z.enum(LOCALES),
});

export const challengeAction = z.discriminatedUnion('type', [
  z.strictObject({
    requestId: uuid,
    type: z.literal('answer'),
    round: z
      .int()
      .min(0)
      .max(QUESTIONS - 1),
    choice,
  }),
  z.strictObject({ requestId: uuid, type: z.literal('close') }),
]);
export type ChallengeAction = z.infer<typeof challengeAction>;

const challengeQuestion = z.object({ prompt: z.string(), options: z.array(z.string()).length(4) });

/**
 * A duel over five proverbs, as one of its two players sees it. Lists with a value for each player
 * follow the order of `players`.
 */
export const challengeView = z.object({
  code: roomCode,
  revision: z.int(),
  locale: z.enum(LOCALES),
  phase: z.enum(['active', 'finished', 'closed']),
  hostId: uuid,
  selfId: uuid,
  players: z.array(roomPlayer).min(1).max(2),
  progress: z.array(progress).min(1).max(2),
  /** How many questions this player has answered, and so the index of the next one. */
  round: progress,
  question: challengeQuestion.optional(),
  scores: z.array(progress).length(2).optional(),
  review: z
    .array(challengeQuestion.extend({ correct: choice, answers: z.array(choice).length(2) }))
    .length(QUESTIONS)
    .optional(),
  expiresAt: instant,
});
export type ChallengeView = z.infer<typeof challengeView>;
