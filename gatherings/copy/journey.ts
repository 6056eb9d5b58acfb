import type { Locale } from '@/contracts/locales';

import { ar } from './journey/ar';
import { de } from './journey/de';
import { en, type JourneyWords } from './journey/en';
import { fr } from './journey/fr';
import { nl } from './journey/nl';

/**
 * Texts from the invitation to the end of the evening. `countForm` chooses between the forms of a
 * count, such as `hoursOne` and `hoursMany`.
 */
export const journeyCopy: Record<Locale, JourneyWords> = { ar, en, nl, de, fr };
