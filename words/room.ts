import type { Locale } from '@/contracts/locales';

import { ar } from './room/ar';
import { de } from './room/de';
import { en, type RoomWords } from './room/en';
import { fr } from './room/fr';
import { nl } from './room/nl';

/** What the screen of an online table says, and the words that all online play shares. */
export const roomCopy: Record<Locale, RoomWords> = { ar, en, nl, de, fr };
