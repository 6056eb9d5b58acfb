/*
 * Collects the theme stories of five languages, so that a lookup takes the locale first and the
 * theme second.
 */
import type { Locale } from '@/contracts/locales';

import { ar } from './stories/ar';
import { de } from './stories/de';
import { en, type ThemeStories } from './stories/en';
import { fr } from './stories/fr';
import { nl } from './stories/nl';

export const THEME_STORIES: Record<Locale, ThemeStories> = { ar, en, nl, de, fr };
