/*
 * Translates the codes of cards, moves and results into the words of one language. Constant maps
 * lead from a code to a key of `SheddingWords`, and the functions look that key up in the `copy`
 * they are given, so the maps serve every language.
 */
import type { SheddingCardIdentity, SheddingCategory } from '@/cards/shedding';
import { fillPlain } from '@/packages/ui/text';

import type { SheddingWords } from './copy';
import type { SheddingTableModel } from './table-model';

/**
 * `as const` keeps the values as literal keys, which lets TypeScript check that `copy` has them.
 * The same holds for the maps below.
 */
const categories = {
  arc: 'categoryArc',
  knot: 'categoryKnot',
  ray: 'categoryRay',
  drop: 'categoryDrop',
} as const;
const actions = {
  reverse: 'actionReverse',
  skip: 'actionSkip',
  gather: 'actionGather',
} as const;
const moves = {
  'card-played': 'feedbackPlayed',
  'card-drawn': 'feedbackDrew',
  'turn-passed': 'feedbackPassed',
} as const;
const effects = {
  reverse: 'feedbackReverse',
  skip: 'feedbackSkip',
  gather: 'feedbackGather',
} as const;
const reasons = {
  shed: 'shedResult',
  exhausted: 'exhaustedResult',
  bounded: 'boundedResult',
} as const;

export const categoryName = (copy: SheddingWords, category: SheddingCategory): string =>
  copy[categories[category]];

/** Returns a card's number, or the name of its action. */
export const faceName = (copy: SheddingWords, card: SheddingCardIdentity): string =>
  card.kind === 'number' ? String(card.rank) : copy[actions[card.action]];

/**
 * Only 1 is clockwise; the other value the type allows, -1, gives the counter-clockwise word.
 */
export const directionName = (copy: SheddingWords, { direction }: SheddingTableModel): string =>
  direction === 1 ? copy.clockwise : copy.counterClockwise;

/** Describes what the last move did to the table. */
export function feedbackLine(
  copy: SheddingWords,
  { type, effect, drawCount }: NonNullable<SheddingTableModel['feedback']>,
): string {
  // The order is fixed: move, effect, count. A played `gather` with 2 cards drawn gives three
  // sentences, and a pass without effect or cards gives one.
  const told = [copy[moves[type]]];
  if (effect) told.push(copy[effects[effect]]);
  if (drawCount > 0) told.push(fillPlain(copy.feedbackDrawCount, { n: drawCount }));
  return told.join(' ');
}

type Outcome = NonNullable<SheddingTableModel['outcome']>;

/**
 * Takes the reason alone, so a results page can use it without the table.
 */
export const reasonLine = (copy: SheddingWords, reason: Outcome['reason']): string =>
  copy[reasons[reason]];
