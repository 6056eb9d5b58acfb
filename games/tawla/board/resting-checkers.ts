import { TAWLA_BAR, type TawlaPosition } from '@/games/tawla/rules/board';

import type { Flights } from './FlyingCheckers';

/**
 * Returns the checkers that stay where they are while others move. Those that are hit only leave
 * when the last one has landed.
 */
export function restingCheckers({ before, checkers }: Flights): TawlaPosition {
  const leaving = (from: number, owner: number) =>
    checkers.filter(({ seat, path }) => seat === owner && path[0] === from).length;
  const [first, second] = before.bar;
  return {
    ...before,
    points: before.points.map((cell, point) =>
      cell.count === 0 ? cell : { ...cell, count: cell.count - leaving(point, cell.owner) },
    ),
    bar: [first - leaving(TAWLA_BAR, 0), second - leaving(TAWLA_BAR, 1)],
  };
}
