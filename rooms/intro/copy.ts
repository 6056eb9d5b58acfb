import type { Locale } from '@/contracts/locales';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type IntroWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

/** What the intros of the online card tables say, and the notes between their deals. */
export const introCopy: Record<Locale, IntroWords> = { ar, en, nl, de, fr };
