/*
 * Checks the texts of the score sheet and the tarneeb table in every locale against the English
 * ones and against punctuation rules, then two wordings that other code or the reader depends on.
 */
import { LOCALES } from '@/contracts/locales';
import { tarneebCopy } from '@/words/tarneeb';

import { recordCopy } from './copy';

/**
 * Sorted, because a translation may put its placeholders in another order.
 */
const places = (text: string) => (text.match(/\{\w+\}/g) ?? []).sort();

describe.each([
  ['score sheet', recordCopy],
  ['tarneeb table', tarneebCopy],
])('the words of the %s', (_, copy) => {
  test.each(LOCALES)('are complete and have the right punctuation in "%s"', (lang) => {
    // The entries are compared as lists, so the keys must also follow the English order.
    const english = Object.entries<string>(copy.en);
    const texts = Object.entries<string>(copy[lang]);
    expect(texts.map(([key, text]) => [key, places(text)])).toEqual(
      english.map(([key, text]) => [key, places(text)]),
    );
    for (const [, text] of texts) {
      expect(text).toMatch(/^\S(.*\S)?$/);
      if (lang === 'ar') expect(text).not.toMatch(/[,?;٠-٩]/);
      // A non-breaking space before the sign passes too, as `\S` excludes it.
      if (lang === 'fr') expect(text).not.toMatch(/\S[?!:;]/);
    }
  });
});

// `FullScreenTable` cuts this part off, to show the bid alone in the bar.
test.each(LOCALES)('the tricks of a bid stand at its end in "%s"', (lang) => {
  expect(tarneebCopy[lang].bidPart).toMatch(/\S \(\{tricks\}\)$/);
});

test('German never calls the opponents "sie", which would also mean the reader', () => {
  const told = Object.entries<string>(recordCopy.de).filter(([key]) => /Them$|^sweptUs$/.test(key));
  expect(told.filter(([, text]) => /\bsie\b/i.test(text))).toEqual([]);
});
