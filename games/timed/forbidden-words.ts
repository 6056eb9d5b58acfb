import type { Locale } from '@/contracts/locales';

import { ar } from './cards/ar';
import { de } from './cards/de';
import { en, type ForbiddenCard } from './cards/en';
import { fr } from './cards/fr';
import { nl } from './cards/nl';

/**
 * A card must never change its position, which is the same in every language: games and the list of
 * cards already played refer to it.
 */
export const forbiddenWords: Record<Locale, readonly ForbiddenCard[]> = { ar, en, nl, de, fr };
