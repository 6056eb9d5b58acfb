/*
 * Checks that a translation neither loses nor adds a text or a placeholder compared with English.
 */
import { LOCALES } from '@/contracts/locales';

import { colorCardsCopy } from './copy';

/**
 * Maps each text to its sorted, distinct placeholders, so word order and repeats do not matter.
 * Nested texts get dotted keys such as `a.b`.
 */
function places(words: object): Record<string, string[]> {
  const entries = Object.entries(words).flatMap(([key, word]) =>
    typeof word === 'string'
      ? [[key, [...new Set(word.match(/\{\w+\}/g))].sort()] as const]
      : Object.entries(places(word)).map(([inner, found]) => [`${key}.${inner}`, found] as const),
  );
  return Object.fromEntries(entries);
}

test.each(LOCALES)('the texts in "%s" have the same placeholders as the English ones', (lang) => {
  expect(places(colorCardsCopy[lang])).toEqual(places(colorCardsCopy.en));
});
