/*
 * Checks how the store picks its featured set, how long a set counts as new and in which order the
 * gallery lists the sets. Most cases pass their own ids, themes or time, so they do not depend on
 * today's date.
 */
import { TABLE_THEMES, THEME_IDS } from '@/table/themes/themes';

import { featuredTheme, galleryOrder, isNewTheme } from './featured';

test('the rarest set is featured; of equally rare ones the newest, then the last in the list', () => {
  expect(featuredTheme()).toBe('silver');
  expect(featuredTheme(['silver', 'emerald', 'roof'])).toBe('emerald');
  expect(featuredTheme(['emerald', 'gold'])).toBe('emerald');
  expect(featuredTheme(['neon', 'beirut'])).toBe('neon');
  // Classic is made the rarest and newest here and still loses, because it is filtered out before
  // the ranks are compared.
  const rarest = {
    ...TABLE_THEMES,
    classic: { rarity: 'legend', released: '2030-01-01' },
  } as const;
  expect(featuredTheme(['classic', 'seaside'], rarest)).toBe('seaside');
  expect([featuredTheme(['classic']), featuredTheme([])]).toEqual(['classic', 'classic']);
});

// The 45 days include both ends: 8 October plus 45 days is 22 November at midnight UTC, and one
// millisecond later is too late. `soon` parses to NaN, which fails both comparisons.
test.each([
  ['2026-10-08', '2026-10-07T23:59:59.999Z', false],
  ['2026-10-08', '2026-10-08T00:00:00.000Z', true],
  ['2026-10-08', '2026-11-22T00:00:00.000Z', true],
  ['2026-10-08', '2026-11-22T00:00:00.001Z', false],
  ['soon', '2026-10-08T00:00:00.000Z', false],
])('whether a set released on %s counts as new at %s: %s', (released, now, fresh) => {
  expect(isNewTheme({ released }, Date.parse(now))).toBe(fresh);
});

test('the gallery begins, or in Arabic ends, with the given set, and leaves the list unchanged', () => {
  const ids = ['classic', 'roof', 'camp'] as const;
  expect(galleryOrder('camp', false, ids)).toEqual(['camp', 'classic', 'roof']);
  expect(galleryOrder('camp', true, ids)).toEqual(['roof', 'classic', 'camp']);
  // `neon` is not in the list, so nothing is moved to the front and the list is just reversed.
  expect(galleryOrder('neon', true, ids)).toEqual(['camp', 'roof', 'classic']);
  expect(ids).toEqual(['classic', 'roof', 'camp']);
  expect(galleryOrder('silver', false)).toHaveLength(THEME_IDS.length);
});
