/*
 * Turns stored score sheets into the rows of the list of open games. Confirmed sheets are dropped,
 * the rest are sorted by their last change, and each gets its sides with totals and winners. The
 * engine works out places and totals; this code only decides whether to show teams or single
 * players.
 */
import type { SheetGame } from '@/contracts/results';
import { outcome } from '@/scorebook/engine/progress/outcome';
import { seatTotals, teamTotals } from '@/scorebook/engine/progress/progress';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { newestFirst, readTime } from './newest-first';
import { type SheetSide, sortSides } from './side';

/** A game that waits for its next round, or for its result to be kept. */
export type OpenSheetRow = {
  id: string;
  game: SheetGame;
  teams: boolean;
  status: 'playing' | 'ended';
  rounds: number;
  updatedAt: string;
  sides: SheetSide[];
};

/**
 * The comparison is strict, so a game changed exactly 24 hours ago is no longer fresh. A time that
 * cannot be read counts as 0 and is not fresh either.
 */
const DAY_MS = 86_400_000;

/** Whether the players may want to go on with a game: they have changed it within the last day. */
export const isFresh = ({ updatedAt }: OpenSheetRow, now: Date): boolean =>
  now.getTime() - readTime(updatedAt) < DAY_MS;

type TeamLabel = (sheet: ScoreSheet, team: number) => string;

export function openGames(sheets: readonly ScoreSheet[], label: TeamLabel): OpenSheetRow[] {
  const open = sheets.filter(({ status }) => status !== 'confirmed');
  return newestFirst(open, ({ updatedAt }) => updatedAt).map((sheet) => {
    const { id, game, status, updatedAt } = sheet;
    // Only scored rounds count, so a deal that was merely redealt leaves the number at 0.
    const rounds = sheet.rounds.filter(isScored).length;
    return {
      id,
      game,
      teams: sheet.teams !== null,
      status: status === 'ended' ? 'ended' : 'playing',
      rounds,
      updatedAt,
      sides: sortSides(sidesOf(sheet, label, rounds > 0)),
    };
  });
}

function sidesOf(sheet: ScoreSheet, label: TeamLabel, hasScores: boolean): SheetSide[] {
  const { players, teams } = sheet;
  const { places } = outcome(sheet);
  // Without a scored round a first place means nothing yet, so the flag stays false whatever the
  // places say.
  const isFirst = (seat: number) => hasScores && places[seat] === 1;
  const totals = teamTotals(sheet);
  // A team's place is read from its first seat, which relies on partners sharing one place.
  if (teams && totals) {
    return teams.map(({ seats }, team) => ({
      label: label(sheet, team),
      faces: seats.map((seat) => players[seat].face),
      score: totals[team],
      won: isFirst(seats[0]),
    }));
  }
  const scores = seatTotals(sheet);
  return players.map(({ name, face }, seat) => ({
    label: name,
    faces: [face],
    score: scores[seat],
    won: isFirst(seat),
  }));
}
