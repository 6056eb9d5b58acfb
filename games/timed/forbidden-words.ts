import type { Locale } from '@/contracts/locales';

import { ar } from './cards/ar';
import { de } from './cards/de';
import { en, type ForbiddenCard } from './cards/en';
import { fr } from './cards/fr';
import { nl } from './cards/nl';

/** A card keeps its place, the same in every language. */
export const forbiddenWords: Record<Locale, readonly ForbiddenCard[]> = { ar, en, nl, de, fr };
