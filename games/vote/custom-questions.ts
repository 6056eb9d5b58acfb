import { isLocale, type Locale } from '@/contracts/locales';

import { bannedPhrases, harmlessPhrases } from './banned-phrases';
import type { VoteMode } from './rules';

/** A question that the players have written themselves. */
export type CustomQuestion = {
  id: string;
  game: VoteMode;
  text: string;
  /** The second option of a this-or-that question; missing in the other game. */
  second?: string;
  locale: Locale;
};

/** In the list of a round's questions, numbers from here on stand for custom questions. */
export const CUSTOM_BASE = 100_000;
const MAX_LENGTH = 90;
const MAX_PER_GAME = 60;

export type QuestionFault = 'empty' | 'long' | 'banned' | 'full' | 'duplicate';

const isBlank = (text: unknown) => typeof text !== 'string' || text.trim() === '';

/** Returns the questions in a stored text, without the entries that are not valid. */
export function parseStored(text: string | null): CustomQuestion[] {
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '');
  } catch {
    return [];
  }
  return Array.isArray(stored) ? stored.flatMap(readQuestion) : [];
}

function readQuestion(value: unknown): CustomQuestion[] {
  const { id, game, text, second, locale } = (value ?? {}) as Record<string, unknown>;
  if (typeof id !== 'string' || id === '' || (game !== 'who' && game !== 'two')) return [];
  if (isBlank(text) || !isLocale(locale) || (game === 'two' && isBlank(second))) return [];
  const other = typeof second === 'string' && second !== '' ? { second } : {};
  return [{ id, game, text: text as string, ...other, locale }];
}

export function customIndices(list: readonly CustomQuestion[], game: VoteMode): number[] {
  return list.flatMap((question, place) => (question.game === game ? [CUSTOM_BASE + place] : []));
}

export function customAt(list: readonly CustomQuestion[], index: number): CustomQuestion | null {
  return list[index - CUSTOM_BASE] ?? null;
}

/** Whether a new question can be added to the list. */
export function checkQuestion(
  question: Omit<CustomQuestion, 'id'>,
  list: readonly CustomQuestion[],
): { ok: true } | { ok: false; reason: QuestionFault } {
  const reason = faultOf(question, list);
  return reason ? { ok: false, reason } : { ok: true };
}

function faultOf(
  question: Omit<CustomQuestion, 'id'>,
  list: readonly CustomQuestion[],
): QuestionFault | null {
  const { game, text, second = '', locale } = question;
  const fields = game === 'two' ? [text, second] : [text];
  if (fields.some(isBlank)) return 'empty';
  if (fields.some((field) => [...field.trim()].length > MAX_LENGTH)) return 'long';
  if (fields.some((field) => findBanned(field, bannedPhrases[locale], locale).length > 0)) {
    return 'banned';
  }
  const own = list.filter((other) => other.game === game);
  if (own.length >= MAX_PER_GAME) return 'full';
  return own.some((other) => identityOf(other) === identityOf(question)) ? 'duplicate' : null;
}

const identityOf = ({ text, second = '' }: Pick<CustomQuestion, 'text' | 'second'>) =>
  `${strip(text.trim())}|${strip(second.trim())}`;

/**
 * Returns a text as it is compared: without vowel marks, and with one form for letters that people
 * often mix up.
 */
export function strip(text: string): string {
  return text
    .normalize('NFKC')
    .replace(/[\u064B-\u0652\u0670\u0640]/g, '')
    .replace(/[إأآ]/g, 'ا')
    .toLowerCase();
}

/**
 * Matches short Arabic words, such as those for "and" and "the", which are joined to the next word.
 */
const PREFIX = '(?:لل|[وفبكل]?(?:ال)?)';

const WORD_END = '(?![\\p{L}\\p{N}_])';

/**
 * Matches a phrase, but not in the middle of a word. Group 1 is the character before it, if any.
 * `end` is the pattern of what may follow.
 */
function matchPhrase(phrase: string, locale: Locale, end: string): RegExp {
  const literal = strip(phrase).replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  const prefix = locale === 'ar' ? PREFIX : '';
  return new RegExp(`(^|[^\\p{L}\\p{N}_])${prefix}${literal}${end}`, 'gu');
}

export function findBanned(text: string, phrases: readonly string[], locale: Locale): string[] {
  const checked = harmlessPhrases[locale].reduce(
    (rest, phrase) => rest.replace(matchPhrase(phrase, locale, WORD_END), '$1'),
    strip(text),
  );
  // Arabic words may go on after the phrase, because endings such as "your" are joined to them.
  const end = locale === 'ar' ? '' : WORD_END;
  return phrases.filter(
    (phrase) => strip(phrase) !== '' && matchPhrase(phrase, locale, end).test(checked),
  );
}
