/*
 * Turns the full state of a round into what one seat or an onlooker may know, and picks a move
 * when a player's time runs out. The projection replaces the draw pile, the discard pile and the
 * hands of others with counts, and works out in advance which moves the seat may make. The timeout
 * move is then chosen from such a view alone, without the round.
 */
import { itemAt } from '@/cards/item-at';
import { assertInput } from '@/cards/kernel';
import type { ColorCard } from '@/contracts/table/color-cards';

import { type ColorAction } from './action';
import { colorCardById } from './deck';
import { deepFreeze } from './freeze';
import { canCatchColorSeat, canDeclareColorRound, canPlayColorCard, topCard } from './legal';
import { type ColorRoundState, type PendingDraw } from './round';
import { assertSeat } from './table';

/** A round as one seat may see it, or as an onlooker may if `selfSeat` is null. */
export type ColorRoundView = Pick<
  ColorRoundState,
  | 'rulesetId'
  | 'roundId'
  | 'rules'
  | 'mode'
  | 'playerCount'
  | 'dealer'
  | 'revision'
  | 'phase'
  | 'turn'
  | 'direction'
  | 'color'
  | 'drawnCardId'
  | 'outcome'
> & {
  selfSeat: number | null;
  top: ColorCard;
  hand: { card: ColorCard; legal: boolean }[];
  handCounts: number[];
  drawCount: number;
  discardCount: number;
  /**
   * The number of cards only, with 0 when no draw is pending; the round itself holds an object or
   * null here.
   */
  pendingDraw: number;
  pendingDrawKind: PendingDraw['kind'] | null;
  announcedSeats: number[];
  canDraw: boolean;
  canPass: boolean;
  canChallenge: boolean;
  canDeclare: boolean;
  catchableSeat: number | null;
};

export function projectColorRound(round: ColorRoundState, seat: number | null): ColorRoundView {
  // Null is let through as an onlooker. Any other seat must exist, or the call fails with
  // "unauthorized" before a hand is read.
  if (seat !== null) assertSeat(round, seat);
  const { phase, uncalledSeat, pendingDraw } = round;
  const onTurn = seat === round.turn;
  // The view has null both when no seat is open to being caught and when this seat may not catch
  // it, so a client cannot tell the two apart.
  const mayCatch =
    seat !== null && uncalledSeat !== null && canCatchColorSeat(round, seat, uncalledSeat);
  return deepFreeze({
    rulesetId: round.rulesetId,
    roundId: round.roundId,
    rules: round.rules,
    mode: round.mode,
    playerCount: round.playerCount,
    dealer: round.dealer,
    revision: round.revision,
    selfSeat: seat,
    phase,
    turn: round.turn,
    direction: round.direction,
    color: round.color,
    top: topCard(round),
    hand:
      seat === null
        ? []
        : itemAt(round.hands, seat).map((id) => ({
            card: colorCardById(id),
            legal: canPlayColorCard(round, seat, id),
          })),
    drawnCardId: onTurn ? round.drawnCardId : null,
    handCounts: round.hands.map((hand) => hand.length),
    drawCount: round.drawPile.length,
    discardCount: round.discard.length,
    pendingDraw: pendingDraw?.count ?? 0,
    pendingDrawKind: pendingDraw?.kind ?? null,
    announcedSeats: round.announced.flatMap((called, other) => (called ? [other] : [])),
    canDraw: onTurn && (phase === 'playing' || phase === 'challenge'),
    canPass: onTurn && phase === 'after-draw',
    canChallenge: onTurn && phase === 'challenge',
    canDeclare: seat !== null && canDeclareColorRound(round, seat),
    catchableSeat: mayCatch ? uncalledSeat : null,
    outcome: round.outcome,
  });
}

/** Returns the action that is taken for a player whose time has run out. */
export function colorTimeoutAction(view: ColorRoundView): ColorAction {
  assertOnTurn(view);
  // Passing is possible only after a draw. In the phases "playing" and "challenge" the player
  // draws, so a timeout never challenges.
  return { type: view.canPass ? 'pass' : 'draw' };
}

export function assertOnTurn(
  view: ColorRoundView,
): asserts view is ColorRoundView & { selfSeat: number } {
  // The phase is tested as well, because a turn that matches the seat does not by itself rule out
  // a finished round.
  assertInput(view.selfSeat !== null && view.selfSeat === view.turn && view.phase !== 'finished');
}
