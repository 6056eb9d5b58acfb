import { readdirSync } from 'node:fs';
import { join, relative } from 'node:path';

import { LOCALES, type Locale } from '@/contracts/locales';

const root = join(__dirname, '..');
const skipped = /^(\.|node_modules|dist|assets|android|ios|tools|e2e|test-results)/;

/** The files that hold nothing but texts. */
function textFiles(folder: string): string[] {
  return readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const path = join(folder, entry.name);
    if (entry.isDirectory()) return skipped.test(entry.name) ? [] : textFiles(path);
    return /(copy|words)(\.ts|\/\w+\.ts)$|^words\/(?!.*\.test).*\.ts$/.test(relative(root, path))
      ? [path]
      : [];
  });
}

type Texts = Record<Locale, string>;

/** Every text below `value` that is there in all languages. */
function texts(value: unknown): Texts[] {
  if (typeof value !== 'object' || value === null) return [];
  const table = value as Record<string, unknown>;
  if (!LOCALES.every((lang) => lang in table)) return Object.values(table).flatMap(texts);
  return sameText(table as Record<Locale, unknown>);
}

function sameText(languages: Record<Locale, unknown>): Texts[] {
  if (typeof languages.en === 'string') return [languages as Texts];
  if (typeof languages.en !== 'object' || languages.en === null) return [];
  return Object.keys(languages.en).flatMap((key) =>
    sameText(
      Object.fromEntries(
        LOCALES.map((lang) => [lang, (languages[lang] as Record<string, unknown>)?.[key]]),
      ) as Record<Locale, unknown>,
    ),
  );
}

test('no text holds the text of another language', () => {
  const tables = textFiles(root).flatMap((file) => texts(require(file)));
  expect(tables.length).toBeGreaterThan(1500);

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
