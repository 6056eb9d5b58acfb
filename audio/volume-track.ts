import { clamp } from '@/packages/ui/layout';

export const THUMB = 24;

/**
 * Returns the volume for a finger at `x`, measured from the left edge of the track. The thumb
 * cannot leave the track.
 */
export function volumeAtPosition(x: number, width: number, rtl: boolean): number {
  if (!Number.isFinite(x) || !Number.isFinite(width) || width <= THUMB) return 0;
  const value = clamp((x - THUMB / 2) / (width - THUMB), 0, 1);
  return rtl ? 1 - value : value;
}

export function volumeWithDrag(start: number, dx: number, width: number, rtl: boolean): number {
  if (!Number.isFinite(dx) || !Number.isFinite(width) || width <= THUMB) return start;
  return clamp(start + (rtl ? -dx : dx) / (width - THUMB), 0, 1);
}

/** Returns the volume after a press of a button, which is always a multiple of five percent. */
export function volumeStep(value: number, direction: 1 | -1): number {
  return clamp(Math.round((value + direction * 0.05) * 20) / 20, 0, 1);
}
