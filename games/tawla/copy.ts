/*
 * Maps each locale to the texts of the game; a locale without texts fails type checking.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type TawlaWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

export const tawlaCopy: Record<Locale, TawlaWords> = { ar, en, nl, de, fr };
