import { byLocale, type Locale, type LocaleRow } from '@/contracts/locales';

export type Texts = Record<Locale, string>;

/**
 * How personal a question is: 1 is a warm-up, 2 is about the people at the table, 3 is the most
 * personal.
 */
export const LEVELS = [1, 2, 3] as const;
export type Level = (typeof LEVELS)[number];

export type PackQuestion = {
  id: string;
  text: Texts;
  tags: readonly string[];
  rating: 'all';
  level: Level;
};

export type QuestionPack = {
  id: string;
  version: 1;
  mode: 'who-among-us';
  color: { primary: string; secondary: string };
  cover: string;
  title: Texts;
  questions: readonly PackQuestion[];
};

export const DEFAULT_PACK_ID = 'who-among-us';

/** The topic of a question, then its text in each language. */
export type QuestionRow = readonly [tag: string, ...texts: LocaleRow];

type Written = Pick<QuestionPack, 'id' | 'color' | 'title'> & {
  prefix: string;
  rows: readonly (readonly [Level, readonly QuestionRow[]])[];
};

/**
 * Builds a pack. A question must never change its position in a pack: ids, the phones at a table
 * and the list of questions already asked all depend on it.
 */
export function questionPack({ id, color, title, prefix, rows }: Written): QuestionPack {
  const questions = rows
    .flatMap(([level, group]) => group.map((row) => ({ level, row })))
    .map(({ level, row: [tag, ...texts] }, place): PackQuestion => ({
      id: `${prefix}-${String(place + 1).padStart(3, '0')}`,
      text: byLocale(texts),
      tags: [tag],
      rating: 'all',
      level,
    }));
  const cover = `covers/cover-${id}.webp`;
  return { id, version: 1, mode: 'who-among-us', color, cover, title, questions };
}
