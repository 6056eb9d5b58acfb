/*
 * Loads the modules whose paths mark them as texts and collects one record per text, with its
 * wording in each language. `texts` descends until an object has every locale as a key; from there
 * `sameText` walks the languages in step. The tests then search these records.
 */
import { resolve } from 'node:path';

import { LOCALES, type Locale } from '@/contracts/locales';
import { sourceFiles } from '@/tools/source-files';

/** The files that hold nothing but texts. */
const textFiles = sourceFiles().filter((file) =>
  /^(?!tools|e2e).*(copy|words)(\.ts|\/[\w-]+\.ts)$|^words\/(?!.*\.test).*\.ts$/.test(file),
);

type Texts = Record<Locale, string>;

/** Every text below `value` that is there in all languages. */
function texts(value: unknown): Texts[] {
  if (typeof value !== 'object' || value === null) return [];
  const table = value as Record<string, unknown>;
  // A table that lacks a locale, such as `tryAgain` without Arabic, is only searched further down,
  // where its strings yield nothing.
  if (!LOCALES.every((lang) => lang in table)) return Object.values(table).flatMap(texts);
  return sameText(table as Record<Locale, unknown>);
}

function sameText(languages: Record<Locale, unknown>): Texts[] {
  if (typeof languages.en === 'string') return [languages as Texts];
  if (typeof languages.en !== 'object' || languages.en === null) return [];
  // English decides which keys are visited, so a key that only another language has is not seen.
  return Object.keys(languages.en).flatMap((key) =>
    sameText(
      Object.fromEntries(
        LOCALES.map((lang) => [lang, (languages[lang] as Record<string, unknown>)?.[key]]),
      ) as Record<Locale, unknown>,
    ),
  );
}

const tables = textFiles.flatMap((file) => texts(require(resolve(file))));

test('no text holds the text of another language', () => {
  // Without this, a path pattern that matches nothing would let the test pass.
  expect(tables.length).toBeGreaterThan(1500);

  // Short texts may rightly be the same, such as "Kabout", so only those over 20 characters are
  // looked for.
  const mixed = tables.flatMap((table) =>
    LOCALES.filter((lang) =>
      LOCALES.some(
        (other) =>
          other !== lang && table[other]?.length > 20 && table[lang]?.includes(table[other]),
      ),
    ).map((lang) => `${lang}: ${table[lang]}`),
  );
  expect(mixed).toEqual([]);
});

test('Arabic texts contain no Latin commas, semicolons or question marks', () => {
  // A comma directly before a digit is allowed, as in "1,5".
  const latin = /,(?!\d)|[?;]/;
  expect(tables.map(({ ar }) => ar).filter((text) => latin.test(text))).toEqual([]);
});
