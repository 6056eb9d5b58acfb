import { clamp, usableWidth } from '@/packages/ui/layout';

const GALLERY_GAP = 10;

/**
 * Returns the sizes for one large page in the middle, with a strip of its neighbours on either
 * side.
 */
export function galleryLayout(width: number) {
  const w = usableWidth(width, 360);
  const page = Math.round(clamp(w - 56, 220, 560));
  return {
    page,
    height: Math.round(clamp(page * 1.32, 340, 520)),
    gap: GALLERY_GAP,
    inset: Math.max(0, Math.round((w - page) / 2)),
    interval: page + GALLERY_GAP,
  };
}

export function shelfColumns(width: number, shelf: 'backs' | 'frames'): number {
  const w = usableWidth(width);
  if (shelf === 'backs') return w < 300 ? 3 : w < 520 ? 4 : w < 880 ? 6 : 8;
  return w < 520 ? 3 : w < 880 ? 4 : 6;
}

export function indexColumns(width: number): number {
  const w = usableWidth(width);
  return w < 300 ? 1 : w < 520 ? 2 : w < 880 ? 3 : 4;
}
