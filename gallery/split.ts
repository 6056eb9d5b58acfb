/*
 * A split says how much of the stage, counted from its left edge, still shows the classic table.
 * The surface that the finger drags stands at offset 0 when that is all of it.
 */

const HALF = 0.5;

export const clampSplit = (value: number): number =>
  Number.isFinite(value) ? Math.max(0, Math.min(1, value)) : HALF;

export const splitFromOffset = (offset: number, width: number): number =>
  width > 0 ? clampSplit(1 - offset / width) : HALF;

export const offsetForSplit = (split: number, width: number): number =>
  width > 0 ? Math.round((1 - clampSplit(split)) * width) : 0;

/** Where a tap leads: to the other end. */
export const toggleSplit = (split: number): 0 | 1 => (clampSplit(split) < HALF ? 1 : 0);

/** A tenth more of the previewed set, or less. */
export const stepSplit = (split: number, increment: boolean): number =>
  clampSplit(Math.round((split + (increment ? -0.1 : 0.1)) * 10) / 10);

export const shownPercent = (split: number): number => Math.round((1 - clampSplit(split)) * 100);
