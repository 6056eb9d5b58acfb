import type { TrixContract } from '@/contracts/table/trix';
import { contractOf, isScored, isTrixRound, type SheetRound } from '@/scorebook/engine/round';
import { type RoundPoints, roundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/** How far a game has come after some of its rounds. */
export type SheetProgress = {
  /** How many rounds were played, without redeals. */
  scored: number;
  /** In games with a dealer, how often the deal has passed to the next seat. */
  deals: number;
  /** The contracts that each seat has played as king, in the order of play. */
  contracts: TrixContract[][];
  /** The king of the latest contract; null before the first one. */
  king: number | null;
  seats: number[];
  teams: [number, number] | null;
};

const start = ({ players, teams }: ScoreSheet): SheetProgress => ({
  scored: 0,
  deals: 0,
  contracts: players.map(() => []),
  king: null,
  seats: players.map(() => 0),
  teams: teams && [0, 0],
});

export function advance(
  before: SheetProgress,
  round: SheetRound,
  points: RoundPoints,
): SheetProgress {
  const { seat, team } = points;
  const after = {
    ...before,
    scored: before.scored + (isScored(round) ? 1 : 0),
    // When everybody passes, the same seat deals again.
    deals: before.deals + (round.kind === 'redeal' && round.reason === 'allPass' ? 0 : 1),
    seats: seat ? before.seats.map((total, index) => total + seat[index]) : before.seats,
    teams: team && before.teams && add(before.teams, team),
  };
  if (!isTrixRound(round)) return after;
  return {
    ...after,
    king: round.king,
    contracts: before.contracts.map((played, index) =>
      index === round.king ? [...played, contractOf(round)] : played,
    ),
  };
}

const add = ([a, b]: [number, number], [c, d]: [number, number]): [number, number] => [
  a + c,
  b + d,
];

export const progressOf = (sheet: ScoreSheet, rounds = sheet.rounds): SheetProgress =>
  rounds.reduce(
    (progress, round) => advance(progress, round, roundPoints(sheet, round)),
    start(sheet),
  );

export const contractCount = ({ contracts }: SheetProgress): number => contracts.flat().length;

export const seatTotals = (sheet: ScoreSheet): number[] => progressOf(sheet).seats;

export const teamTotals = (sheet: ScoreSheet): [number, number] | null => progressOf(sheet).teams;
