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
 * Returns the end to which a tap moves the divider: the farther one, or the left one if it is in
 * the middle.
 */
export const toggleSplit = (split: number): 0 | 1 => (clampSplit(split) < HALF ? 1 : 0);

/**
 * Returns the split that shows about a tenth more of the previewed set, or a tenth less if
 * `increment` is false.
 */
export const stepSplit = (split: number, increment: boolean): number =>
  clampSplit(Math.round((split + (increment ? -0.1 : 0.1)) * 10) / 10);

export const shownPercent = (split: number): number => Math.round((1 - clampSplit(split)) * 100);
