import type { Locale } from '@/contracts/locales';

const minimum: Record<Locale, string> = {
  ar: '2 إلى 4 لاعبين، كل واحد من تلفونه.',
  en: '2–4 players, each on their own phone.',
  nl: '2–4 spelers, ieder op de eigen telefoon.',
  de: '2–4 Personen, jede am eigenen Handy.',
  fr: '2 à 4 joueurs, chacun sur son téléphone.',
};

/** Who can play ludo and domino, for the lobby. */
export const tableMinimum = (lang: Locale) => minimum[lang];
