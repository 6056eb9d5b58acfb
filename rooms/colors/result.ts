import type { ColorCardsView } from '@/contracts/table/color-cards';

import { sideOf } from './sides';

export type ColorResult = {
  /** Of the last round, and of the match: one number for each side. */
  points: number[];
  totals: number[];
  /** The own side first. */
  sides: number[];
  /** Who went out. */
  finisher: number | null;
  stalled: boolean;
  winners: number[];
  verdict: 'won' | 'lost' | 'tie';
  lowerWins: boolean;
};

/** How the last round, or with it the match, ended; null while cards are played. */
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
