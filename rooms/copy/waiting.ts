import type { Locale } from '@/contracts/locales';

/** Where nobody plays: said to whoever could go on. */
export const gameWaits: Record<Locale, string> = {
  ar: 'اللعبة ناطرتك.',
  en: 'The game is waiting for you.',
  nl: 'Het spel wacht op je.',
  de: 'Das Spiel wartet auf dich.',
  fr: 'La partie t’attend.',
};
