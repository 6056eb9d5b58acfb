/*
 * Decides whether a stored sheet could have come about by legal play. Each round is added to the
 * progress before it, and the final progress must then agree with the sheet's totals, waiting
 * bids, chosen king, status and times. Failures travel as thrown errors until `replayError` turns
 * them into a reason.
 */
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import { must, refusalOf, type RefusalReason } from '@/scorebook/engine/refusal';
import { mustBePlayable } from '@/scorebook/engine/scoring/fortyone';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { addRound } from './add-round';
import { outcome } from './outcome';
import { contractCount, progressOf, type SheetProgress } from './progress';
import { crownAfter, dealerAfter, hasContractsLeft } from './turn';

/** The furthest that the total of a player or team may be above or below zero. */
const MAX_TOTAL = 100_000;

/**
 * Checks a stored sheet by playing its rounds again. Returns why it is refused, or null for a valid
 * sheet.
 */
export function replayError(sheet: ScoreSheet): RefusalReason | null {
  // Errors that are not refusals, such as a TypeError from malformed data, are caught too and
  // mostly become 'shape'.
  try {
    replay(sheet);
    return null;
  } catch (error) {
    return refusalOf(error);
  }
}

function replay(sheet: ScoreSheet): void {
  // `steps[n]` is the progress after n rounds, so `steps[0]` is the start. All are kept because
  // the choice of a king is checked against an earlier one.
  const steps = [progressOf(sheet, [])];
  for (const round of sheet.rounds) steps.push(addRound(sheet, steps[steps.length - 1], round));
  must(new Set(sheet.rounds.map(({ id }) => id)).size === sheet.rounds.length);

  const progress = steps[steps.length - 1];
  mustStayInBounds(progress);
  must(!sheet.endedEarly || progress.scored > 0);
  if (sheet.pending) mustBeWaiting(sheet, progress);
  if (sheet.nextKing) mustHaveBeenChosen(sheet, steps);

  const ended = outcome(sheet, progress).status === 'ended';
  // A sheet has an end time exactly when its rounds, or an early end, have finished the game.
  must(ended === (sheet.status !== 'playing') && ended === (sheet.endedAt !== null));
  must((sheet.status === 'confirmed') === (sheet.confirmedAt !== null));
}

export function mustStayInBounds({ seats, teams }: SheetProgress): void {
  must(
    [...seats, ...(teams ?? [])].every((total) => Math.abs(total) <= MAX_TOTAL),
    'points',
  );
}

function mustBeWaiting({ rules, pending, start }: ScoreSheet, progress: SheetProgress): void {
  must(rules.game === 'fortyone' && pending?.dealer === dealerAfter(progress, { start }));
  mustBePlayable(rules, pending.bids);
}

function mustHaveBeenChosen({ game, nextKing, start }: ScoreSheet, steps: SheetProgress[]): void {
  must(game === 'trix' && isSeat(nextKing?.seat) && isWhole(nextKing.atContract, 1));
  // The choice is judged at the moment it was made. With `atContract` 5, that is the progress
  // after five contracts, even if more have been played since. Redeals add no contract, so the
  // first match will do.
  const then = steps.find((progress) => contractCount(progress) === nextKing.atContract);
  must(then && hasContractsLeft(then, nextKing.seat));
  must(crownAfter(then, { start, nextKing: null }).boundary);
}
