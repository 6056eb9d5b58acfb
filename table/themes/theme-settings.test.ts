/*
 * Checks how the user's theme and large print are read, changed and stored. The parsers are tested
 * on raw text, and `ThemeSettings` on stores that are filled, slow or failing. Because `choose`
 * and `setWide` return before anything is written, the tests wait for `saved()` before they look
 * at the outcome.
 */
import { MemoryStore } from '@/platform/memory-store';

import { parseThemeChoice, parseWideFace, ThemeSettings } from './theme-settings';

// The version must be the number 1, ids are case-sensitive and extra fields are ignored. The last
// text makes `JSON.parse` throw, which also ends in the default.
test.each([
  [null, 'classic'],
  ['{"version":1,"theme":"roof"}', 'roof'],
  ['{"version":1,"theme":"gold","extra":1}', 'gold'],
  ['{"version":2,"theme":"roof"}', 'classic'],
  ['{"version":"1","theme":"roof"}', 'classic'],
  ['{"version":1,"theme":"Roof"}', 'classic'],
  ['[1]', 'classic'],
  ['null', 'classic'],
  ['{"version', 'classic'],
])('the stored theme %s is read as %s', (text, id) => {
  expect(parseThemeChoice(text)).toBe(id);
});

test('only a valid record turns large print on', () => {
  expect(parseWideFace('{"version":1,"wide":true}')).toBe(true);
  for (const text of [null, '{"version":1,"wide":"true"}', '{"version":1}', '{"wide":true}']) {
    expect(parseWideFace(text)).toBe(false);
  }
});

test('a theme that is chosen while the stored one is still loading is kept', async () => {
  const store = new MemoryStore(
    new Map([
      ['table-theme.v1', '{"version":1,"theme":"roof"}'],
      ['wide-face.v1', '{"version":1,"wide":true}'],
    ]),
  );
  const settings = new ThemeSettings(store);
  const loaded = settings.load();
  // Chosen before the reads finish. `load` applies the user's own choices over the stored ones, so
  // "neon" stays while large print still comes from the store.
  settings.choose('neon');
  await loaded;
  expect(settings.snapshot()).toEqual({ chosen: 'neon', wide: true });
  await settings.saved();
  expect(store.entries.get('table-theme.v1')).toBe('{"version":1,"theme":"neon"}');
});

test('the theme that was chosen last is stored last, even on a slow device', async () => {
  const waiting: (() => void)[] = [];
  const written: string[] = [];
  const settings = new ThemeSettings({
    get: async () => null,
    set: async (_, text) => {
      await new Promise<void>((resolve) => waiting.push(resolve));
      written.push(text);
    },
  });
  settings.choose('roof');
  settings.choose('gold');
  // The cast gets an unknown id past the compiler; `choose` ignores it, so no third write follows.
  settings.choose('nothing' as never);
  for (const round of [1, 2]) {
    // Lets pending promises run. In round 1 only one write may be waiting, although two themes
    // were chosen: the second starts after the first is released.
    await new Promise(setImmediate);
    expect(waiting).toHaveLength(round);
    waiting[round - 1]();
  }
  await settings.saved();
  expect(written).toEqual(['{"version":1,"theme":"roof"}', '{"version":1,"theme":"gold"}']);
});

test('a choice still applies when the device cannot store it', async () => {
  const store = new MemoryStore();
  store.failure = new Error('full');
  const settings = new ThemeSettings(store);
  await settings.load();
  settings.setWide(true);
  await settings.saved();
  expect(settings.snapshot()).toEqual({ chosen: 'classic', wide: true });
});
