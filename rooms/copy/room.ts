import type { Locale } from '@/contracts/locales';

/** The two ways of playing together, and what is counted. */
export const roomCopy: Record<Locale, { local: string; remote: string; score: string }> = {
  ar: { local: 'تلفون واحد عالطاولة', remote: 'كل واحد من تلفونه', score: 'نقاط' },
  en: { local: 'One phone at the table', remote: 'Everyone on their phone', score: 'points' },
  nl: { local: 'Eén telefoon op tafel', remote: 'Iedereen op eigen telefoon', score: 'punten' },
  de: { local: 'Ein Handy auf dem Tisch', remote: 'Alle am eigenen Handy', score: 'Punkte' },
  fr: { local: 'Un téléphone sur la table', remote: 'Chacun sur son téléphone', score: 'points' },
};
