import { itemAt } from '@/cards/item-at';
import type { ColorCard } from '@/contracts/table/color-cards';

import { colorCardById } from './deck';
import { type ColorRoundState } from './round';
import { colorSideOf } from './table';

export const topCard = ({ discard }: ColorRoundState): ColorCard => colorCardById(discard.at(-1));

const sameFace = (card: ColorCard, top: ColorCard): boolean =>
  card.kind === 'number' ? top.kind === 'number' && card.rank === top.rank : card.kind === top.kind;

/** Whether the card fits the top card when no draw is pending. */
export const fitsTop = (round: ColorRoundState, card: ColorCard): boolean =>
  card.color === null || card.color === round.color || sameFace(card, topCard(round));

export function playableOnTurn(round: ColorRoundState, seat: number, id: string): boolean {
  const { phase, turn, drawnCardId, pendingDraw } = round;
  if (seat !== turn || (phase !== 'playing' && phase !== 'after-draw')) return false;
  if (phase === 'after-draw' && id !== drawnCardId) return false;
  const card = colorCardById(id);
  if (!pendingDraw) return fitsTop(round, card);
  return card.kind === 'wild-draw-four' || isDrawTwoOnDrawTwo(round, card);
}

const isDrawTwoOnDrawTwo = ({ pendingDraw }: ColorRoundState, card: ColorCard): boolean =>
  card.kind === 'draw-two' && pendingDraw?.kind === 'draw-two';

/**
 * Whether the card may be laid out of turn: it must have the same colour and face as the top card.
 */
export function playableAsJumpIn(round: ColorRoundState, seat: number, id: string): boolean {
  const { rules, phase, turn, pendingDraw } = round;
  if (!rules.jumpIn || seat === turn || phase !== 'playing') return false;
  const card = colorCardById(id);
  const top = topCard(round);
  const isTwin = card.color !== null && card.color === top.color && sameFace(card, top);
  return isTwin && (!pendingDraw || isDrawTwoOnDrawTwo(round, card));
}

export const canPlayColorCard = (round: ColorRoundState, seat: number, id: string): boolean =>
  itemAt(round.hands, seat).includes(id) &&
  (playableOnTurn(round, seat, id) || playableAsJumpIn(round, seat, id));

/**
 * Whether the seat may call its last card: usually on its turn with two cards left, or afterwards
 * with one, as long as it can still be caught.
 */
export function canDeclareColorRound(round: ColorRoundState, seat: number): boolean {
  const { rules, phase, turn, announced, uncalledSeat } = round;
  if (!rules.lastCardCall || phase === 'finished' || announced[seat]) return false;
  const left = itemAt(round.hands, seat).length;
  if (left === 1) return seat === uncalledSeat;
  return left === 2 && seat === turn && phase !== 'challenge';
}

export function canCatchColorSeat(round: ColorRoundState, seat: number, target: number): boolean {
  const { rules, phase, mode, uncalledSeat } = round;
  if (!rules.lastCardCall || phase === 'finished' || target !== uncalledSeat) return false;
  return colorSideOf(seat, mode) !== colorSideOf(target, mode);
}
