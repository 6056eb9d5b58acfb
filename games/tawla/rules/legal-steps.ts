import { TAWLA_OFF } from './board';
import { applyRaw, endsGame, keyOf, stepsForDie, type TawlaSearchPosition } from './single-steps';
import type { TawlaState, TawlaStep } from './state';

/** A cache for one search: how many dice can be played from a position. */
type DepthMemo = Map<string, number>;

export function singleSteps(position: TawlaSearchPosition): TawlaStep[] {
  const { remaining } = position;
  const dice = remaining.filter((die, index) => remaining.indexOf(die) === index);
  return dice.flatMap((die) => stepsForDie(position, die));
}

function maxDepth(position: TawlaSearchPosition, memo: DepthMemo): number {
  const { remaining } = position;
  // Most of the search ends at the last die, so this case is answered without the cache.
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
  // A win ends the game, so it counts as if all remaining dice had been played.
  return endsGame(next, step) ? next.remaining.length : maxDepth(next, memo);
}

/**
 * A player who can use only one of two different dice must use the larger one, if that is possible.
 */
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

/** Returns the allowed next steps. A turn must use as many dice as possible. */
export function tawlaSteps(state: TawlaState): TawlaStep[] {
  return state.phase === 'move' ? legalSteps(state, new Map()) : [];
}

/**
 * Whether the turn has no step left. Needs no full search: as soon as any step is possible by
 * itself, at least one is also allowed.
 */
export function tawlaTurnDone(state: TawlaState): boolean {
  return state.phase === 'move' && singleSteps(state).length === 0;
}

/**
 * Returns where the checker on `from` can go in this turn, each place with the fewest steps that
 * lead to it.
 */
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
