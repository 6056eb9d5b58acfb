import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type RecordWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

/** The texts of the score sheet and of the end of the game, for the online trick games. */
export const recordCopy: Record<Locale, RecordWords> = { ar, en, nl, de, fr };
