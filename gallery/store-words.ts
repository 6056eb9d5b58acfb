/*
 * Joins the texts from the `store-words` folder by locale. `store-copy.ts` exports the same name,
 * so the import path decides which texts a caller gets.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './store-words/ar';
import { de } from './store-words/de';
import { en, type StoreWords } from './store-words/en';
import { fr } from './store-words/fr';
import { nl } from './store-words/nl';

export const storeWords: Record<Locale, StoreWords> = { ar, en, nl, de, fr };
