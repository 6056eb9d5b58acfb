import type { RandomSource } from '@/random/random-source';

import {
  emptyPoint,
  opponent,
  relPoint,
  TAWLA_BAR,
  TAWLA_CHECKERS,
  type TawlaPair,
  type TawlaVariant,
} from './board';
import { singleSteps } from './legal-steps';
import { tawlaStep } from './match';
import { newTawla, type TawlaOptions, type TawlaState } from './state';

/** The number of checkers on each point; 25 is the bar. */
type Checkers = Record<number, number>;

type Standing = {
  variant?: TawlaVariant;
  turn?: number;
  own: Checkers;
  other?: Checkers;
  /** The points whose checkers trap one of the other seat. */
  traps?: number[];
};

/**
 * Returns a match in which the seat `turn` is to roll. All points are in the numbering of that seat.
 * Checkers that are not listed have been borne off.
 */
export function standing({
  variant = 'frangi',
  turn = 0,
  own,
  other = {},
  traps = [],
}: Standing): TawlaState {
  const pair = (mine: number, theirs: number): TawlaPair =>
    turn === 0 ? [mine, theirs] : [theirs, mine];
  const onBoard = { own: 0, other: 0 };
  const points = Array.from({ length: 26 }, (_, point) => {
    const relative = relPoint(turn, point);
    const side = own[relative] ? 'own' : 'other';
    const count = (side === 'own' ? own : other)[relative] ?? 0;
    if (count === 0 || relative === TAWLA_BAR) return emptyPoint;
    onBoard[side] += count;
    const owner = side === 'own' ? turn : opponent(turn);
    if (!traps.includes(relative)) return { owner, count, pinned: -1 };
    onBoard[side === 'own' ? 'other' : 'own'] += 1;
    return { owner, count, pinned: opponent(owner) };
  });
  const bar = pair(own[TAWLA_BAR] ?? 0, other[TAWLA_BAR] ?? 0);
  const off = pair(TAWLA_CHECKERS - onBoard.own, TAWLA_CHECKERS - onBoard.other);
  return {
    ...newTawla({ variant }),
    points,
    bar,
    off: [off[0] - bar[0], off[1] - bar[1]],
    turn,
    phase: 'roll',
  };
}

/** Yields every position of a match in which both seats try random steps. */
export function* randomMatch(options: TawlaOptions, random: RandomSource): Generator<TawlaState> {
  const die = () => 1 + Math.floor(random() * 6);
  let state = newTawla(options);
  yield state;
  while (state.matchWinner === -1) {
    const { phase } = state;
    if (phase === 'over') state = tawlaStep(state, { type: 'next-game' });
    else if (phase === 'move') {
      const steps = singleSteps(state);
      const step = steps[Math.floor(random() * steps.length)];
      state = tawlaStep(state, step ? { type: 'step', step } : { type: 'end' });
    } else state = tawlaStep(state, { type: phase, dice: [die(), die()] });
    yield state;
  }
}
