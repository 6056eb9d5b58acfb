import type { TableThemeId } from '@/contracts/table/themes';
import { THEME_IDS } from '@/table/themes/themes';

/** The height of a tile, the gap between tiles, and the height of a row with the gap below it. */
export const PICKER_TILE = 70;
export const PICKER_GAP = 8;
export const PICKER_ROW = PICKER_TILE + PICKER_GAP;

export const pickerColumns = (width: number): 1 | 2 | 3 =>
  width >= 440 ? 3 : width >= 240 ? 2 : 1;

/** Splits the themes into rows; the last one may be shorter. */
export function pickerRows(
  columns: number,
  ids: readonly TableThemeId[] = THEME_IDS,
): TableThemeId[][] {
  const perRow = Math.max(1, Math.floor(columns));
  return Array.from({ length: Math.ceil(ids.length / perRow) }, (_, row) =>
    ids.slice(row * perRow, (row + 1) * perRow),
  );
}

/** Tells a list where each row is, so that it need not measure them. */
export const pickerLayout = (index: number) => ({
  length: PICKER_ROW,
  offset: PICKER_ROW * index,
  index,
});

/**
 * Replaces "{key}" by its value. Unlike `fill` of `packages/ui`, it adds no direction marks: a
 * theme's name is in the same language as the text around it.
 */
export const pickerLine = (text: string, values: Record<string, string>): string =>
  Object.entries(values).reduce((line, [key, value]) => line.split(`{${key}}`).join(value), text);
