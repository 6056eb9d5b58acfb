import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { type Copy, en } from './en';
import { fr } from './fr';
import { nl } from './nl';

/** Texts of the vote game and of gatherings, and others that many screens use. */
export const copy: Record<Locale, Copy> = { ar, en, nl, de, fr };
