import type { ScoreWords } from '@/words/score/en';

/** Why a sheet refuses something. The score book has a text for each of these. */
export type Refusal = keyof ScoreWords['errors'];

class Refused extends Error {
  constructor(readonly refusal: Refusal) {
    super(refusal);
  }
}

/** Ends the work inside the engine. Callers of the engine get the refusal as a value. */
export function must(condition: unknown, refusal: Refusal = 'shape'): asserts condition {
  if (!condition) throw new Refused(refusal);
}

/** What the card rules throw when the numbers of a round do not add up. */
const fromCardRules: readonly string[] = [
  'counts',
  'order',
  'doubled',
  'taken',
] satisfies Refusal[];

export function refusalOf(error: unknown): Refusal {
  if (error instanceof Refused) return error.refusal;
  const known = error instanceof RangeError && fromCardRules.includes(error.message);
  return known ? (error.message as Refusal) : 'shape';
}
