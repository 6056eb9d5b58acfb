import { previewLayout } from '@/packages/ui/layout';

/**
 * Returns the height of the previewed tables. If the description stands beside them, they take
 * nearly the whole height of the window, but at least 360 pixels.
 */
export function previewStageHeight(width: number, height: number): number {
  return previewLayout(width, height).columns
    ? Math.max(360, height - 24)
    : Math.round(Math.min(640, Math.max(300, 0.56 * height)));
}
