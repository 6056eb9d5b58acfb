/*
 * Checks how the starting language is found and how `LanguageKeeper` loads and saves it, using a
 * store in memory that can be made to fail.
 */
import { readFileSync } from 'node:fs';

import { LOCALES } from '@/contracts/locales';
import { MemoryStore } from '@/platform/memory-store';

import { LanguageKeeper } from './language-keeper';
import { startLocale } from './locale-rules';

// A stored value counts only if it matches exactly: "EN" is passed over and the device's "fr"
// wins. Device tags are treated more loosely, so " DE_at " gives "de" after the unsupported
// Chinese tag is skipped. With no match at all, the result is "ar".
test.each<[unknown, string[] | undefined, string]>([
  ['nl', ['de-DE'], 'nl'],
  [null, ['fr-CA', 'en-US'], 'fr'],
  [null, ['zh-Hans-CN', ' DE_at '], 'de'],
  ['EN', ['fr'], 'fr'],
  ['', [], 'ar'],
  ['en-GB', undefined, 'ar'],
])('stored %p on a device that prefers %p starts in %s', (stored, tags, expected) => {
  expect(startLocale(stored, tags)).toBe(expected);
});

test.each(['de-CH,en', 'zh-Hans-CN,FR,ar', 'arz-EG,den,nl-BE', 'sv,pt-BR', '', ...LOCALES])(
  'the page has the app’s language before the app is loaded, in a browser that prefers "%s"',
  (list) => {
    const languages = list.split(',');
    // Runs the page's own inline script, so that its copy of the rule can't drift away from
    // `startLocale`.
    const page = readFileSync('public/index.html', 'utf8');
    const [, lang] = /<html lang="(\w+)"/.exec(page)!;
    const [, script] = /<script>([^]*?)<\/script>/.exec(page)!;
    const documentElement = { lang };
    // The parameters hide the globals of the same names, so the script sees only these objects.
    new Function('navigator', 'document', script)({ languages }, { documentElement });
    expect(documentElement.lang).toBe(startLocale(null, languages));
  },
);

/**
 * Also returns the store, so that a test can break it or look inside.
 */
function keeper(store = new MemoryStore()) {
  return {
    store,
    language: new LanguageKeeper(
      async () => store,
      () => ['fr-FR'],
    ),
  };
}

test('saves run one after another; the last one holds, on screen and in the store', async () => {
  const { store, language } = keeper();
  await language.load();
  // Neither save is awaited here, so the second is requested while the first is still pending.
  const saves = [language.setLanguage('en'), language.setLanguage('de')];
  expect(language.snapshot()).toMatchObject({ lang: 'fr', busy: true });

  expect(await saves[0]).toBe(true);
  expect(language.snapshot()).toMatchObject({ lang: 'en', busy: true });
  expect(await saves[1]).toBe(true);
  expect(language.snapshot()).toMatchObject({ lang: 'de', busy: false, failed: false });
  expect([...store.entries.values()]).toEqual(['de']);
});

test('an unreadable store starts in the device’s language and says so until a save succeeds', async () => {
  const { store, language } = keeper();
  store.failure = new Error('locked');
  await language.load();
  expect(language.snapshot()).toMatchObject({ lang: 'fr', ready: true, failed: true });

  expect(await language.setLanguage('en')).toBe(false);
  expect(language.snapshot()).toMatchObject({ lang: 'fr', busy: false, failed: true });

  store.failure = null;
  // The store works again by now, so this failure comes from the unknown language, and nothing is
  // written.
  expect(await language.setLanguage('xx')).toBe(false);
  expect(store.entries.size).toBe(0);
  expect(await language.setLanguage('en')).toBe(true);
  expect(language.snapshot()).toMatchObject({ lang: 'en', failed: false });
});
