import type { Locale } from '@/contracts/locales';
import { chainWord } from '@/games/chain/rules';
import type { Proverb } from '@/games/party/dealing';
import { proverbs } from '@/games/party/proverbs';

export const DAILY_GUESSES = 4;
const MAX_LETTERS = 6;
const DAY_MS = 86_400_000;

/** One day's guesses in one language, each in the form of `chainWord`. */
export type DailyRecord = { day: string; guesses: string[] };

/** "present" is a letter that stands elsewhere in the answer. */
export type LetterMark = 'correct' | 'present' | 'absent';

/** The letters of a word as people see them: some take two characters. */
export const lettersOf = (word: string) => Array.from(chainWord(word));

export function markGuess(guess: string, answer: string): LetterMark[] {
  const letters = lettersOf(guess);
  const wanted = lettersOf(answer);
  if (letters.length !== wanted.length) throw new Error('length');
  const left = wanted.filter((letter, place) => letter !== letters[place]);
  return letters.map((letter, place) => {
    if (letter === wanted[place]) return 'correct';
    const found = left.indexOf(letter);
    if (found === -1) return 'absent';
    // Each letter of the answer accounts for one of the guess.
    left.splice(found, 1);
    return 'present';
  });
}

/** The day on the player's own calendar. */
export function dayKey(date = new Date()): string {
  const parts = [date.getMonth() + 1, date.getDate()].map((part) => `${part}`.padStart(2, '0'));
  return [date.getFullYear(), ...parts].join('-');
}

/** The same proverb on every device that has this date and this language. */
export function dailyPuzzle(lang: Locale, day: string): Proverb {
  const number = Math.floor(Date.parse(`${day}T00:00:00Z`) / DAY_MS);
  if (Number.isNaN(number)) throw new Error('invalid-day');
  const short = proverbs[lang].filter(({ answer }) => lettersOf(answer).length <= MAX_LETTERS);
  return short.at(number % short.length)!;
}

export const isWon = ({ guesses }: DailyRecord, answer: string) =>
  guesses.includes(chainWord(answer));

export const dailyDone = (record: DailyRecord, answer: string) =>
  record.guesses.length >= DAILY_GUESSES || isWon(record, answer);

/** The record with one more guess, or the very same one when the guess does not fit. */
export function addDailyGuess(record: DailyRecord, guess: string, answer: string): DailyRecord {
  const word = chainWord(guess);
  const fits = /^\p{L}+$/u.test(word) && lettersOf(word).length === lettersOf(answer).length;
  return fits && !dailyDone(record, answer)
    ? { ...record, guesses: [...record.guesses, word] }
    : record;
}

/** The day's record as it was stored; anything that play could not have left counts as nothing. */
export function restoreDaily(text: string | null, day: string, answer: string): DailyRecord {
  const empty: DailyRecord = { day, guesses: [] };
  let record = empty;
  for (const guess of storedGuesses(text, day)) {
    const next = typeof guess === 'string' ? addDailyGuess(record, guess, answer) : record;
    if (next === record) return empty;
    record = next;
  }
  return record;
}

function storedGuesses(text: string | null, day: string): unknown[] {
  try {
    const stored = JSON.parse(text ?? '');
    return stored.day === day && Array.isArray(stored.guesses) ? stored.guesses : [];
  } catch {
    return [];
  }
}

const squares: Record<LetterMark, string> = { correct: '🟩', present: '🟨', absent: '⬛' };

/** Tells how the day went without giving the word away. */
export function dailyShareText(title: string, record: DailyRecord, answer: string): string {
  const { day, guesses } = record;
  const tries = isWon(record, answer) ? guesses.length : 'X';
  const rows = guesses.map((guess) =>
    markGuess(guess, answer)
      .map((mark) => squares[mark])
      .join(''),
  );
  return [`نوفرة · ${title}`, `${day} · ${tries}/${DAILY_GUESSES}`, ...rows].join('\n');
}
