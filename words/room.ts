import type { Locale } from '@/contracts/locales';

import { ar } from './room/ar';
import { de } from './room/de';
import { en, type RoomWords } from './room/en';
import { fr } from './room/fr';
import { nl } from './room/nl';

/** Texts for the screen of an online table. Other games use some of them, too. */
export const roomCopy: Record<Locale, RoomWords> = { ar, en, nl, de, fr };
