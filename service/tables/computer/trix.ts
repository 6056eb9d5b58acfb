import {
  fullDeck,
  type PlayingCard,
  playable,
  sameCard,
  type Suit,
  SUITS,
  trickWinner,
  trix,
  trixLadder,
} from '@/cards/trick';
import type { TrixContract } from '@/contracts/table/trix';

import { lowestBy, ofSuit, unseenCards } from './unseen';

/**
 * Estimates how many tricks these cards of one suit take. Only high cards are likely to, unless
 * lower ones protect them. `rest` are the unseen cards of the suit.
 */
const danger = (cards: readonly PlayingCard[], rest: readonly PlayingCard[]): number =>
  cards.reduce((sum, { rank }) => {
    const below = rest.filter((card) => card.rank < rank).length;
    const guards = cards.filter((card) => card.rank < rank).length;
    return sum + Math.max(0, below / (rest.length || 1) - guards / 2);
  }, 0);

/**
 * Estimates the points that a hand brings in a contract. The numbers were measured over thousands
 * of hands.
 */
function expectedPoints(hand: readonly PlayingCard[], contract: TrixContract): number {
  // In the ladder, the lowest cards are the last that can be laid.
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

/**
 * Chooses the contract in which this hand is better than an average one by most. By points alone it
 * would nearly always be the ladder, where every player gains points.
 */
export const chooseContract = (
  hand: readonly PlayingCard[],
  callable: readonly TrixContract[],
): TrixContract =>
  lowestBy(
    callable,
    (contract) => trix.contractTotal(contract) / 4 - expectedPoints(hand, contract),
  );

/**
 * Whether it is fairly safe to double a card: with at least three lower cards of its suit, the
 * player can usually wait until they can throw it on another player's trick.
 */
export const isSafeToDouble = (
  hand: readonly PlayingCard[],
  { suit, rank }: PlayingCard,
): boolean => ofSuit(hand, suit).filter((card) => card.rank < rank).length >= 3;

/**
 * Weighs what the trick may cost against how dangerous the rest of the hand will be. So high cards
 * go while the trick is cheap, and low cards stay with the high ones that they protect.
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
  // A doubled card costs twice as much. If the player's partner has doubled it, the partner gains
  // half of that, so it costs the pair no more than usual.
  const costsTwice = doubledBy((player) => !isOurs(player));
  const cost = (cards: readonly PlayingCard[]) =>
    -trix.trickCost(contract, [...cards, ...cards.filter(costsTwice)]);
  const harm = (card: PlayingCard) => (contract === 'tricks' ? 0 : cost([card]));
  const others = unseenCards(trick, seat);
  const out = others.filter((card) => harm(card) > 0);
  const cards = trick.played.map(({ card }) => card);
  const best = cards.length > 0 ? trick.played[trickWinner(cards, null)]! : null;
  const toCome = 3 - cards.length;
  // All players know who holds a doubled card. Any other costly card may be in any of the three
  // other hands.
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
    // What a high card may cost later, which is more while costly cards of its suit are still out.
    const later = 10 + cost(ofSuit(out, suit)) / 4;
    const relief = later * (danger(own, rest) - danger(kept, rest)) + rank / 100;
    const gift = harm(card);
    const wins = !best || (suit === best.card.suit && rank > best.card.rank);
    if (!wins && !isOurs(best.seat)) return -gift - relief;

    // A trick costs the same if the partner takes it, so a high card may go on the partner's trick.
    const top = wins ? card : best.card;
    const left = wins ? rest : ofSuit(others, top.suit);
    const above = left.filter((one) => one.rank > top.rank).length / (left.length || 1);
    const takes = (1 - above ** 2) ** toCome;
    // Assumes that players without the led suit throw costly cards of other suits, and that players
    // who have it lay costly cards that are lower than the highest one in the trick.
    const isVoid = (2 / 3) ** left.length;
    const falling = (from: readonly PlayingCard[]) =>
      isVoid * cost(from.filter((one) => one.suit !== top.suit)) +
      cost(ofSuit(from, top.suit).filter((one) => one.rank < top.rank));
    const price = cost([...cards, card]) + falling(awaited) + (toCome / 3) * falling(hidden);
    const result = takes * price - (1 - takes) * gift - relief;
    if (best) return result;

    // Leading a low card can draw out the king or a queen. The computer likes to do so, unless only
    // high cards of the suit would be left in its hand.
    const drawsOutHighCard =
      contract !== 'diamonds' &&
      ofSuit(out, suit).some((one) => one.rank > rank) &&
      (kept.length === 0 || kept.some((one) => one.rank < 12));
    // A player who has doubled a card needs the lower cards of its suit as protection, so their
    // partner avoids leading that suit.
    const hurtsPartner = ofSuit(out, suit).some(doubledBy(isOurs));
    // Prefers to lead short suits: a player who has run out of a suit can throw costly cards.
    return result + 3 * own.length + (hurtsPartner ? 20 : drawsOutHighCard ? -20 : 0);
  });
}

/**
 * Chooses the card that opens the way for the player's other cards and the partner's twos, and that
 * helps the opponents least.
 */
export function chooseLadderCard(state: trixLadder.LadderState, partners: boolean): PlayingCard {
  const { hands, turn } = state;
  const { JACK } = trixLadder;
  const twos = partners ? trixLadder.ladderTwos(state) : [];
  return lowestBy(trixLadder.ladderMoves(state), ({ suit, rank }) => {
    const own = ofSuit(hands[turn]!, suit).map((card) => card.rank);
    const up = own.filter((other) => other > rank);
    const down = own.filter((other) => other < rank);
    // The places beyond the player's own last card only help the other three.
    const upwards = 14 - Math.max(rank, ...up) - 3 * up.length;
    const downwards = Math.min(rank, ...down) - 2 - 3 * down.length;
    // The holder of a two cannot finish before its row has come down to it. So the computer opens
    // this row for itself or its partner, and keeps it closed for an opponent.
    const two = twos.find(({ card }) => card.suit === suit);
    const waits = two ? (two.seat % 2 === turn % 2 ? -10 : 10) : 0;
    return (rank >= JACK ? upwards : 0) + (rank <= JACK ? downwards + waits : 0);
  });
}
