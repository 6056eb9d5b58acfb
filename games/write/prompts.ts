import type { Locale } from '@/contracts/locales';

import { ar } from './prompts/ar';
import { de } from './prompts/de';
import { en } from './prompts/en';
import { fr } from './prompts/fr';
import { nl } from './prompts/nl';

/** A question keeps its place, the same in every language: saved games know it by that. */
export const writePrompts: Record<Locale, readonly string[]> = { ar, en, nl, de, fr };
