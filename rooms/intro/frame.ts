import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';

import { bottomSeat } from './caption-of';
import type { IntroClock } from './clock';
import { introStarts, type IntroStarts, type IntroStep, type IntroStepKind } from './timeline';

/** What the intro of a trix or tarneeb table is drawn from. */
export type IntroFrame = {
  clock: IntroClock;
  starts: IntroStarts;
  lengthOf: (kind: IntroStepKind) => number;
  /** When the 7 of hearts turns up; null in a game that does not look for it. */
  found: number | null;
  me: number;
  partners: boolean;
  /** The seat of the first king in trix, or of the dealer in tarneeb. */
  owner: number;
  lang: Locale;
  reduced: boolean;
};

/** Returns how long the search goes on before the 7 of hearts turns up, in milliseconds. */
const sevenFound = (steps: readonly IntroStep[]): number =>
  Math.round(0.42 * (steps.find(({ kind }) => kind === 'seven')?.ms ?? 0));

/**
 * How long after the 7 of hearts has turned up the crown rises, and how long it flies to the king,
 * in milliseconds.
 */
export const CROWN_RISES = 450;
export const CROWN_FLIES = 520;

/**
 * Returns the times at which the table must be rendered again, because something changes that is
 * not animated.
 */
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
    me: bottomSeat(room),
    partners: room.trix?.partners ?? true,
    owner: room.trix?.king ?? room.tarneeb?.dealer ?? 0,
  };
}
