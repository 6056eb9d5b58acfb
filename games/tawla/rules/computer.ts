import { tawlaEvaluate } from './evaluate';
import type { TawlaState, TawlaStep } from './state';
import { tawlaTurns } from './turns';

export const TAWLA_LEVELS = ['easy', 'normal'] as const;
export type TawlaLevel = (typeof TAWLA_LEVELS)[number];

/**
 * Returns the steps of the turn that the computer player chooses; empty when the roll allows none.
 */
export function chooseTawlaTurn(
  state: TawlaState,
  level: TawlaLevel,
  random: () => number,
): TawlaStep[] {
  const turns = tawlaTurns(state).filter(({ steps }) => steps.length > 0);
  if (turns.length === 0) return [];
  if (level === 'easy') return turns[Math.floor(random() * turns.length)].steps;

  const wins = turns.filter(({ ends }) => ends === 'win');
  const { variant, turn: seat } = state;
  let best: TawlaStep[] = [];
  let highest = -Infinity;
  for (const { board, steps } of wins.length > 0 ? wins : turns) {
    // A little chance, so that the computer player varies between turns that are equally good.
    const score = tawlaEvaluate(board, variant, seat) + random() * 0.01;
    if (score > highest) {
      highest = score;
      best = steps;
    }
  }
  return best;
}
