/*
 * Holds the score book in each locale against the English one, and tests how `fill` puts values
 * into a text. Nested tables are flattened into pairs of key and text, so that two languages can
 * be compared position by position.
 */
import { LOCALES } from '@/contracts/locales';

import { fill } from './fill';
import { scoreCopy } from './score-copy';

/** Every text of a table under its full key. */
function textsOf(table: object, path = ''): [string, string][] {
  // A text `b` inside `a` gets the key "a/b".
  return Object.entries(table).flatMap(([key, value]): [string, string][] =>
    typeof value === 'string' ? [[path + key, value]] : textsOf(value, `${path}${key}/`),
  );
}
const english = textsOf(scoreCopy.en);

/** What must be the same in every language: places for values, and the numbers of the rules. */
const places = (text: string) => text.match(/\{\w+\}/g);
/**
 * A sign belongs to its number, so "×2" and "2" differ. Order counts as well. Texts without a
 * number all give null and so agree.
 */
const numbers = (text: string) => text.match(/[−×]?\d+/g);

test.each(LOCALES)(
  'the score book has the same texts, values and numbers in "%s" as in English',
  (locale) => {
    const texts = textsOf(scoreCopy[locale]);
    // This has to come first: the loop below finds the English text by its index alone.
    expect(texts.map(([key]) => key)).toEqual(english.map(([key]) => key));

    texts.forEach(([key, text], index) => {
      const original = english[index]![1];
      // The key is the same on both sides; it is there so that a failure shows which text differs.
      expect([key, places(text), numbers(text)]).toEqual([
        key,
        places(original),
        numbers(original),
      ]);
      // Proper places become "x" first, so any brace still left is a broken place. Negative
      // numbers need "−", not a hyphen.
      expect(text.replace(/\{\w+\}/g, 'x')).not.toMatch(/[{}٠-٩۰-۹]|^\s|\s$|\s\s|-\d/);
      if (locale === 'fr') expect(text).not.toMatch(/[^ ][?!:;]/);
      if (locale === 'ar') expect(text).not.toMatch(/[,?]/);
    });
  },
);

test('only keys with a value are filled in, and braces inside a value stay as they are', () => {
  const n = (value: string | number) => `\u2068${value}\u2069`;
  // Values are not searched again, inherited names such as `toString` do not count as values, and
  // an empty value is still filled in.
  const cases: [string, Record<string, string | number>, string][] = [
    ['{a} v {b}', { a: '{b}', b: 'Omar' }, `${n('{b}')} v ${n('Omar')}`],
    ['{n} of {total}', { n: -5 }, `${n(-5)} of {total}`],
    ['{{n}}', { n: 1 }, `{${n(1)}}`],
    ['{} {a b} { a } {a-b}', { 'a b': 1, a: 2, 'a-b': 3 }, '{} {a b} { a } {a-b}'],
    ['{toString} {name}', { name: '' }, `{toString} ${n('')}`],
  ];
  for (const [template, values, text] of cases) expect(fill(template, values)).toBe(text);
});
