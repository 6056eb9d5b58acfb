/** The themes that a card table can have. Each gives the table a look of its own. */
export const TABLE_THEME_IDS = [
  'classic',
  'roof',
  'camp',
  'derby',
  'neon',
  'deep',
  'inferno',
  'gold',
  'beirut',
  'seaside',
  'winter',
  'salon',
  'library',
  'space',
  'retro',
  'candy',
  'jungle',
  'train',
  'sunset',
  'ice',
  'steam',
  'carnival',
  'emerald',
  'silver',
] as const;
export type TableThemeId = (typeof TABLE_THEME_IDS)[number];

export function isTableThemeId(value: unknown): value is TableThemeId {
  return (TABLE_THEME_IDS as readonly unknown[]).includes(value);
}
