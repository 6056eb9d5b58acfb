/*
 * Checks that each language has thirty different questions that fit their card, and that all lists
 * run in the same order, on which saved games depend.
 */
import { type Locale, LOCALES } from '@/contracts/locales';

import { writePrompts } from './prompts';

/**
 * Languages that are not listed end their questions with a plain `?`.
 */
const endings: Partial<Record<Locale, string>> = { ar: '؟', fr: ' ?' };

test.each(LOCALES)('thirty different questions in %s that fit their card', (lang) => {
  const list = writePrompts[lang];
  expect([list.length, new Set(list).size]).toEqual([30, 30]);
  const unfit = list.filter(
    (text) => text.length < 22 || text.length > 60 || !text.endsWith(endings[lang] ?? '?'),
  );
  expect(unfit).toEqual([]);
});

// Words that are alike in all languages show whether the lists are in the same order.
test.each([/مليون|mil[lj]/i, /مطعم|restaurant/i, /مسلسل|serie|série/i])(
  'a question has the same position in every language: %s',
  (word) => {
    const places = LOCALES.map((lang) => writePrompts[lang].findIndex((text) => word.test(text)));
    expect(new Set(places).size).toBe(1);
    // A word found in no list would give -1 everywhere and pass the check above.
    expect(places[0]).toBeGreaterThan(0);
  },
);
