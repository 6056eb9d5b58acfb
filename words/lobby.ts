import type { Locale } from '@/contracts/locales';

import { ar } from './lobby/ar';
import { de } from './lobby/de';
import { en, type LobbyWords } from './lobby/en';
import { fr } from './lobby/fr';
import { nl } from './lobby/nl';

/** Texts of the online card tables, before, during and after a game. */
export const lobbyCopy: Record<Locale, LobbyWords> = { ar, en, nl, de, fr };
