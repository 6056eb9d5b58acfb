/*
 * Gathers the legal texts by locale; the Record type turns a missing language into a compile
 * error.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import type { LegalCopy } from './legal-pages';
import { nl } from './nl';

export const legalCopy: Record<Locale, LegalCopy> = { ar, en, nl, de, fr };
