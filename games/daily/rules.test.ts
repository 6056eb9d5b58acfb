/*
 * Checks the pure rules of the daily puzzle: marking, choosing the proverb of a day, accepting
 * guesses, restoring them and writing the shared text. Most cases use the made-up answer "apple";
 * the tests of the proverb list use the real one.
 */
import { LOCALES } from '@/contracts/locales';
import { proverbs } from '@/games/questions/proverbs';

import {
  addDailyGuess,
  dailyDone,
  dailyPuzzle,
  dailyShareText,
  dayKey,
  lettersOf,
  markGuess,
  restoreDaily,
} from './rules';

const day = '2026-03-07';
const empty = { day, guesses: [] };

// In "ppppp" the second and third "p" are correct and use up both of the answer's, so the others
// are absent and not present.
test.each([
  ['paper', 'apple', 'PPCPA'],
  ['ppppp', 'apple', 'ACCAA'],
  ['APPLE', 'apple', 'CCCCC'],
  ['أكَـلى', 'اكلي', 'CCCC'],
])('the guess "%s" for the answer "%s" is marked %s', (guess, answer, marks) => {
  const initials = markGuess(guess, answer).map((mark) => mark[0].toUpperCase());
  expect(initials.join('')).toBe(marks);
  // A single guess ends the game only if it has no present or absent letter.
  expect(dailyDone(addDailyGuess(empty, guess, answer), answer)).toBe(!/[PA]/.test(marks));
});

test('a guess with another length than the answer cannot be marked', () => {
  expect(() => markGuess('pear', 'apple')).toThrow('length');
});

// The last day of 1969 is day -1. The remainder keeps its sign in JavaScript, and `at(-1)` takes
// the last proverb.
test('each day has the next proverb of the list, also before 1970', () => {
  const short = proverbs.en.filter(({ answer }) => lettersOf(answer).length <= 6);
  expect(dailyPuzzle('en', '1970-01-01')).toBe(short[0]);
  expect(dailyPuzzle('en', '1970-01-02')).toBe(short[1]);
  expect(dailyPuzzle('en', '1969-12-31')).toBe(short.at(-1));
  expect(() => dailyPuzzle('en', '2026-13-01')).toThrow('invalid-day');
  // Months count from 0 in this constructor, so 2 is March. One minute before midnight, the local
  // date must still be used.
  expect(dayKey(new Date(2026, 2, 7, 23, 59))).toBe(day);
});

test.each(LOCALES)('every puzzle in %s can be won', (lang) => {
  for (const { answer } of proverbs[lang].filter((one) => lettersOf(one.answer).length <= 6)) {
    expect(dailyDone(addDailyGuess(empty, answer, answer), answer)).toBe(true);
  }
});

test('an invalid guess does not count, a repeated one does', () => {
  for (const guess of ['', 'pear', 'appl3', 'ap le', 'app-e']) {
    // `toBe` compares identity, because callers recognise a refused guess by getting the same
    // object back.
    expect(addDailyGuess(empty, guess, 'apple')).toBe(empty);
  }
  const twice = addDailyGuess(addDailyGuess(empty, 'paper', 'apple'), ' Paper ', 'apple');
  expect(twice.guesses).toEqual(['paper', 'paper']);
});

// One impossible guess discards the whole record: a fifth guess, a digit, a number, or a guess
// after the winning one.
test.each([
  [{ day, guesses: ['paper', 'apple'] }, 2],
  [{ day: '2026-03-06', guesses: ['paper'] }, 0],
  [{ day, guesses: Array(5).fill('paper') }, 0],
  [{ day, guesses: ['paper', 'pap3r'] }, 0],
  [{ day, guesses: ['paper', 7] }, 0],
  [{ day, guesses: ['apple', 'paper'] }, 0],
  [{ day, guesses: 'paper' }, 0],
  [null, 0],
])('from the stored record %j, %i guesses are restored', (stored, count) => {
  const record = restoreDaily(JSON.stringify(stored), day, 'apple');
  expect(record).toEqual({ day, guesses: count ? stored?.guesses : [] });
});

test('without a readable record, the day starts without guesses', () => {
  expect(restoreDaily(null, day, 'apple')).toEqual(empty);
  expect(restoreDaily('{"day":', day, 'apple')).toEqual(empty);
});

test('the shared text shows how the guesses were marked, but not the answer', () => {
  const won = { day, guesses: ['paper', 'apple'] };
  expect(dailyShareText('Daily proverb', won, 'apple')).toBe(
    'نوفرة · Daily proverb\n2026-03-07 · 2/4\n🟨🟨🟩🟨⬛\n🟩🟩🟩🟩🟩',
  );
  const lost = { day, guesses: Array(4).fill('paper') };
  expect(dailyShareText('Daily proverb', lost, 'apple').split('\n')[1]).toBe('2026-03-07 · X/4');
});
