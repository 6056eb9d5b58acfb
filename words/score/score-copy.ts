import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { en, type ScoreWords } from './en';
import { fr } from './fr';
import { nl } from './nl';

/** Texts of the score book, apart from `lineCopy`. */
export const scoreCopy: Record<Locale, ScoreWords> = { ar, en, nl, de, fr };
