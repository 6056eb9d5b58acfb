import type { ScoreWords } from '@/words/score/en';

/** Why a sheet refuses an action. `ScoreWords` has a text for each reason. */
export type RefusalReason = keyof ScoreWords['errors'];

class Refused extends Error {
  constructor(readonly refusal: RefusalReason) {
    super(refusal);
  }
}

/**
 * Throws a refusal unless the condition holds. The engine catches it, and gives it to its callers
 * as a value.
 */
export function must(condition: unknown, refusal: RefusalReason = 'shape'): asserts condition {
  if (!condition) throw new Refused(refusal);
}

/** Messages of errors from the card rules that are also reasons for a refusal. */
const fromCardRules: readonly string[] = [
  'counts',
  'order',
  'doubled',
  'taken',
] satisfies RefusalReason[];

export function refusalOf(error: unknown): RefusalReason {
  if (error instanceof Refused) return error.refusal;
  const known = error instanceof RangeError && fromCardRules.includes(error.message);
  return known ? (error.message as RefusalReason) : 'shape';
}
