import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';

import { ownSeat } from './caption-of';
import type { IntroClock } from './clock';
import { introStarts, type IntroStarts, type IntroStep, type IntroStepKind } from './timeline';

/** All that the drawings of a running intro go by. */
export type IntroFrame = {
  clock: IntroClock;
  starts: IntroStarts;
  lengthOf: (kind: IntroStepKind) => number;
  /** When the 7 of hearts turns up; null in a game that does not look for it. */
  found: number | null;
  me: number;
  partners: boolean;
  /** The first king of trix, the dealer of tarneeb. */
  owner: number;
  lang: Locale;
  reduced: boolean;
};

/** How far into the search the 7 of hearts turns up. */
const sevenFound = (steps: readonly IntroStep[]): number =>
  Math.round(0.42 * (steps.find(({ kind }) => kind === 'seven')?.ms ?? 0));

/** The crown rises a moment after the 7 of hearts has turned up, and flies to the king. */
export const CROWN_RISES = 450;
export const CROWN_FLIES = 520;

/** The moments at which the table itself changes. */
export function fixedPoints(steps: readonly IntroStep[]): number[] {
  const { seven, ...others } = introStarts(steps);
  const starts = Object.values(others).filter((start) => start !== null);
  if (seven === null) return starts;
  const found = seven + sevenFound(steps);
  return [...starts, seven, found, found + CROWN_RISES + CROWN_FLIES];
}

type Playing = Pick<IntroFrame, 'clock' | 'lang' | 'reduced'> & { steps: readonly IntroStep[] };

export function introFrame(room: RoomView, { steps, ...playing }: Playing): IntroFrame {
  const starts = introStarts(steps);
  return {
    ...playing,
    starts,
    lengthOf: (kind) => steps.find((step) => step.kind === kind)?.ms ?? 0,
    found: starts.seven === null ? null : starts.seven + sevenFound(steps),
    me: ownSeat(room),
    partners: room.trix?.partners ?? true,
    owner: room.trix?.king ?? room.tarneeb?.dealer ?? 0,
  };
}
