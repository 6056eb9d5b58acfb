import type { ColorCardsView } from '@/contracts/table/color-cards';

import { seatBefore } from './sides';

/** What the table waits for, as this player sees it. */
export type ColorTurnState =
  | { kind: 'over' | 'between' | 'mine' }
  | { kind: 'waiting'; seat: number }
  /** The player at `offender` has played a +4, which this player may challenge. */
  | { kind: 'challenge'; offender: number }
  | { kind: 'after-draw'; drawnCardId: string | null }
  | { kind: 'stack'; count: number; fourOnly: boolean };

export function turnState(view: ColorCardsView): ColorTurnState {
  const { phase, round } = view;
  const { turn, selfSeat, pendingDraw } = round;
  if (phase === 'finished') return { kind: 'over' };
  if (phase === 'between-rounds') return { kind: 'between' };
  if (turn !== selfSeat) return { kind: 'waiting', seat: turn };
  if (round.phase === 'challenge') return { kind: 'challenge', offender: seatBefore(view, turn) };
  if (round.phase === 'after-draw') return { kind: 'after-draw', drawnCardId: round.drawnCardId };
  if (pendingDraw > 0) {
    const fourOnly = round.pendingDrawKind === 'wild-draw-four';
    return { kind: 'stack', count: pendingDraw, fourOnly };
  }
  return { kind: 'mine' };
}

/** Whether the last-card call is offered. */
export const showOne = ({ phase, rules, round }: ColorCardsView): boolean =>
  phase === 'playing' && rules.lastCardCall && round.canDeclare;

/**
 * Whether an opponent can catch this player for not calling "One left!", now or after the player's
 * next card.
 */
export function oneUrgent(view: ColorCardsView): boolean {
  const { hand, turn, selfSeat } = view.round;
  return showOne(view) && (hand.length === 1 || (hand.length === 2 && turn === selfSeat));
}

export const catchable = ({ phase, round }: ColorCardsView): number | null =>
  phase === 'playing' ? round.catchableSeat : null;
