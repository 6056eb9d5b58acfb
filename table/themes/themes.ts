/*
 * Builds the complete themes once, when the module loads, by adding an id and picture names to
 * each look. `tableTheme` then hands out these same shared objects, so they must not be changed.
 */
import { isTableThemeId, TABLE_THEME_IDS, type TableThemeId } from '@/contracts/table/themes';

import type { Rarity, TableTheme } from './theme';
import { themeLooks } from './theme-looks';

export const THEME_IDS = TABLE_THEME_IDS;
export const isThemeId = isTableThemeId;
export const DEFAULT_THEME: TableThemeId = 'classic';

export const TABLE_THEMES = Object.fromEntries(
  THEME_IDS.map((id): [TableThemeId, TableTheme] => {
    const set = themeLooks[id];
    return [id, { ...set, id, back: `back-${id}`, room: { ...set.room, image: `bg-${id}` } }];
  }),
) as Record<TableThemeId, TableTheme>;

export const RARITY_TINT: Record<Rarity, string> = {
  basic: '#9DE8D2',
  rare: '#5AA2FF',
  epic: '#C07BFF',
  legend: '#FFC940',
};

/** Returns the theme with this id, or the classic one if there is none. */
export function tableTheme(id: unknown): TableTheme {
  // The id is checked before the lookup, so inherited property names cannot match.
  return TABLE_THEMES[isThemeId(id) ? id : DEFAULT_THEME];
}
