import type { Locale } from '@/contracts/locales';

import type { Proverb } from './dealing';
import { ar } from './proverbs/ar';
import { de } from './proverbs/de';
import { en, type ProverbRow } from './proverbs/en';
import { fr } from './proverbs/fr';
import { nl } from './proverbs/nl';

const read = (rows: readonly ProverbRow[]): readonly Proverb[] =>
  rows.map(([prompt, ...choices]) => ({ prompt, answer: choices[0], choices }));

/**
 * The order of each list must not change: phones store the indexes of the proverbs they have asked.
 */
export const proverbs: Record<Locale, readonly Proverb[]> = {
  ar: read(ar),
  en: read(en),
  nl: read(nl),
  de: read(de),
  fr: read(fr),
};
