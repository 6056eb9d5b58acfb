/*
 * Runs the tricks of one deal for any game that plays with trumps, without knowing bids or points.
 * `startHand` sets up the state, and `playCard` then takes one card at a time until
 * `handFinished`. Each accepted card gives a new state and leaves the old one unchanged.
 */
import { itemAt } from '@/cards/item-at';

import { type PlayingCard, sameCard, type Suit } from './cards';
import { isWhole } from './whole-numbers';

/** Null and "none" both play without trump. */
export type Trump = Suit | 'none' | null;

export type PlayedCard = { seat: number; card: PlayingCard };
export type TrickRecord = { winner: number; cards: PlayedCard[] };

/** One deal of a trick-taking game while it is played. */
export type TrickHand = {
  /**
   * The cards still held, by seat. They shrink with each card played.
   */
  hands: PlayingCard[][];
  trump: Trump;
  /**
   * The current trick in the order of play. It is empty again once the trick is complete.
   */
  played: PlayedCard[];
  turn: number;
  taken: number[];
  history: TrickRecord[];
};

export function legalMoves(hand: readonly PlayingCard[], led: Suit | null): PlayingCard[] {
  const following = hand.filter((card) => card.suit === led);
  return following.length > 0 ? following : [...hand];
}

/** Returns the index of the card that takes the trick. The cards are in the order of play. */
export function trickWinner(cards: readonly PlayingCard[], trump: Trump): number {
  const [led] = cards;
  if (!led) throw new RangeError('empty trick');
  // One trump in the trick makes trump the deciding suit. Null and "none" match no card, so the
  // led suit decides.
  const suit = cards.some((card) => card.suit === trump) ? trump : led.suit;
  // Cards of other suits become 0, below the lowest rank of 2. For h10 s2 with spades as trump the
  // ranks are 0 and 2, so index 1 wins.
  const ranks = cards.map((card) => (card.suit === suit ? card.rank : 0));
  return ranks.indexOf(Math.max(...ranks));
}

export function startHand(
  hands: readonly (readonly PlayingCard[])[],
  trump: Trump,
  leader = 0,
): TrickHand {
  const [first] = hands;
  if (!first || hands.length < 2) throw new RangeError('players');
  const size = first.length;
  // Equal hands let every seat add a card to each trick, so that all hands run out together.
  if (size === 0 || hands.some((hand) => hand.length !== size)) throw new RangeError('hands');
  if (!isWhole(leader, 0, hands.length - 1)) throw new RangeError('leader');
  return {
    hands: hands.map((hand) => [...hand]),
    trump,
    played: [],
    turn: leader,
    taken: hands.map(() => 0),
    history: [],
  };
}

export const ledSuit = (hand: TrickHand): Suit | null => hand.played[0]?.card.suit ?? null;

export const playable = (hand: TrickHand): PlayingCard[] =>
  legalMoves(hand.hands[hand.turn] ?? [], ledSuit(hand));

export const handFinished = (hand: TrickHand): boolean =>
  hand.hands.every((cards) => cards.length === 0);

/**
 * Plays a card for the seat whose turn it is. Returns `hand` itself if the card may not be played.
 */
export function playCard(hand: TrickHand, card: PlayingCard): TrickHand {
  // Callers may pass a copy of the card. From here on the held object is used, which `indexOf`
  // below needs to find its place.
  const held = playable(hand).find((one) => sameCard(one, card));
  if (!held) return hand;

  const { turn, trump } = hand;
  const place = itemAt(hand.hands, turn).indexOf(held);
  const hands = hand.hands.map((cards, seat) =>
    seat === turn ? cards.filter((_, index) => index !== place) : cards,
  );
  const played = [...hand.played, { seat: turn, card: held }];
  if (played.length < hands.length) {
    return { ...hand, hands, played, turn: (turn + 1) % hands.length };
  }

  const cards = played.map((one) => one.card);
  // `trickWinner` gives a place in the order of play, not a seat. If seat 2 of four led, place 3
  // is seat 1.
  const winner = itemAt(played, trickWinner(cards, trump)).seat;
  return {
    hands,
    trump,
    played: [],
    turn: winner,
    taken: hand.taken.map((tricks, seat) => (seat === winner ? tricks + 1 : tricks)),
    history: [...hand.history, { winner, cards: played }],
  };
}

export const sideTotals = (
  hand: Pick<TrickHand, 'taken'>,
  sides: readonly (readonly number[])[],
): number[] =>
  sides.map((side) => side.reduce((total, seat) => total + (hand.taken[seat] ?? 0), 0));
