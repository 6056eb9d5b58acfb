/*
 * Gathers the texts of the Tarneeb table by locale, each language checked against the English
 * shape.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './tarneeb/ar';
import { de } from './tarneeb/de';
import { en, type TarneebWords } from './tarneeb/en';
import { fr } from './tarneeb/fr';
import { nl } from './tarneeb/nl';

export const tarneebCopy: Record<Locale, TarneebWords> = { ar, en, nl, de, fr };
