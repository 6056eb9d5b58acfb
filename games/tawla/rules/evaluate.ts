import {
  opponent,
  pipCount,
  relPoint,
  TAWLA_CHECKERS,
  type TawlaPosition,
  type TawlaVariant,
} from './board';

/**
 * Rates a position for a seat; higher is better. Counts the race, safe points, lone checkers in
 * danger, and checkers on the bar or trapped.
 */
export function tawlaEvaluate(
  position: TawlaPosition,
  variant: TawlaVariant,
  seat: number,
): number {
  const { points, bar, off } = position;
  if (off[seat] === TAWLA_CHECKERS) return 1_000_000;

  const other = opponent(seat);
  let value = pipCount(position, other) - pipCount(position, seat);
  value += 6 * off[seat] + 10 * bar[other] - 12 * bar[seat];
  points.forEach(({ owner, count, pinned }, point) => {
    const relative = relPoint(seat, point);
    if (owner === seat && count > 1) {
      value += 4 + (relative <= 6 ? 3 : 0) + (relative >= 4 && relative <= 9 ? 1.5 : 0);
    } else if (owner === seat && pinned === -1) {
      value -= threats(position, point, other) * blotWeight(variant, relative);
    }
    if (pinned === seat) value -= 14;
    // Trapping a checker near its start counts most.
    if (pinned === other) value += relPoint(other, point) > 18 ? 22 : 12;
  });
  return value;
}

/**
 * Rates the danger for a lone checker. Opposing points from which a single die could reach it count
 * double.
 */
function threats({ points, bar }: TawlaPosition, blot: number, other: number): number {
  return points.reduce(
    (sum, { owner }, point) => {
      const distance = relPoint(other, point) - relPoint(other, blot);
      if (owner !== other || distance < 1 || distance > 12) return sum;
      return sum + (distance <= 6 ? 2 : 1);
    },
    bar[other] > 0 ? 1 : 0,
  );
}

function blotWeight(variant: TawlaVariant, relative: number): number {
  if (variant === 'mahbusa') return 3;
  return relative <= 6 ? 2.5 : 1.5;
}
