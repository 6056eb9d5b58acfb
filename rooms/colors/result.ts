import type { ColorCardsView } from '@/contracts/table/color-cards';

import { sideOf } from './sides';

export type ColorResult = {
  /**
   * The points of the last round and, in `totals`, of the whole match: one number for each side.
   */
  points: number[];
  totals: number[];
  /** The player's own side comes first. */
  sides: number[];
  /** The seat that played its last card; null if none did. */
  finisher: number | null;
  stalled: boolean;
  winners: number[];
  verdict: 'won' | 'lost' | 'tie';
  lowerWins: boolean;
};

/**
 * Returns how the last round, and perhaps the match with it, ended; null while cards are played.
 */
export function colorResult(view: ColorCardsView): ColorResult | null {
  const { phase, history, totals, winnerSides, rules, round } = view;
  const last = history.at(-1);
  if (!last || phase === 'playing') return null;
  const own = sideOf(view, round.selfSeat);
  const { finisher } = last;
  const roundWinners = finisher === null ? [] : [sideOf(view, finisher)];
  const winners = phase === 'finished' ? [...(winnerSides ?? [])] : roundWinners;
  return {
    points: [...last.points],
    totals: [...totals],
    sides: [own, ...[...totals.keys()].filter((side) => side !== own)],
    finisher,
    stalled: last.reason === 'stalled',
    winners,
    verdict: winners.length !== 1 ? 'tie' : winners[0] === own ? 'won' : 'lost',
    lowerWins: rules.scoring === 'penalties',
  };
}
