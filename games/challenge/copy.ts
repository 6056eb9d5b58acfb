/*
 * Gathers the challenge's texts by language; the Record type rejects a locale without texts.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type ChallengeWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

export const challengeCopy: Record<Locale, ChallengeWords> = { ar, en, nl, de, fr };
