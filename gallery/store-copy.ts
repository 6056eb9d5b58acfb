/*
 * Joins the store texts of five languages into one record, so that a caller picks its words by
 * locale.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './store-copy/ar';
import { de } from './store-copy/de';
import { en, type StoreWords } from './store-copy/en';
import { fr } from './store-copy/fr';
import { nl } from './store-copy/nl';

export const storeWords: Record<Locale, StoreWords> = { ar, en, nl, de, fr };
