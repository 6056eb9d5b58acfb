import type { Locale } from '@/contracts/locales';

const minimum: Record<Locale, string> = {
  ar: '2 إلى 4 لاعبين، كل واحد من تلفونه.',
  en: '2–4 players, each on their own phone.',
  nl: '2–4 spelers, ieder op de eigen telefoon.',
  de: '2–4 Personen, jede am eigenen Handy.',
  fr: '2 à 4 joueurs, chacun sur son téléphone.',
};

/** Returns the lobby's text about how many people can play ludo or domino. */
export const tableMinimum = (lang: Locale) => minimum[lang];
