import type { TawlaPosition } from './board';
import { largerDieOnly, singleSteps } from './legal-steps';
import { applyRaw, endsGame, keyOf, type TawlaSearchPosition } from './single-steps';
import type { TawlaState, TawlaStep } from './state';

/** A whole turn, with the position that it leads to. */
export type TawlaTurn = { steps: TawlaStep[]; board: TawlaPosition; ends?: 'win' };

/**
 * Returns the allowed turns, but only one of those that reach the same position with the same dice.
 * When the roll allows no step, returns a single turn without steps.
 */
export function tawlaTurns(state: TawlaState): TawlaTurn[] {
  if (state.phase !== 'move') return [];
  const seen = new Set<string>();
  const found: { turn: TawlaTurn; dice: number }[] = [];

  const walk = (position: TawlaSearchPosition, steps: TawlaStep[]) => {
    const next = singleSteps(position);
    if (next.length === 0) {
      found.push({ turn: { steps, board: boardOf(position) }, dice: steps.length });
    }
    for (const step of next) {
      const after = applyRaw(position, step);
      const key = keyOf(after);
      if (seen.has(key)) continue;
      seen.add(key);
      const longer = [...steps, step];
      if (endsGame(after, step)) {
        const turn = { steps: longer, board: boardOf(after), ends: 'win' } as const;
        found.push({ turn, dice: longer.length + after.remaining.length });
      } else {
        walk(after, longer);
      }
    }
  };
  walk(state, []);

  const most = Math.max(...found.map(({ dice }) => dice));
  const turns = found.flatMap(({ turn, dice }) => (dice === most ? [turn] : []));
  return most === 1 ? largerDieOnly(turns, state.remaining, ({ steps }) => steps[0]?.die) : turns;
}

const boardOf = ({ points, bar, off }: TawlaPosition): TawlaPosition => ({ points, bar, off });
