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

/** Joins a step that starts where the previous one ended to the path of that checker. */
function flightsOf(seat: number, steps: readonly TawlaStep[]): Flight[] {
  const paths: number[][] = [];
  for (const { from, to } of steps) {
    const last = paths.at(-1);
    if (last?.at(-1) === absPoint(seat, from)) last.push(absPoint(seat, to));
    else paths.push([absPoint(seat, from), absPoint(seat, to)]);
  }
  return paths.map((path) => ({ seat, path }));
}
