import type { Locale } from '@/contracts/locales';

/** The two ways of playing together. */
export const roomCopy: Record<Locale, { local: string; remote: string }> = {
  ar: { local: 'تلفون واحد عالطاولة', remote: 'كل واحد من تلفونه' },
  en: { local: 'One phone at the table', remote: 'Everyone on their phone' },
  nl: { local: 'Eén telefoon op tafel', remote: 'Iedereen op eigen telefoon' },
  de: { local: 'Ein Handy auf dem Tisch', remote: 'Alle am eigenen Handy' },
  fr: { local: 'Un téléphone sur la table', remote: 'Chacun sur son téléphone' },
};
