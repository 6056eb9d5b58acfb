import { fortyone, trixKingdom } from '@/cards/trick';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { type ScoreSheet, teamOf } from '@/scorebook/engine/sheet';

import { progressOf, type SheetProgress } from './progress';
import { crownAfter } from './turn';

type Ranking = {
  winner: { team: 0 | 1 } | { seats: number[] } | null;
  /**
   * Whether the first place is shared. Always false in the outcome of a game that is still open.
   */
  tie: boolean;
  /**
   * By seat, from 1. Players with equal totals share a place, as in 1, 1, 3, 4. Partners have the
   * place of their team: 1 or 2.
   */
  places: number[];
};

export type SheetOutcome = Ranking & {
  status: 'open' | 'ended';
  reason: null | 'allContracts' | 'target' | 'early';
};

const lowerWins = (rules: SheetRules): boolean =>
  (rules.game === 'other' && rules.lowerWins) ||
  (rules.game === 'uno' && rules.scoring === 'penalties');

function placesOf(totals: readonly number[], lower: boolean): number[] {
  return totals.map(
    (total) => 1 + totals.filter((other) => (lower ? other < total : other > total)).length,
  );
}

function ranking(sheet: ScoreSheet, progress: SheetProgress): Ranking {
  const lower = lowerWins(sheet.rules);
  if (!progress.teams) {
    const places = placesOf(progress.seats, lower);
    const seats = places.flatMap((place, seat) => (place === 1 ? [seat] : []));
    return { winner: { seats }, tie: seats.length > 1, places };
  }
  const winner =
    sheet.rules.game === 'trix'
      ? trixWinner(sheet, progress, sheet.rules.teamScoring)
      : onlyFirst(placesOf(progress.teams, lower));
  return {
    winner: winner === null ? null : { team: winner },
    tie: winner === null,
    places: sheet.players.map((_, seat) =>
      winner === null || teamOf(sheet, seat) === winner ? 1 : 2,
    ),
  };
}

function onlyFirst([one, other]: number[]): 0 | 1 | null {
  if (one === other) return null;
  return one === 1 ? 0 : 1;
}

const trixWinner = (
  { teams }: ScoreSheet,
  { seats }: SheetProgress,
  scoring: trixKingdom.TeamScoring,
): 0 | 1 | null =>
  trixKingdom.teamOutcome(
    seats,
    teams?.map((team) => team.seats),
    scoring,
  ).winner;

/** The outcome if the rules end the game at this point, or null while it goes on. */
export function naturalEnd(sheet: ScoreSheet, progress: SheetProgress): SheetOutcome | null {
  const { rules } = sheet;
  if (rules.game === 'trix') {
    if (!crownAfter(progress, sheet).done) return null;
    return { status: 'ended', ...ranking(sheet, progress), reason: 'allContracts' };
  }
  if (rules.game === 'fortyone') return fortyOneEnd(sheet, progress, rules.target);

  const { target } = rules;
  const totals = progress.teams ?? progress.seats;
  if (target === null || totals.every((total) => total < target)) return null;
  const result = ranking(sheet, progress);
  // Of the games that end at a target, only these may end with a shared first place. The others go
  // on until one side is ahead.
  const mayShare = rules.game === 'other' || lowerWins(rules);
  return result.tie && !mayShare ? null : { status: 'ended', ...result, reason: 'target' };
}

function fortyOneEnd(
  sheet: ScoreSheet,
  progress: SheetProgress,
  target: number,
): SheetOutcome | null {
  const partnership = sheet.teams !== null;
  const { done, winners, places } = fortyone.fortyOneOutcome(progress.seats, {
    partnership,
    target,
  });
  if (!done) return null;
  const team = teamOf(sheet, winners[0]);
  const winner = team === null ? { seats: winners } : { team };
  return { status: 'ended', winner, tie: false, places, reason: 'target' };
}

/** Returns how the game stands or has ended, after all rounds or after those of `progress`. */
export function outcome(sheet: ScoreSheet, progress = progressOf(sheet)): SheetOutcome {
  const end = naturalEnd(sheet, progress);
  if (end) return end;
  const standings = ranking(sheet, progress);
  return sheet.endedEarly && progress.scored > 0
    ? { status: 'ended', ...standings, reason: 'early' }
    : { status: 'open', winner: null, tie: false, places: standings.places, reason: null };
}
