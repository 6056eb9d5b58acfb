/*
 * Checks the proverbs of each language for number, form, repeats and overlap with those in the
 * app.
 */
import { LOCALES } from '@/contracts/locales';
import { proverbs } from '@/games/questions/proverbs';

import { PROVERBS } from './proverbs';

test.each(LOCALES)(
  'the proverbs of challenges in %s are well-formed, and are not those in the app',
  (locale) => {
    const bank = PROVERBS[locale];
    expect(bank.length).toBeGreaterThanOrEqual(60);
    const prompts = bank.map(([prompt]) => prompt);
    expect(new Set(prompts).size).toBe(prompts.length);
    // One gap splits a prompt into exactly two parts. The right answer comes first among the
    // options, and four of them must differ.
    const unfit = bank.filter(
      ([prompt, ...options]) => prompt.split('____').length !== 2 || new Set(options).size !== 4,
    );
    expect(unfit).toEqual([]);

    // Filling the gap first finds a shared proverb even if the two banks leave out different
    // words.
    const whole = (prompt: string, right: string) =>
      prompt.replace('____', right).replace(/[^\p{L} ]/gu, '');
    const shipped = new Set(proverbs[locale].map(({ prompt, answer }) => whole(prompt, answer)));
    expect(bank.filter(([prompt, right]) => shipped.has(whole(prompt, right)))).toEqual([]);
  },
);
