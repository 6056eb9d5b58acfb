import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { en, type Proverb } from './en';
import { fr } from './fr';
import { nl } from './nl';

/** Others than those that are in the app, where anybody could look them up. */
export const PROVERBS: Record<Locale, readonly Proverb[]> = { ar, en, nl, de, fr };
