/*
 * A split is the share of the stage, from its left edge, that still shows the classic table. The
 * scroll view that the finger drags is at offset 0 while the classic table fills the whole stage.
 */

const HALF = 0.5;

export const clampSplit = (value: number): number =>
  Number.isFinite(value) ? Math.max(0, Math.min(1, value)) : HALF;

export const splitFromOffset = (offset: number, width: number): number =>
  width > 0 ? clampSplit(1 - offset / width) : HALF;

export const offsetForSplit = (split: number, width: number): number =>
  width > 0 ? Math.round((1 - clampSplit(split)) * width) : 0;

/**
 * Returns where a tap moves the divider: to the end that is farther away, or from the middle to the
 * left end, so that only the previewed set is shown.
 */
export const toggleSplit = (split: number): 0 | 1 => (clampSplit(split) < HALF ? 1 : 0);

/**
 * Returns the split after a small step that shows more of the previewed set (`increment`) or less
 * of it. At either end, it stays as it is.
 */
export const stepSplit = (split: number, increment: boolean): number =>
  clampSplit(Math.round((split + (increment ? -0.1 : 0.1)) * 10) / 10);

export const shownPercent = (split: number): number => Math.round((1 - clampSplit(split)) * 100);
