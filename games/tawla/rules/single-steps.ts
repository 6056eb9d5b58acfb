import {
  emptyPoint,
  opponent,
  relPoint,
  TAWLA_BAR,
  TAWLA_CHECKERS,
  TAWLA_OFF,
  type TawlaPair,
  type TawlaPoint,
  type TawlaPosition,
} from './board';
import type { TawlaState, TawlaStep } from './state';

/** The part of a match that the search for steps needs. It is copied, never changed. */
export type TawlaSearchPosition = TawlaPosition &
  Pick<TawlaState, 'variant' | 'rules' | 'turn' | 'remaining'>;

/** Whether the seat may bear off. */
export function allHome(
  { points, bar, rules }: Pick<TawlaSearchPosition, 'points' | 'bar' | 'rules'>,
  seat: number,
): boolean {
  if (bar[seat] > 0) return false;
  return !points.some(({ owner, pinned }, point) => {
    const outside = relPoint(seat, point) > 6;
    return (
      (owner === seat && outside) || (pinned === seat && (outside || rules.noBearOffWhilePinned))
    );
  });
}

/** Returns every step that the seat to move could make if this were its only die. */
export function stepsForDie(position: TawlaSearchPosition, die: number): TawlaStep[] {
  const { points, bar, turn } = position;
  if (bar[turn] > 0) return stepOntoPoint(position, TAWLA_BAR, die);

  const steps: TawlaStep[] = [];
  let rearmost = 0;
  for (let from = 24; from >= 1; from -= 1) {
    if (points[relPoint(turn, from)].owner !== turn) continue;
    rearmost ||= from;
    if (from > die) {
      steps.push(...stepOntoPoint(position, from, die));
    } else if ((from === die || from === rearmost) && allHome(position, turn)) {
      steps.push({ from, to: TAWLA_OFF, die, hit: false, pin: false });
    }
  }
  return steps;
}

/**
 * Returns the step that moves a checker by one die, or none when the opponent holds the point where
 * it would land.
 */
function stepOntoPoint(
  { points, turn, variant }: TawlaSearchPosition,
  from: number,
  die: number,
): TawlaStep[] {
  const to = from - die;
  const { owner, count, pinned } = points[relPoint(turn, to)];
  const meets = owner === opponent(turn);
  if (meets && (count > 1 || pinned !== -1)) return [];
  const hit = meets && variant === 'frangi';
  return [{ from, to, die, hit, pin: meets && !hit }];
}

/** Returns the position after a step, without checking whether the step is allowed. */
export function applyRaw(
  position: TawlaSearchPosition,
  { from, to, die, hit, pin }: TawlaStep,
): TawlaSearchPosition {
  const { variant, rules, turn } = position;
  const other = opponent(turn);
  const points = position.points.slice();
  let { bar, off } = position;

  if (from === TAWLA_BAR) {
    bar = plus(bar, turn, -1);
  } else {
    const source = relPoint(turn, from);
    points[source] = withoutTop(points[source]);
  }
  if (to === TAWLA_OFF) {
    off = plus(off, turn, 1);
  } else {
    const target = relPoint(turn, to);
    const { owner, count, pinned } = points[target];
    points[target] =
      owner === turn
        ? { owner, count: count + 1, pinned }
        : { owner: turn, count: 1, pinned: pin ? other : -1 };
    if (hit) bar = plus(bar, other, 1);
  }
  const remaining = position.remaining.slice();
  remaining.splice(remaining.indexOf(die), 1);
  return { variant, rules, turn, points, bar, off, remaining };
}

function withoutTop({ owner, count, pinned }: TawlaPoint): TawlaPoint {
  if (count > 1) return { owner, count: count - 1, pinned };
  return pinned === -1 ? emptyPoint : { owner: pinned, count: 1, pinned: -1 };
}

const plus = ([first, second]: TawlaPair, seat: number, more: number): TawlaPair =>
  seat === 0 ? [first + more, second] : [first, second + more];

/** Whether a step has won the game, given the position that it led to. */
export function endsGame({ off, turn, rules, variant }: TawlaSearchPosition, step: TawlaStep) {
  return off[turn] === TAWLA_CHECKERS || isStartPin({ rules, variant }, step);
}

export function isStartPin(
  { rules, variant }: Pick<TawlaSearchPosition, 'rules' | 'variant'>,
  { pin, to }: TawlaStep,
): boolean {
  return variant === 'mahbusa' && rules.startPinWins && pin && to === 1;
}

/**
 * Returns a key for a position within one search. Two positions have the same key only when their
 * checkers are equal and the same dice remain, in the same order.
 */
export function keyOf({ points, bar, off, remaining }: TawlaSearchPosition): string {
  const standing = points.map(
    ({ owner, count, pinned }) => 4 * count + (pinned === -1 ? 0 : 2) + (owner === 1 ? 1 : 0),
  );
  return String.fromCharCode(...standing, ...bar, ...off, ...remaining);
}
