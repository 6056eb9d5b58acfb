/*
 * Holds a headline and a supporting line for each language. The line break in a headline is part
 * of the text, so a translation decides for itself where its two lines divide.
 */
import type { Locale } from '@/contracts/locales';

type WelcomeCopy = { headline: string; sub: string };

/**
 * Keyed by `Locale`, so the type check fails if a language is added without its texts.
 */
export const welcomeCopy: Record<Locale, WelcomeCopy> = {
  ar: {
    headline: 'كل نوفرة\nبتبدأ من هون',
    sub: 'الدعوة والأكل والناس والألعاب، كلهن بمكان واحد.',
  },
  en: {
    headline: 'Make room for\na little more fun.',
    sub: 'The invite, the food, the people and the games. All in one place.',
  },
  nl: {
    headline: 'Maak ruimte voor\nwat meer plezier.',
    sub: 'De uitnodiging, het eten, de mensen en de spelletjes. Alles op één plek.',
  },
  de: {
    headline: 'Macht Platz für\nein bisschen mehr Spaß.',
    sub: 'Einladung, Essen, Leute und Spiele. Alles an einem Ort.',
  },
  fr: {
    headline: 'Faites de la place\nà un peu plus de joie.',
    sub: 'L’invitation, le repas, les amis et les jeux. Tout au même endroit.',
  },
};
