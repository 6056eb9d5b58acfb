import {
  fullDeck,
  type PlayingCard,
  playable,
  sameCard,
  type Suit,
  SUITS,
  trickWinner,
  trix,
  trixKingdom,
  trixLadder,
} from '@/cards/trick';

import { lowestBy, ofSuit, unseenCards } from './unseen';

type Contract = trixKingdom.TrixContract;

/** How many tricks cards of one suit are likely to take: the high ones that no lower ones guard. */
const danger = (cards: readonly PlayingCard[], rest: readonly PlayingCard[]): number =>
  cards.reduce((sum, { rank }) => {
    const below = rest.filter((card) => card.rank < rank).length;
    const guards = cards.filter((card) => card.rank < rank).length;
    return sum + Math.max(0, below / (rest.length || 1) - guards / 2);
  }, 0);

/** The points that a hand is likely to bring, as measured over thousands of hands. */
function expectedPoints(hand: readonly PlayingCard[], contract: Contract): number {
  // The lowest cards are the last to come out.
  const depth = hand.reduce((sum, { rank }) => sum + Math.max(0, 5 - rank), 0);
  if (contract === 'ladder') return 183 - 10 * depth;
  const others = fullDeck().filter((card) => !hand.some((own) => sameCard(own, card)));
  const tricksIn = (suits: readonly Suit[]) =>
    suits.reduce((sum, suit) => sum + danger(ofSuit(hand, suit), ofSuit(others, suit)), 0);
  if (contract === 'tricks') return -6 - 30 * tricksIn(SUITS);
  if (contract === 'diamonds') return -12 - 60 * tricksIn(['diamonds']);

  const held = trix.doublableCards(contract, hand);
  const safe = held.filter((card) => isSafeToDouble(hand, card)).length;
  const exposed = held.length - safe;
  const caught = (contract === 'king' ? (['hearts'] as const) : SUITS).filter(
    (suit) => ofSuit(held, suit).length === 0,
  );
  return contract === 'king'
    ? -5 + 11 * safe - 57 * exposed - 37 * tricksIn(caught)
    : 8 * safe - 20 * exposed - 17 * tricksIn(caught);
}

/** What counts is by how much a hand is better than others: a good one is not spent on the ladder. */
export const chooseContract = (
  hand: readonly PlayingCard[],
  callable: readonly Contract[],
): Contract =>
  lowestBy(
    callable,
    (contract) => trix.contractTotal(contract) / 4 - expectedPoints(hand, contract),
  );

/** Behind three lower cards it can wait until it falls on somebody else's trick. */
export const isSafeToDouble = (
  hand: readonly PlayingCard[],
  { suit, rank }: PlayingCard,
): boolean => ofSuit(hand, suit).filter((card) => card.rank < rank).length >= 3;

/**
 * Weighs what the trick may cost against what is left in the hand. So aces and kings go while nothing
 * bad can fall on them, and low cards stay beside those that need them.
 */
export function chooseTrixCard(
  { contract, trick }: trix.TrixHandState,
  seat: number,
  partners: boolean,
  doubles: readonly trix.CardDouble[],
): PlayingCard {
  const legal = playable(trick);
  if (legal.length === 1) return legal[0]!;
  const isOurs = (player: number) => partners && player % 2 === seat % 2;
  const doubledBy = (isWanted: (player: number) => boolean) => {
    const wanted = doubles.filter(({ holder }) => isWanted(holder));
    return (card: PlayingCard) => wanted.some((double) => sameCard(double.card, card));
  };
  // A doubled card costs twice, but half of that comes back if the partner has doubled it.
  const costsTwice = doubledBy((player) => !isOurs(player));
  const cost = (cards: readonly PlayingCard[]) =>
    -trix.trickCost(contract, [...cards, ...cards.filter(costsTwice)]);
  const harm = (card: PlayingCard) => (contract === 'tricks' ? 0 : cost([card]));
  const others = unseenCards(trick, seat);
  const out = others.filter((card) => harm(card) > 0);
  const cards = trick.played.map(({ card }) => card);
  const best = cards.length > 0 ? trick.played[trickWinner(cards, null)]! : null;
  const toCome = 3 - cards.length;
  // Everybody knows who holds a doubled card; any other may be with each of the three.
  const isDoubled = doubledBy(() => true);
  const hidden = out.filter((card) => !isDoubled(card));
  const awaited = out.filter(
    doubledBy((player) => !trick.played.some((one) => one.seat === player)),
  );

  return lowestBy(legal, (card) => {
    const { suit, rank } = card;
    const own = ofSuit(trick.hands[seat]!, suit);
    const kept = own.filter((one) => one !== card);
    const rest = ofSuit(others, suit);
    // What a high card costs later on, and more while it may still catch something.
    const later = 10 + cost(ofSuit(out, suit)) / 4;
    const relief = later * (danger(own, rest) - danger(kept, rest)) + rank / 100;
    const gift = harm(card);
    const wins = !best || (suit === best.card.suit && rank > best.card.rank);
    if (!wins && !isOurs(best.seat)) return -gift - relief;

    // What the partner takes costs as much as an own trick, so high cards may go on it.
    const top = wins ? card : best.card;
    const left = wins ? rest : ofSuit(others, top.suit);
    const above = left.filter((one) => one.rank > top.rank).length / (left.length || 1);
    const takes = (1 - above ** 2) ** toCome;
    // Whoever has none of the suit throws what hurts; whoever has, lays it under a higher card.
    const isVoid = (2 / 3) ** left.length;
    const falling = (from: readonly PlayingCard[]) =>
      isVoid * cost(from.filter((one) => one.suit !== top.suit)) +
      cost(ofSuit(from, top.suit).filter((one) => one.rank < top.rank));
    const price = cost([...cards, card]) + falling(awaited) + (toCome / 3) * falling(hidden);
    const result = takes * price - (1 - takes) * gift - relief;
    if (best) return result;

    // A low card makes somebody bring out the king or a queen; an ace needs another to hide behind.
    const hunts =
      contract !== 'diamonds' &&
      ofSuit(out, suit).some((one) => one.rank > rank) &&
      (kept.length === 0 || kept.some((one) => one.rank < 12));
    // Whoever has doubled hides behind lower cards, which a partner does not draw.
    const spares = ofSuit(out, suit).some(doubledBy(isOurs));
    // Short suits first: whoever has none left can throw what hurts.
    return result + 3 * own.length + (spares ? 20 : hunts ? -20 : 0);
  });
}

/** Opens the way for the own cards and the partner's two, and keeps closed what helps the others. */
export function chooseLadderCard(state: trixLadder.LadderState, partners: boolean): PlayingCard {
  const { hands, turn } = state;
  const { JACK } = trixLadder;
  const twos = partners ? trixLadder.ladderTwos(state) : [];
  return lowestBy(trixLadder.ladderMoves(state), ({ suit, rank }) => {
    const own = ofSuit(hands[turn]!, suit).map((card) => card.rank);
    const up = own.filter((other) => other > rank);
    const down = own.filter((other) => other < rank);
    // What lies beyond the last own card is for the three others alone.
    const upwards = 14 - Math.max(rank, ...up) - 3 * up.length;
    const downwards = Math.min(rank, ...down) - 2 - 3 * down.length;
    // Whoever holds the two cannot go out before the row has come down to it.
    const two = twos.find(({ card }) => card.suit === suit);
    const waits = two ? (two.seat % 2 === turn % 2 ? -10 : 10) : 0;
    return (rank >= JACK ? upwards : 0) + (rank <= JACK ? downwards + waits : 0);
  });
}
