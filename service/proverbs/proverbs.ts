import type { Locale } from '@/contracts/locales';

import { ar } from './ar';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import { nl } from './nl';

/** A proverb with a gap, and what fills it; the other three only seem to. */
export type Proverb = readonly [
  prompt: string,
  right: string,
  wrong: string,
  wrong: string,
  wrong: string,
];

/** Others than those that are in the app, where anybody could look them up. */
export const PROVERBS: Record<Locale, readonly Proverb[]> = { ar, en, nl, de, fr };
