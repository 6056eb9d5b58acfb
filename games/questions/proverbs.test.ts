import { type Locale, LOCALES } from '@/contracts/locales';
import { chainWord } from '@/games/chain/rules';

import { proverbs } from './proverbs';

const lengthOf = (answer: string) => Array.from(chainWord(answer)).length;

/**
 * The number of proverbs, of those with a short answer, and of those with the gap at the end. It must
 * not grow: one more proverb here would shift all those of `service/proverbs`, whose indexes phones
 * and running games have stored. New ones belong at the end of the lists there.
 */
const counts: Record<Locale, [number, number, number]> = {
  ar: [20, 19, 18],
  en: [15, 15, 15],
  nl: [15, 12, 15],
  de: [15, 14, 15],
  fr: [15, 13, 15],
};

test.each(LOCALES)('every proverb in %s can be asked, and guessed letter by letter', (lang) => {
  const list = proverbs[lang];
  const short = list.filter(({ answer }) => lengthOf(answer) <= 6);
  const atEnd = list.filter(({ prompt }) => prompt.endsWith('____'));
  expect([list.length, short.length, atEnd.length]).toEqual(counts[lang]);
  expect(short.filter(({ answer }) => !/^\p{L}+$/u.test(chainWord(answer)))).toEqual([]);

  const unfit = list.filter(
    ({ prompt, answer, choices }) =>
      prompt.split('____').length !== 2 ||
      answer.length < 2 ||
      answer.length > 11 ||
      choices.length !== 4 ||
      new Set(choices.map(chainWord)).size !== 4 ||
      !choices.includes(answer),
  );
  expect(unfit).toEqual([]);
  for (const texts of [list.map(({ prompt }) => prompt), list.map(({ answer }) => answer)]) {
    expect(new Set(texts).size).toBe(list.length);
  }
});
