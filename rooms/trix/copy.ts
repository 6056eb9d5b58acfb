import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type TrixWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

/** The texts of the online trix table. */
export const trixCopy: Record<Locale, TrixWords> = { ar, en, nl, de, fr };
