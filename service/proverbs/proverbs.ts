import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { en, type Proverb } from './en';
import { fr } from './fr';
import { nl } from './nl';

/**
 * Proverbs for challenges and online tables. Only the service has them: in the app, players could
 * look up the answers.
 */
export const PROVERBS: Record<Locale, readonly Proverb[]> = { ar, en, nl, de, fr };
