/*
 * Checks the word lists of the timed games in every language: their size, duplicates, text lengths
 * and, through a few sample words, that positions agree between languages. The charades part pins
 * the exact ids of each language, so adding or moving a title means changing the table here.
 */
import { type Locale, LOCALES } from '@/contracts/locales';

import { charadesCategoriesFor, charadesCategoryName, charadesTitles } from './charades';
import { forbiddenWords } from './forbidden-words';
import { bans, yesnoQuestions } from './yesno-questions';

/**
 * Fits `every` as a callback. `indexOf` finds the first occurrence, so in a, b, a the last item
 * has place 2 but index 0, and fails.
 */
const isOnce = (text: string, place: number, list: readonly string[]) =>
  list.indexOf(text) === place;

/**
 * Languages that are not listed end a question with a plain "?".
 */
const endings: Partial<Record<Locale, string>> = { ar: '؟', fr: ' ?' };

test.each(LOCALES)('there are thirty valid cards and thirty valid questions in %s', (lang) => {
  const cards = forbiddenWords[lang];
  expect(cards).toHaveLength(30);
  expect(cards.map(([word]) => word).every(isOnce)).toBe(true);
  // Compares the words within one card, while the check before it compares the main words of all
  // cards.
  expect(cards.filter((card) => !card.every(isOnce))).toEqual([]);
  expect(cards.flat().filter((word) => word.length > 14)).toEqual([]);
  // A clue that contains the word itself is useless, because the word must not be said anyway.
  const idle = cards.filter(([word, ...clues]) =>
    clues.some((clue) => clue.toLowerCase().includes(word.toLowerCase())),
  );
  expect(idle).toEqual([]);

  const questions = yesnoQuestions[lang];
  expect(questions).toHaveLength(30);
  expect(questions.every(isOnce)).toBe(true);
  const unfit = questions.filter(
    (text) => text.length < 10 || text.length > 46 || !text.endsWith(endings[lang] ?? '?'),
  );
  expect(unfit).toEqual([]);
  expect(new Set(bans[lang]).size).toBe(6);
});

// Words that are alike in all languages show whether the lists are in the same order.
test.each<[string, RegExp]>([
  ['hotel', /^(فندق|h[oô]tel)$/i],
  ['pizza', /^(بيتزا|pizza)$/i],
  ['sofa', /^(كنباية|sofa|bank|canapé)$/i],
])('the card "%s" has the same position in every language', (_case, word) => {
  const places = LOCALES.map((lang) =>
    forbiddenWords[lang].findIndex(([first]) => word.test(first)),
  );
  expect(new Set(places).size).toBe(1);
  // A word missing everywhere gives -1 in each language, which the check above would accept as
  // equal. This one refuses it.
  expect(places[0]).toBeGreaterThan(0);
});

test.each<[string, RegExp]>([
  ['pineapple', /أناناس|pineapple|ananas/i],
  ['chocolate', /شوكولا|choco|schoko/i],
  ['music', /موسيقى|mus[iy]|muziek/i],
])('the question about %s has the same position in every language', (_case, word) => {
  const places = LOCALES.map((lang) => yesnoQuestions[lang].findIndex((text) => word.test(text)));
  expect(new Set(places).size).toBe(1);
  expect(places[0]).toBeGreaterThan(0);
});

/**
 * `from('hw', 3)` gives hw-1, hw-2 and hw-3.
 */
const from = (prefix: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${prefix}-${index + 1}`);
const known = [...from('hw', 8), ...from('nf', 8)];

// The ids stand in the order of `charadesCategories`, since the lists are compared item by item.
test.each<[Locale, string[]]>([
  ['ar', [...from('sd', 8), ...from('ef', 8), ...from('td', 8), ...known, ...from('sg', 7)]],
  ['en', ['ef-2', 'ef-3', 'td-3', 'td-4', ...known]],
  ['nl', known],
  ['de', known],
  ['fr', ['ef-3', ...known]],
])('charades has the titles that are known in %s, and they fit their card', (lang, ids) => {
  const titles = charadesTitles[lang];
  expect(titles.map(({ id }) => id)).toEqual(ids);
  expect(titles.map(({ title }) => title).every(isOnce)).toBe(true);
  const [longestTitle, longestHint] = lang === 'ar' ? [19, 53] : [27, 74];
  const unfit = titles.filter(
    ({ title, hint }) =>
      !title || !hint || title.length > longestTitle || hint.length > longestHint,
  );
  expect(unfit).toEqual([]);
  // A `Set` keeps the order of first appearance, so this compares the order of the categories as
  // well.
  expect(charadesCategoriesFor(lang)).toEqual([...new Set(titles.map(({ category }) => category))]);
});

test('a category of charades has a name even in a language without its titles', () => {
  expect(charadesCategoryName('de', 'turkish-dubbed')).toBe('Türkische Serien');
});
