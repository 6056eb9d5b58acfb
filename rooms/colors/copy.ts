/*
 * Gathers the texts of the game in one table by locale, where a language left out is a type error,
 * and picks the game's name, which has one Arabic and one Latin form.
 */
import { COLOR_CARDS_NAME } from '@/cards/colors/rules';
import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type ColorWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

export type { ColorWords } from './copy/en';

export const colorCardsCopy: Record<Locale, ColorWords> = { ar, en, nl, de, fr };

export const colorCardsName = (lang: Locale): string =>
  lang === 'ar' ? COLOR_CARDS_NAME.ar : COLOR_CARDS_NAME.latin;
