import { colorCardById, colorCardPoints } from './deck';
import { type ColorOutcome, type ColorRoundState } from './round';
import { colorSideOf } from './table';

const sum = (numbers: number[]): number => numbers.reduce((total, one) => total + one, 0);

/**
 * Returns the result of a round that `finisher` has ended by laying their last card, or that has
 * stalled if `finisher` is null.
 */
export function colorOutcomeFor(round: ColorRoundState, finisher: number | null): ColorOutcome {
  const { mode, hands, rules } = round;
  const winnerSeats = hands
    .map((_, seat) => seat)
    .filter((seat) => finisher !== null && colorSideOf(seat, mode) === colorSideOf(finisher, mode));
  const remainingPoints = hands.map((hand) =>
    sum(hand.map((id) => colorCardPoints(colorCardById(id)))),
  );
  const lost = remainingPoints.filter((_, seat) => !winnerSeats.includes(seat));
  return {
    reason: finisher === null ? 'stalled' : 'shed',
    finisher,
    winnerSeats,
    remainingPoints,
    scoring: rules.scoring,
    award: rules.scoring === 'award' && finisher !== null ? sum(lost) : 0,
  };
}

/** Ends the round by changing `round`, which must be a mutable copy. */
export function finishRound(round: ColorRoundState, finisher: number | null): void {
  round.phase = 'finished';
  round.outcome = colorOutcomeFor(round, finisher);
  round.pendingFinish = null;
  round.pendingDraw = null;
  round.challenge = null;
  round.drawnCardId = null;
  round.uncalledSeat = null;
  if (finisher !== null) round.turn = finisher;
}
