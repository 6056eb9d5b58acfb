import { itemAt } from '@/cards/item-at';
import { assertInput, wholeNumber } from '@/cards/kernel';
import type { ColorCard } from '@/contracts/table/color-cards';

import { type ColorPlay } from './action';
import { colorCardById } from './deck';
import { type ColorEvent } from './event';
import { finishRound } from './outcome';
import { type ColorChallenge, type ColorRoundState, replaceItem, takeCards } from './round';
import { colorNextSeat } from './table';

type DrawCard = ColorCard & { kind: 'draw-two' | 'wild-draw-four' };

const isDrawCard = (card: ColorCard): card is DrawCard =>
  card.kind === 'draw-two' || card.kind === 'wild-draw-four';

/**
 * Lays a card in `round`, a mutable copy, and returns what the event tells about it. The caller has
 * already checked that the card fits.
 */
export function layColorCard(
  round: ColorRoundState,
  seat: number,
  action: ColorPlay,
): Partial<ColorEvent> {
  const card = colorCardById(action.cardId);
  checkChoices(round, seat, card, action);

  const { rules, color: priorColor } = round;
  const held = itemAt(round.hands, seat);
  const wasLegal = !held.some((id) => colorCardById(id).color === priorColor);
  const hand = held.filter((id) => id !== card.id);
  round.hands = replaceItem(round.hands, seat, hand);
  round.discard = [...round.discard, card.id];
  round.color = card.color ?? action.color!;
  round.drawnCardId = null;
  round.phase = 'playing';
  round.emptyPasses = 0;

  const onLastCard = rules.lastCardCall && hand.length === 1;
  const declared = onLastCard && (round.announced[seat] || action.declareOne === true);
  round.announced = replaceItem(round.announced, seat, declared);
  round.uncalledSeat = onLastCard && !declared ? seat : null;

  const told = { card, declared };
  if (isDrawCard(card)) {
    const victim = nextSeat(round, seat);
    const challenge = { offender: seat, victim, priorColor, wasLegal };
    return { ...told, ...hitNextSeat(round, card, challenge) };
  }
  if (hand.length === 0) {
    finishRound(round, seat);
    return told;
  }

  const moved = rules.sevenZero ? moveHands(round, seat, card, action.swapWith) : {};
  if (card.kind === 'reverse') round.direction = round.direction === 1 ? -1 : 1;
  // With two players, a reverse gives the turn back to the same player, as a skip does.
  const skips = card.kind === 'skip' || (card.kind === 'reverse' && round.playerCount === 2);
  round.turn = nextSeat(round, seat, skips ? 2 : 1);
  return { ...told, ...moved };
}

/**
 * Lets the next seat challenge the draw card or answer it with another one, where the rules allow
 * that. Otherwise that seat takes the cards at once. A draw card laid as the last card of a hand
 * cannot be answered with another one.
 */
function hitNextSeat(
  round: ColorRoundState,
  { kind }: DrawCard,
  challenge: ColorChallenge,
): Partial<ColorEvent> {
  const { rules, pendingDraw } = round;
  const { offender, victim } = challenge;
  const isOut = itemAt(round.hands, offender).length === 0;
  const count = wholeNumber((pendingDraw?.count ?? 0) + (kind === 'draw-two' ? 2 : 4), 2);
  round.turn = victim;
  round.pendingDraw = { count, kind };
  if (kind === 'wild-draw-four' && rules.challenge) {
    round.challenge = challenge;
    round.phase = 'challenge';
    round.pendingFinish = isOut ? offender : null;
    return {};
  }
  if (rules.stacking && !isOut) return {};

  round.pendingDraw = null;
  round.turn = nextSeat(round, victim);
  const draws = [{ seat: victim, count: takeCards(round, victim, count) }];
  if (isOut) finishRound(round, offender);
  return { draws };
}

const nextSeat = ({ direction, playerCount }: ColorRoundState, seat: number, steps = 1): number =>
  colorNextSeat(seat, direction, playerCount, steps);

const isRank = (card: ColorCard, rank: number): boolean =>
  card.kind === 'number' && card.rank === rank;

/** Fails if a choice that the card needs is missing, or if there is one that is not allowed. */
function checkChoices(
  { rules, hands, playerCount }: ColorRoundState,
  seat: number,
  card: ColorCard,
  { color, declareOne, swapWith }: ColorPlay,
): void {
  const held = itemAt(hands, seat).length;
  assertInput((card.color === null) === (color !== undefined));
  assertInput(!declareOne || (rules.lastCardCall && held === 2));
  assertInput((rules.sevenZero && isRank(card, 7) && held > 1) === (swapWith !== undefined));
  if (swapWith !== undefined) assertInput(wholeNumber(swapWith, 0, playerCount - 1) !== seat);
}

function moveHands(
  round: ColorRoundState,
  seat: number,
  card: ColorCard,
  swapWith: number | undefined,
): Partial<ColorEvent> {
  const { hands } = round;
  const swaps = swapWith !== undefined;
  if (!swaps && !isRank(card, 0)) return {};

  round.announced = hands.map(() => false);
  round.uncalledSeat = null;
  if (swaps) {
    round.hands = hands.map((hand, place) => {
      if (place === seat) return itemAt(hands, swapWith);
      return place === swapWith ? itemAt(hands, seat) : hand;
    });
    return { swap: { seat, with: swapWith } };
  }
  round.hands = hands.map((_, to) => itemAt(hands, nextSeat(round, to, -1)));
  return { rotated: true };
}
