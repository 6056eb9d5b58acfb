import type { Flight } from '@/games/tawla/board/FlyingCheckers';
import { absPoint } from '@/games/tawla/rules/board';
import type { TawlaState, TawlaStep } from '@/games/tawla/rules/state';

/**
 * Returns the paths of the checkers that moved between two states of one game; none when moves were
 * taken back.
 */
export function flightsBetween(before: TawlaState, after: TawlaState): Flight[] {
  if (before.phase !== 'move' || before.gameNo !== after.gameNo) return [];
  const turn = after.phase === 'move' ? after.turnSteps : (after.log.at(-1)?.steps ?? []);
  return flightsOf(before.turn, turn.slice(before.turnSteps.length));
}

/**
 * Joins a step that starts where an earlier one ended to the path of that checker. After a double,
 * the computer often moves two checkers side by side.
 */
function flightsOf(seat: number, steps: readonly TawlaStep[]): Flight[] {
  const paths: number[][] = [];
  for (const { from, to } of steps) {
    const begun = paths.find((path) => path.at(-1) === absPoint(seat, from));
    if (begun) begun.push(absPoint(seat, to));
    else paths.push([absPoint(seat, from), absPoint(seat, to)]);
  }
  return paths.map((path) => ({ seat, path }));
}
