import type { Locale } from '@/contracts/locales';

import { ar } from './prompts/ar';
import { de } from './prompts/de';
import { en } from './prompts/en';
import { fr } from './prompts/fr';
import { nl } from './prompts/nl';

/**
 * A question must never change its position, which is the same in every language: saved games refer
 * to it.
 */
export const writePrompts: Record<Locale, readonly string[]> = { ar, en, nl, de, fr };
