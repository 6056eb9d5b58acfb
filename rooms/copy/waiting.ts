import type { Locale } from '@/contracts/locales';

/** Shown to a player who can come back to a game that stands still because no person is playing. */
export const gameWaits: Record<Locale, string> = {
  ar: 'اللعبة ناطرتك.',
  en: 'The game is waiting for you.',
  nl: 'Het spel wacht op je.',
  de: 'Das Spiel wartet auf dich.',
  fr: 'La partie t’attend.',
};
