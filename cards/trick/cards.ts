/*
 * Defines the playing cards that the trick games share and deals them out. A card is a plain
 * value, so cards are compared by suit and rank and not by identity.
 */
import { itemAt } from '@/cards/item-at';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';

import { isWhole } from './whole-numbers';

export const SUITS = ['spades', 'hearts', 'diamonds', 'clubs'] as const;
export type Suit = (typeof SUITS)[number];

/** 11 is the jack, 12 the queen, 13 the king and 14 the ace. */
export const RANKS = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14] as const;

export type PlayingCard = { suit: Suit; rank: number };

export type DealtCards = { hands: PlayingCard[][]; rest: PlayingCard[] };

/**
 * The four suits start with different letters, so the ids are unique: the ace of clubs is "c14".
 */
export const cardId = ({ suit, rank }: PlayingCard): string => `${suit[0]}${rank}`;

export const sameCard = (one: PlayingCard, other: PlayingCard): boolean =>
  one.rank === other.rank && one.suit === other.suit;

export function fullDeck(): PlayingCard[] {
  return SUITS.flatMap((suit) => RANKS.map((rank) => ({ suit, rank })));
}

export function deal(
  cards: readonly PlayingCard[],
  players: number,
  perPlayer: number,
): DealtCards {
  if (!isWhole(players, 2)) throw new RangeError('players');
  const count = players * perPlayer;
  if (!isWhole(perPlayer, 1) || count > cards.length) throw new RangeError('deal');

  // Cards go round the table one at a time. With four players, seat 1 gets the cards at 1, 5, 9
  // and so on.
  const hands = Array.from({ length: players }, (_, player) =>
    Array.from({ length: perPlayer }, (__, round) => itemAt(cards, round * players + player)),
  );
  return { hands, rest: cards.slice(count) };
}

/** A whole deck in four hands of thirteen. */
export function dealFour(random?: RandomSource): PlayingCard[][] {
  return deal(shuffled(fullDeck(), random), 4, 13).hands;
}
