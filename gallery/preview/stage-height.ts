import { previewLayout } from '@/packages/ui/layout';

/** How much of a window the tables take; beside the details, all of its height. */
export function previewStageHeight(width: number, height: number): number {
  return previewLayout(width, height).columns
    ? Math.max(360, height - 24)
    : Math.round(Math.min(640, Math.max(300, 0.56 * height)));
}
