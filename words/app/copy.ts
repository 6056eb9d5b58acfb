import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { type Copy, en } from './en';
import { fr } from './fr';
import { nl } from './nl';

/** The words of the app's own screens, and those that many screens share. */
export const copy: Record<Locale, Copy> = { ar, en, nl, de, fr };
