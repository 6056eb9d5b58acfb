/*
 * Checks each table of texts in each language against its English version: same keys, same
 * placeholders, tidy spacing and punctuation. A new table of texts is covered once it is added to
 * `tables`.
 */
import { type Locale, LOCALES } from '@/contracts/locales';
import { lobbyCopy } from '@/words/lobby';
import type { CountedText } from '@/words/plurals';
import { roomCopy } from '@/words/room';

import { botReportCopy } from './bot-report';
import { gameSeatCopy } from './game-seat';
import { joinCopy } from './join';
import { tableLobbyCopy } from './table-lobby';

/**
 * Sorted, because translations may order placeholders differently. Repeats stay in the list, so
 * using {n} twice differs from using it once.
 */
const places = (text: string) => (text.match(/\{\w+\}/g) ?? []).sort();

type Table = Record<string, string | CountedText>;

/**
 * Counted texts are functions, so they are read in their form for 3.
 */
const textsOf = (table: Table) =>
  Object.entries(table).map(([key, text]): [string, string] => [
    key,
    typeof text === 'string' ? text : text(3),
  ]);

const tables: [string, Record<Locale, Table>][] = [
  ['before and around a game', lobbyCopy],
  ['in the lobby', tableLobbyCopy],
  ['on every table', roomCopy],
  ['about a seat that moves between devices', gameSeatCopy],
  ['for players with a code', joinCopy],
  ['about a bad move', botReportCopy],
];

describe.each(tables)('the texts of the online tables %s', (_where, copy) => {
  test.each(LOCALES)('are complete in "%s"', (lang) => {
    const english = textsOf(copy.en);
    const texts = textsOf(copy[lang]);
    // Compares lists, so the order of the keys counts too.
    expect(texts.map(([key]) => key)).toEqual(english.map(([key]) => key));
    expect(texts.map(([key, text]) => [key, places(text)])).toEqual(
      english.map(([key, text]) => [key, places(text)]),
    );
    for (const [, text] of texts) {
      // Rejects empty texts, spaces at either end and line breaks.
      expect(text).toMatch(/^\S(.*\S)?$/);
      if (lang === 'ar') expect(text).not.toMatch(/[,?;٠-٩]/);
      if (lang === 'fr') expect(text).not.toMatch(/\S[?!:;]/);
    }
  });
});
