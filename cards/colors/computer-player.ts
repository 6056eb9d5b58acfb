import { itemAt } from '@/cards/item-at';
import { assertInput } from '@/cards/kernel';
import type { CardColor, ColorCard } from '@/contracts/table/color-cards';

import { type ColorAction, type ColorPlay } from './action';
import { CARD_COLORS, colorCardPoints } from './deck';
import { colorNextSeat, colorSideOf } from './table';
import { assertOnTurn, type ColorRoundView } from './view';

export type ColorBotLevel = 'normal' | 'expert';

type SeatView = ColorRoundView & { selfSeat: number };

const LOW = 2;

/**
 * Returns the computer player's next action. It may still be its turn afterwards, for example when
 * it has caught another player: then the caller asks again.
 */
export function decideColorBot(view: ColorRoundView, level: ColorBotLevel): ColorAction {
  assertOnTurn(view);
  assertInput(level === 'normal' || level === 'expert');
  if (view.catchableSeat !== null) return { type: 'catch', target: view.catchableSeat };
  if (view.canDeclare && view.hand.length === 1) return { type: 'declare' };
  if (view.canChallenge) {
    const offenderHolds = cardsAt(view, -1);
    return { type: level === 'expert' && offenderHolds >= 2 ? 'challenge' : 'draw' };
  }

  const weigh = level === 'expert' ? expertWeight : normalWeight;
  const [best] = candidates(view)
    .map((card) => ({ card, weight: weigh(view, card) }))
    .sort((a, b) => b.weight - a.weight || (a.card.id < b.card.id ? -1 : 1));
  if (best) return playOf(view, best.card);
  return { type: view.canPass ? 'pass' : 'draw' };
}

/** Returns the cards that may be laid, without a wild draw four that a challenge would punish. */
function candidates({ hand, rules, color }: ColorRoundView): ColorCard[] {
  const punished = rules.challenge && hand.some(({ card }) => card.color === color);
  return hand
    .filter(({ card, legal }) => legal && !(punished && card.kind === 'wild-draw-four'))
    .map(({ card }) => card);
}

function playOf(view: SeatView, card: ColorCard): ColorPlay {
  const { rules, hand } = view;
  const play: ColorPlay = { type: 'play', cardId: card.id };
  if (card.color === null) play.color = richestColor(view, card);
  if (rules.lastCardCall && hand.length === 2) play.declareOne = true;
  if (rules.sevenZero && card.kind === 'number' && card.rank === 7 && hand.length > 1) {
    play.swapWith = swapTarget(view);
  }
  return play;
}

/**
 * Returns the colour that is worth most in the hand once `laid` is gone, by number of cards and
 * points.
 */
function richestColor({ hand }: ColorRoundView, laid: ColorCard): CardColor {
  const worth = (color: CardColor) =>
    hand
      .filter(({ card }) => card.color === color && card !== laid)
      .reduce((total, { card }) => total + 10 + colorCardPoints(card), 0);
  return CARD_COLORS.reduce((best, color) => (worth(color) > worth(best) ? color : best));
}

/** Returns the seat that is `steps` places further on in the direction of play. */
const seatFrom = ({ selfSeat, direction, playerCount }: SeatView, steps: number): number =>
  colorNextSeat(selfSeat, direction, playerCount, steps);

/**
 * Returns the number of cards held by the seat `steps` places further on; -1 is the previous seat.
 */
const cardsAt = (view: SeatView, steps: number): number =>
  itemAt(view.handCounts, seatFrom(view, steps));

/**
 * Returns the opponent with the fewest cards. If several have equally few, it is the one whose turn
 * comes first.
 */
function swapTarget(view: SeatView): number {
  const { selfSeat, mode, playerCount, handCounts } = view;
  return Array.from({ length: playerCount - 1 }, (_, index) => seatFrom(view, index + 1))
    .filter((seat) => colorSideOf(seat, mode) !== colorSideOf(selfSeat, mode))
    .reduce((best, seat) => (itemAt(handCounts, seat) < itemAt(handCounts, best) ? seat : best));
}

const sameColor = ({ hand }: ColorRoundView, { color }: ColorCard): number =>
  color === null ? 0 : hand.filter(({ card }) => card.color === color).length;

const normalWeight = (view: SeatView, card: ColorCard): number =>
  (card.color === null ? -30 : 10) + sameColor(view, card);

function expertWeight(view: SeatView, card: ColorCard): number {
  const { rules, pendingDraw, mode } = view;
  const { kind } = card;
  const drawsCards = kind === 'draw-two' || kind === 'wild-draw-four';
  const nextIsLow = cardsAt(view, 1) <= LOW;
  const partnerIsLow = mode === 'pairs' && cardsAt(view, 2) <= LOW;

  let weight = colorCardPoints(card) + 8 * sameColor(view, card);
  if (nextIsLow && (drawsCards || kind === 'skip' || kind === 'reverse')) weight += 60;
  if (!nextIsLow && card.color === null) weight -= 45;
  if (kind === 'draw-two' && pendingDraw > 0) weight += 40;
  if (partnerIsLow && pendingDraw === 0) {
    // Skipping the next player brings the partner's turn sooner. A draw card skips that player too,
    // unless `stacking` lets them answer it with another one.
    if (kind === 'skip') weight += 50;
    else if (drawsCards && !rules.stacking) weight += 40;
  }
  if (rules.sevenZero && kind === 'number') weight += 12 * cardsSavedBySwap(view, card.rank);
  return weight;
}

/**
 * Returns how many cards the computer player gets rid of when a seven or a zero moves the hands. In
 * pairs, a zero is judged by the smaller hand of the pair.
 */
function cardsSavedBySwap(view: SeatView, rank: number): number {
  const { hand, handCounts, mode } = view;
  const left = hand.length - 1;
  if (left === 0 || (rank !== 7 && rank !== 0)) return 0;
  if (rank === 7) return left - itemAt(handCounts, swapTarget(view));
  const previous = cardsAt(view, -1);
  if (mode === 'individual') return left - previous;
  return Math.min(left, cardsAt(view, 2)) - Math.min(previous, cardsAt(view, 1));
}
