import { byLocale, type Locale, type LocaleRow } from '@/contracts/locales';

export type Texts = Record<Locale, string>;

/** 1 warms up, 2 is about the people at the table, 3 hides nothing. */
export type Level = 1 | 2 | 3;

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

/** A question's subject, then its texts. */
export type Row = readonly [tag: string, ...texts: LocaleRow];

type Written = Pick<QuestionPack, 'id' | 'color' | 'title'> & {
  prefix: string;
  rows: readonly (readonly [Level, readonly Row[]])[];
};

/** A question keeps its place for good: phones that play together count them. */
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
