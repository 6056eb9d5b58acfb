import type { Locale } from '@/contracts/locales';

import type { Proverb } from './dealing';
import { ar } from './proverbs/ar';
import { de } from './proverbs/de';
import { en, type ProverbRow } from './proverbs/en';
import { fr } from './proverbs/fr';
import { nl } from './proverbs/nl';

const read = (rows: readonly ProverbRow[]): readonly Proverb[] =>
  rows.map(([prompt, ...choices]) => ({ prompt, answer: choices[0], choices }));

/** A proverb keeps its place: phones remember by it what they have asked. */
export const proverbs: Record<Locale, readonly Proverb[]> = {
  ar: read(ar),
  en: read(en),
  nl: read(nl),
  de: read(de),
  fr: read(fr),
};
