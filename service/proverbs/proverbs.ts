import type { Locale } from '@/contracts/locales';
import type { ProverbRow } from '@/games/questions/proverbs/en';

import { ar } from './ar';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import { nl } from './nl';

/**
 * Proverbs for challenges and online tables. Only the service has them: in the app, players could
 * look up the answers.
 */
export const PROVERBS: Record<Locale, readonly ProverbRow[]> = { ar, en, nl, de, fr };
