import type { Locale } from '@/contracts/locales';

/** The rules of the writing game when everybody has their own phone; shown below the question. */
export const writingRules: Record<Locale, string> = {
  ar: '3 جولات، نقطة لكل اسم صح. جوابك مستثنى من تخمينك. الإجابات بدون أسماء حتى الكل يثبّت تخمينه.',
  en: 'Three rounds, one point per correct author. Your own answer is excluded. Authors stay hidden until everyone submits.',
  nl: 'Drie rondes, één punt per juiste schrijver. Je eigen antwoord telt niet mee. Namen blijven verborgen totdat iedereen klaar is.',
  de: 'Drei Runden, ein Punkt pro richtigem Namen. Deine eigene Antwort zählt nicht. Namen bleiben bis zur letzten Abgabe geheim.',
  fr: 'Trois manches, un point par auteur trouvé. Ta réponse est exclue. Les noms restent cachés jusqu’à la dernière validation.',
};
