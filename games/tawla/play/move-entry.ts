import { absPoint, relPoint, TAWLA_BAR, TAWLA_OFF } from '@/games/tawla/rules/board';
import { tawlaDestinations } from '@/games/tawla/rules/legal-steps';
import type { TawlaState, TawlaStep } from '@/games/tawla/rules/state';

import type { MoveEffect } from './lines';

/**
 * Returns what the player has picked. When only checkers on the bar can move, the bar counts as
 * picked.
 */
function pickedSource(steps: readonly TawlaStep[], selected: number | null): number | null {
  const onlyBar = steps.length > 0 && steps.every(({ from }) => from === TAWLA_BAR);
  return selected ?? (onlyBar ? TAWLA_BAR : null);
}

export type MoveChoices = ReturnType<typeof moveChoices>;

/**
 * Returns what the player to move can do on the board. `source` and `ways` are in the numbering of
 * that seat, all other points in the absolute one.
 */
export function moveChoices(
  game: TawlaState,
  steps: readonly TawlaStep[],
  selected: number | null,
) {
  const { turn } = game;
  const source = pickedSource(steps, selected);
  const ways = source === null ? new Map<number, TawlaStep[]>() : tawlaDestinations(game, source);
  const onBoard = (points: number[]) => new Set(points.map((point) => absPoint(turn, point)));
  return {
    source,
    ways,
    movable: onBoard(steps.map(({ from }) => from).filter((from) => from !== TAWLA_BAR)),
    barMovable: steps.some(({ from }) => from === TAWLA_BAR) ? turn : null,
    targets: onBoard([...ways.keys()].filter((to) => to !== TAWLA_OFF)),
    trayTarget: ways.has(TAWLA_OFF) ? turn : null,
    selected:
      source === null ? null : source === TAWLA_BAR ? ('bar' as const) : absPoint(turn, source),
  };
}

/**
 * Returns the points that the last turn left or reached, in absolute numbering, without the bar and
 * the tray.
 */
export function recentPoints({ log }: TawlaState): Set<number> {
  const last = log.at(-1);
  const points = last?.steps.flatMap(({ from, to }) => [from, to]) ?? [];
  return new Set(
    points
      .filter((point) => point !== TAWLA_BAR && point !== TAWLA_OFF)
      .map((point) => relPoint(last!.seat, point)),
  );
}

export function effectOf(steps: readonly TawlaStep[]): MoveEffect | null {
  if (steps.some(({ hit }) => hit)) return 'hit';
  return steps.some(({ pin }) => pin) ? 'pin' : null;
}
