import { formatDateParts } from '@/contracts/date-format';
import type { Locale } from '@/contracts/locales';
import { chainWord } from '@/games/chain/rules';
import type { Proverb } from '@/games/questions/dealing';
import { proverbs } from '@/games/questions/proverbs';

export const DAILY_GUESSES = 4;
const MAX_LETTERS = 6;
const DAY_MS = 86_400_000;

/** One day's guesses in one language, each in the form that `chainWord` returns. */
export type DailyRecord = { day: string; guesses: string[] };

/** "present" is a letter that stands elsewhere in the answer. */
export type LetterMark = 'correct' | 'present' | 'absent';

/** Splits a word into its letters; a letter that takes two characters in a string counts as one. */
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
    // Each letter of the answer can match only one letter of the guess.
    left.splice(found, 1);
    return 'present';
  });
}

/**
 * Returns the date in the phone's own time zone, in the form "2026-01-31". The date's own fields
 * would stay in the earlier zone when the phone travels.
 */
export function dayKey(date = new Date()): string {
  const style = { year: 'numeric', month: '2-digit', day: '2-digit' } as const;
  const written = formatDateParts(date, 'en', style);
  const part = (type: string) => written.find((found) => found.type === type)!.value;
  return [part('year'), part('month'), part('day')].join('-');
}

/** Returns the proverb of a day, which depends only on the date and the language. */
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

/** Returns the record with one more guess, or the same object if the guess is not allowed. */
export function addDailyGuess(record: DailyRecord, guess: string, answer: string): DailyRecord {
  const word = chainWord(guess);
  const fits = /^\p{L}+$/u.test(word) && lettersOf(word).length === lettersOf(answer).length;
  return fits && !dailyDone(record, answer)
    ? { ...record, guesses: [...record.guesses, word] }
    : record;
}

/**
 * Reads the stored guesses of a day. Returns an empty record if any of them could not have been
 * made by playing.
 */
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

/** Returns a text that shows how the game went, without revealing the word. */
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
