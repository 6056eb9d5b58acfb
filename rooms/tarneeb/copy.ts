/*
 * Maps each locale to its tarneeb words; the Record type makes a missing language a type error.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type TarneebWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

export const tarneebCopy: Record<Locale, TarneebWords> = { ar, en, nl, de, fr };
