import type { Locale } from '@/contracts/locales';

import { ar } from './stories/ar';
import { de } from './stories/de';
import { en, type StoryWords } from './stories/en';
import { fr } from './stories/fr';
import { nl } from './stories/nl';

/** What is told of each seat after a contract, a hand and a game. */
export const resultLinesCopy: Record<Locale, StoryWords> = { ar, en, nl, de, fr };
