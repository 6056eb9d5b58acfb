/*
 * Guards the content of the question packs: how many questions each level has, how packs are
 * found, and the form of each text in every language. The questions of all packs are joined in the
 * order of `PACKS`, so the tests also notice some changes of position.
 */
import { LOCALES, type Locale } from '@/contracts/locales';

import { defaultPack, packById, PACKS } from './packs';

const questions = PACKS.flatMap((pack) => pack.questions);

test('each pack has the expected number of questions at every level', () => {
  const levels = PACKS.map(({ id, questions: own }) => [
    id,
    ...[1, 2, 3].map((level) => own.filter((question) => question.level === level).length),
  ]);
  expect(levels).toEqual([
    ['who-among-us', 35, 27, 20],
    ['away', 20, 20, 20],
    ['secondgen', 18, 18, 14],
    ['mixed', 16, 17, 12],
    ['ramadan', 15, 15, 12],
    ['wedding', 15, 15, 12],
  ]);
  // The first pack has 35 and 27 questions in levels 1 and 2, so index 62 is its first of level 3,
  // and ids count from 1. The lookup by id is exact: capitals or the id of a question find
  // nothing.
  expect(questions[62]).toMatchObject({ id: 'wau-063', level: 3 });
  expect(defaultPack()).toBe(PACKS[0]);
  for (const id of ['', 'WHO-AMONG-US', 'wau-001']) expect(packById(id)).toBeNull();
});

/** The length of the shortest and of the longest text, and the form that all texts have. */
const forms: Record<Locale, [number, number, RegExp]> = {
  ar: [22, 65, /^مين فينا \S.*[^ ]؟$/],
  en: [20, 83, /^Who(se)? .*\?$/],
  nl: [25, 102, /\?$/],
  de: [27, 96, /\?“?$/],
  fr: [27, 89, / \?( »)?$/],
};

// Failing texts are collected and compared with an empty list, so that a failure prints them.
// Besides length and form, the check refuses braces, line breaks, double spaces and spaces at
// either end. A text counts as repeated when `indexOf` finds it at an earlier place, even in
// another pack.
test.each(LOCALES)('no question in %s appears twice, and each fits its card', (locale) => {
  const texts = questions.map(({ text }) => text[locale]);
  const [shortest, longest, form] = forms[locale];
  const unfit = texts.filter(
    (text) =>
      text.length < shortest ||
      text.length > longest ||
      !form.test(text) ||
      /[{}\n]|^\s|\s$|  /.test(text),
  );
  expect(unfit).toEqual([]);
  expect(texts.filter((text, place) => texts.indexOf(text) !== place)).toEqual([]);
});
