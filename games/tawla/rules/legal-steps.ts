import { TAWLA_OFF } from './board';
import { applyRaw, endsGame, keyOf, stepsForDie, type TawlaSearchPosition } from './single-steps';
import type { TawlaState, TawlaStep } from './state';

/** How many dice can be played from the positions that one query has seen so far. */
type DepthMemo = Map<string, number>;

export function singleSteps(position: TawlaSearchPosition): TawlaStep[] {
  const { remaining } = position;
  const dice = remaining.filter((die, index) => remaining.indexOf(die) === index);
  return dice.flatMap((die) => stepsForDie(position, die));
}

function maxDepth(position: TawlaSearchPosition, memo: DepthMemo): number {
  const { remaining } = position;
  // The last die, where most of the search ends.
  if (remaining.length < 2) {
    return remaining.some((die) => stepsForDie(position, die).length > 0) ? 1 : 0;
  }
  const key = keyOf(position);
  const known = memo.get(key);
  if (known !== undefined) return known;

  let depth = 0;
  for (const step of singleSteps(position)) {
    depth = Math.max(depth, 1 + depthAfter(position, step, memo));
    if (depth === remaining.length) break;
  }
  memo.set(key, depth);
  return depth;
}

function depthAfter(position: TawlaSearchPosition, step: TawlaStep, memo: DepthMemo): number {
  const next = applyRaw(position, step);
  // Nobody has to play on after winning, so the win counts for the whole roll.
  return endsGame(next, step) ? next.remaining.length : maxDepth(next, memo);
}

/** Who can play only one of two different dice plays the larger one. */
export function largerDieOnly<Play>(
  plays: Play[],
  dice: readonly number[],
  dieOf: (play: Play) => number | undefined,
): Play[] {
  if (dice.length !== 2 || dice[0] === dice[1]) return plays;
  const larger = plays.filter((play) => dieOf(play) === Math.max(...dice));
  return larger.length > 0 ? larger : plays;
}

function legalSteps(position: TawlaSearchPosition, memo: DepthMemo): TawlaStep[] {
  const steps = singleSteps(position);
  const depths = steps.map((step) => 1 + depthAfter(position, step, memo));
  const most = Math.max(...depths);
  const fullest = steps.filter((_, index) => depths[index] === most);
  return most === 1 ? largerDieOnly(fullest, position.remaining, ({ die }) => die) : fullest;
}

/** The steps that begin a turn which plays as many dice as can be played. */
export function tawlaSteps(state: TawlaState): TawlaStep[] {
  return state.phase === 'move' ? legalSteps(state, new Map()) : [];
}

/** Any step at all begins some turn, so the longest ones need not be searched for. */
export function tawlaTurnDone(state: TawlaState): boolean {
  return state.phase === 'move' && singleSteps(state).length === 0;
}

/** Where the checker on a point can get to in this turn, with the fewest steps that lead there. */
export function tawlaDestinations(state: TawlaState, from: number): Map<number, TawlaStep[]> {
  const paths = new Map<number, TawlaStep[]>();
  const memo: DepthMemo = new Map();

  const follow = (position: TawlaSearchPosition, source: number, path: TawlaStep[]) => {
    for (const step of legalSteps(position, memo)) {
      if (step.from !== source) continue;
      const longer = [...path, step];
      const known = paths.get(step.to);
      if (!known || longer.length < known.length) paths.set(step.to, longer);
      const next = applyRaw(position, step);
      if (step.to !== TAWLA_OFF && !endsGame(next, step)) follow(next, step.to, longer);
    }
  };
  if (state.phase === 'move') follow(state, from, []);
  return paths;
}
