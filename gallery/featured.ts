import type { TableThemeId } from '@/contracts/table/themes';
import type { Rarity, TableTheme } from '@/table/themes/theme';
import { DEFAULT_THEME, TABLE_THEMES, THEME_IDS } from '@/table/themes/themes';

const RANK: Record<Rarity, number> = { basic: 0, rare: 1, epic: 2, legend: 3 };

const DAY = 86_400_000;
const NEW_FOR_DAYS = 45;

type Shown = Pick<TableTheme, 'rarity' | 'released'>;

/**
 * Returns the rarest set, and the newest of equally rare ones. The classic set is never featured as
 * long as there are others.
 */
export function featuredTheme(
  ids: readonly TableThemeId[] = THEME_IDS,
  themes: Readonly<Record<TableThemeId, Shown>> = TABLE_THEMES,
): TableThemeId {
  const outshines = (one: Shown, other: Shown) =>
    RANK[one.rarity] === RANK[other.rarity]
      ? one.released >= other.released
      : RANK[one.rarity] > RANK[other.rarity];
  const rest = ids.filter((id) => id !== DEFAULT_THEME);
  return rest.length === 0
    ? DEFAULT_THEME
    : rest.reduce((best, id) => (outshines(themes[id], themes[best]) ? id : best));
}

export function isNewTheme({ released }: Pick<TableTheme, 'released'>, now = Date.now()): boolean {
  const days = (now - Date.parse(`${released}T00:00:00Z`)) / DAY;
  return days >= 0 && days <= NEW_FOR_DAYS;
}

/**
 * Moves `first` to the front; the other sets stay in the order of `ids`. `reversed` then reverses
 * the whole list, for a row that begins at the left in every language. No screen uses that.
 */
export function galleryOrder(
  first: TableThemeId,
  reversed: boolean,
  ids: readonly TableThemeId[] = THEME_IDS,
): TableThemeId[] {
  const order = ids.includes(first) ? [first, ...ids.filter((id) => id !== first)] : [...ids];
  return reversed ? order.reverse() : order;
}
