import {
  type PlayingCard,
  playable,
  SUITS,
  trickWinner,
  trix,
  trixKingdom,
  trixLadder,
} from '@/cards/trick';

import { lowestBy, ofSuit, unseen } from './unseen';

type Contract = trixKingdom.TrixContract;

/** What a hand is likely to bring under a contract; it need not be exact, only comparable. */
export function expectedPoints(hand: readonly PlayingCard[], contract: Contract): number {
  if (contract === 'ladder') return 125 + 14 * ladderEase(hand);
  const danger = SUITS.reduce((sum, suit) => sum + suitDanger(ofSuit(hand, suit)), 0);
  if (contract === 'tricks') return -15 * danger;
  if (contract === 'diamonds') return -10 * (danger + 2 * suitDanger(ofSuit(hand, 'diamonds')));
  if (contract === 'queens') {
    const queens = hand.filter(({ rank }) => rank === 12);
    const exposed = queens.filter(({ suit }) => ofSuit(hand, suit).length < 4).length;
    return -6 * danger - 12 * exposed;
  }
  const hearts = ofSuit(hand, 'hearts');
  const king = hearts.some(({ rank }) => rank === 13);
  const ace = hearts.some(({ rank }) => rank === 14);
  return -3 * danger - (king && hearts.length < 4 ? 40 : 0) - (ace && hearts.length < 4 ? 30 : 0);
}

/** High cards win tricks, unless enough low ones stand before them. */
const suitDanger = (cards: readonly PlayingCard[]): number =>
  [...cards]
    .sort((one, other) => one.rank - other.rank)
    .reduce((sum, { rank }, place) => sum + Math.max(0, (rank - 5 - 2.5 * place) / 7), 0);

const ladderEase = (hand: readonly PlayingCard[]): number =>
  hand.reduce((sum, { rank }) => sum + (3 - Math.abs(rank - trixLadder.JACK)), 0) / 4;

export const chooseContract = (
  hand: readonly PlayingCard[],
  callable: readonly Contract[],
): Contract =>
  lowestBy(callable, (contract) => averages[contract] - expectedPoints(hand, contract));

/** What an ordinary hand is expected to bring, so that a good hand is not spent on an easy game. */
const averages: Record<Contract, number> = {
  king: -20,
  queens: -24,
  diamonds: -36,
  tricks: -32,
  ladder: 125,
};

/** Worth doubling only behind enough lower cards: then it can wait for somebody else's trick. */
export const isSafeToDouble = (hand: readonly PlayingCard[], card: PlayingCard): boolean =>
  ofSuit(hand, card.suit).filter(({ rank }) => rank < card.rank).length >= 4 ||
  (ofSuit(hand, card.suit).length >= 3 &&
    SUITS.some((suit) => suit !== card.suit && ofSuit(hand, suit).length <= 1));

export function chooseTrixCard(
  { contract, trick }: trix.TrixHandState,
  seat: number,
  partners: boolean,
): PlayingCard {
  const legal = playable(trick);
  if (legal.length === 1) return legal[0]!;
  const others = unseen(trick, seat);
  const costs = (card: PlayingCard) => (trix.trickCost(contract, [card]) < 0 ? 1 : 0);
  /** How sure a card is to win its trick, and how much it will hurt to keep it. */
  const threat = ({ suit, rank }: PlayingCard) => {
    const rest = ofSuit(others, suit);
    return rest.length === 0 ? 0.5 : rest.filter((card) => card.rank < rank).length / rest.length;
  };

  if (trick.played.length === 0) {
    return lowestBy(
      legal,
      (card) =>
        // A suit that nobody else holds is won for certain.
        (ofSuit(others, card.suit).length === 0 ? 2 : threat(card)) +
        (contract === 'tricks' ? 0 : costs(card) * 0.6) +
        card.rank / 100,
    );
  }

  const cards = trick.played.map(({ card }) => card);
  const best = trickWinner(cards, null);
  const partnerTakes = partners && trick.played[best]!.seat % 2 === seat % 2;
  const loses = legal.filter((card) => trickWinner([...cards, card], null) < cards.length);
  if (loses.length > 0) {
    const gift = (card: PlayingCard) => (contract === 'tricks' ? 0 : costs(card) * 10);
    return lowestBy(
      loses,
      (card) => (partnerTakes ? gift(card) : -gift(card)) - threat(card) - card.rank / 100,
    );
  }
  // The trick is won anyway by the last player, who gets rid of the highest harmless card.
  const isLast = cards.length === 3;
  return lowestBy(legal, (card) => costs(card) * 20 + (isLast ? -card.rank : card.rank));
}

/** Opens the way for the own cards, and keeps closed what only helps the others. */
export function chooseLadderCard(state: trixLadder.LadderState): PlayingCard {
  const hand = state.hands[state.turn]!;
  return lowestBy(trixLadder.ladderMoves(state), ({ suit, rank }) => {
    const own = ofSuit(hand, suit).filter((card) => card.rank !== rank);
    const beyond = own.filter(
      (card) => rank === trixLadder.JACK || card.rank > rank === rank > trixLadder.JACK,
    );
    const farthest = Math.max(0, ...beyond.map((card) => Math.abs(card.rank - rank)));
    const ends = rank === 2 || rank === 14;
    return ends ? -1 : -beyond.length * 2 - farthest + (beyond.length === 0 ? 4 : 0);
  });
}
