/*
 * Holds the words of a past evening's poster in five languages, keyed by locale. Fixed texts are
 * plain strings, while numbers of wins and games are functions that pick the word form for a
 * count. `counted` builds these functions once, when the module loads, so a poster only has to
 * look up its locale and pass a number.
 */
import type { Locale } from '@/contracts/locales';
import { counted } from '@/words/plurals';

type NightMemoryWords = {
  heading: string;
  star: string;
  noStar: string;
  wins: (count: number) => string;
  games: (count: number) => string;
};

/**
 * The forms for one and two have no `{n}`, because the Arabic words themselves already say the
 * number.
 */
const arabicWins = counted('ar', 'انتصار واحد', 'انتصارين', '{n} انتصارات', '{n} انتصار');
const arabicGames = counted(
  'ar',
  'لعبة وحدة بالليلة',
  'لعبتين بالليلة',
  '{n} ألعاب بالليلة',
  '{n} لعبة بالليلة',
);

export const nightMemoryCopy: Record<Locale, NightMemoryWords> = {
  ar: {
    heading: 'ذكرى النوفرة',
    star: 'نجم الليلة',
    noStar: 'الليلة كانت لكل الحضور',
    // Zero is answered here and does not reach `arabicWins`: 0 gives the plural with a written 0,
    // while 1 gives the form without a digit.
    wins: (count) => (count === 0 ? '0 انتصارات' : arabicWins(count)),
    games: arabicGames,
  },
  en: {
    heading: 'Nuvra memory',
    star: 'Star of the night',
    noStar: 'The night belonged to everyone',
    wins: counted('en', '{n} win', '{n} wins'),
    games: counted('en', '{n} game tonight', '{n} games tonight'),
  },
  nl: {
    heading: 'Herinnering van de nuvra',
    star: 'Ster van de avond',
    noStar: 'De avond was van iedereen',
    wins: counted('nl', '{n} overwinning', '{n} overwinningen'),
    games: counted('nl', '{n} spel vanavond', '{n} spellen vanavond'),
  },
  de: {
    heading: 'Erinnerung an die Nuvra',
    star: 'Star des Abends',
    noStar: 'Der Abend gehörte allen',
    wins: counted('de', '{n} Sieg', '{n} Siege'),
    games: counted('de', '{n} Spiel des Abends', '{n} Spiele des Abends'),
  },
  fr: {
    heading: 'Souvenir de la nuvra',
    star: 'Star de la soirée',
    noStar: 'La soirée était à tout le monde',
    wins: counted('fr', '{n} victoire', '{n} victoires'),
    games: counted('fr', '{n} jeu ce soir', '{n} jeux ce soir'),
  },
};
