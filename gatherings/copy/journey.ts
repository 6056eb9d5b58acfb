import type { Locale } from '@/contracts/locales';

import { ar } from './journey/ar';
import { de } from './journey/de';
import { en, type JourneyWords } from './journey/en';
import { fr } from './journey/fr';
import { nl } from './journey/nl';

/** The way from an invitation to an evening; `countForm` chooses among the forms of a count. */
export const journeyCopy: Record<Locale, JourneyWords> = { ar, en, nl, de, fr };
