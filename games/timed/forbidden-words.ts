import type { Locale } from '@/contracts/locales';

import { ar } from './cards/ar';
import { de } from './cards/de';
import { en } from './cards/en';
import { fr } from './cards/fr';
import { nl } from './cards/nl';

/** The word to explain, and the three that may not be said either. */
export type ForbiddenCard = readonly [word: string, clue: string, clue: string, clue: string];

/** A card keeps its place, the same in every language. */
export const forbiddenWords: Record<Locale, readonly ForbiddenCard[]> = { ar, en, nl, de, fr };
