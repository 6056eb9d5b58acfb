import { itemAt } from '@/cards/item-at';
import { type RandomSource, shuffled } from '@/cards/trick/cards';

import { pickRound } from './question-order';

/** How many of its questions a game asks. */
export const PROVERB_ROUND = 5;
export const SPEED_ROUND = 5;
export const WRITE_ROUND = 3;
export const BANNED_ROUND = 4;

export type Proverb = {
  /** The proverb with a gap, written "____". */
  prompt: string;
  answer: string;
  /** The answer among three wrong endings. */
  choices: readonly string[];
};

/** The proverbs of one game, known by their place in their language's list. */
export type ProverbDeal = {
  order: number[];
  /** For each proverb, the choice that is shown at each of the four places. */
  choices: number[][];
  /** For each proverb, the place at which its answer is shown. */
  keys: number[];
};

const upTo = (count: number) => Array.from({ length: count }, (_, place) => place);

/** The places of a deck's cards in the order of play, those not seen lately first. */
export function dealDeck(
  count: number,
  seen: readonly number[],
  size: number,
  random?: RandomSource,
): number[] {
  return pickRound(upTo(count), seen, size, random);
}

/** The card at a position; a deck that has run out begins again. */
export function deckAt(deck: readonly number[], position: number): number | undefined {
  return deck.at(position % deck.length);
}

/** What has been shown of a deck when `position` is showing. */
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
