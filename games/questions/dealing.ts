import { itemAt } from '@/cards/item-at';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';

import { pickRound } from './question-order';

/** How many questions each game asks. */
export const PROVERB_ROUND = 5;
export const SPEED_ROUND = 5;
export const WRITE_ROUND = 3;
export const BANNED_ROUND = 4;

export type Proverb = {
  /** The proverb with a gap, written "____". */
  prompt: string;
  answer: string;
  /** The answer and three wrong endings, in any order. */
  choices: readonly string[];
};

/** The proverbs of one game, as indexes into the list of their language. */
export type ProverbDeal = {
  order: number[];
  /** For each proverb, the indexes of its four choices in the order in which they are shown. */
  choices: number[][];
  /** For each proverb, the place at which its answer is shown. */
  keys: number[];
};

const upTo = (count: number) => Array.from({ length: count }, (_, place) => place);

/**
 * Deals up to `size` of a deck's `count` cards, as indexes. Cards that were not shown lately come
 * first.
 */
export function dealDeck(
  count: number,
  seen: readonly number[],
  size: number,
  random?: RandomSource,
): number[] {
  return pickRound(upTo(count), seen, size, random);
}

/** Returns the card at a position; after the last card, the deck begins again. */
export function deckAt(deck: readonly number[], position: number): number | undefined {
  return deck.at(position % deck.length);
}

/** Returns the cards shown so far, up to and including the one at `position`. */
export function shownOf(deck: readonly number[], position: number): number[] {
  return deck.slice(0, Math.max(0, position + 1));
}

const canBeDealt = ({ answer, choices }: Proverb) =>
  choices.length === 4 && choices.filter((choice) => choice === answer).length === 1;

export function dealProverbs(
  proverbs: readonly Proverb[],
  seen: readonly number[],
  size: number,
  random?: RandomSource,
): ProverbDeal {
  const pool = proverbs.flatMap((proverb, place) => (canBeDealt(proverb) ? [place] : []));
  const order = pickRound(pool, seen, size, random);
  const choices = order.map(() => shuffled(upTo(4), random));
  const keys = order.map((place, round) => {
    const { answer, choices: endings } = itemAt(proverbs, place);
    return itemAt(choices, round).indexOf(endings.indexOf(answer));
  });
  return { order, choices, keys };
}
