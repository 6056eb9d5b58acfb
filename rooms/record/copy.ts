import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type RecordWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

/** The score sheet of the online trick tables and the end of their games. */
export const recordCopy: Record<Locale, RecordWords> = { ar, en, nl, de, fr };
