import type { Locale } from '@/contracts/locales';

import { ar } from './stories/ar';
import { de } from './stories/de';
import { en, type StoryWords } from './stories/en';
import { fr } from './stories/fr';
import { nl } from './stories/nl';

/** The short stories told about each player after a contract, a hand or a game. */
export const resultLinesCopy: Record<Locale, StoryWords> = { ar, en, nl, de, fr };
