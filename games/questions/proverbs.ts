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
 * These lists must stay as they are: phones and the service store the indexes of the proverbs they
 * have asked, and the service counts on from here for those in `service/proverbs`. New ones belong
 * at the end of the lists there.
 */
export const proverbs: Record<Locale, readonly Proverb[]> = {
  ar: read(ar),
  en: read(en),
  nl: read(nl),
  de: read(de),
  fr: read(fr),
};
