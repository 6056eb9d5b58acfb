import type { Locale } from '@/contracts/locales';
import { counted } from '@/packages/ui/plurals';

type NightMemoryWords = {
  heading: string;
  star: string;
  noStar: string;
  wins: (count: number) => string;
  games: (count: number) => string;
};

export const nightMemoryCopy: Record<Locale, NightMemoryWords> = {
  ar: {
    heading: 'ذكرى النوفرة',
    star: 'نجم الليلة',
    noStar: 'الليلة كانت لكل الحضور',
    wins(count) {
      if (count === 1) return 'انتصار واحد';
      if (count === 2) return 'انتصارين';
      return `${count} ${count <= 10 ? 'انتصارات' : 'انتصار'}`;
    },
    games(count) {
      if (count === 0) return 'ما انلعبت ولا لعبة';
      if (count === 1) return 'لعبة وحدة بالليلة';
      if (count === 2) return 'لعبتين بالليلة';
      return `${count} ${count <= 10 ? 'ألعاب' : 'لعبة'} بالليلة`;
    },
  },
  en: {
    heading: 'Nuvra memory',
    star: 'Star of the night',
    noStar: 'The night belonged to everyone',
    wins: counted('en', 'win', 'wins'),
    games: counted('en', 'game tonight', 'games tonight'),
  },
  nl: {
    heading: 'Herinnering van de nuvra',
    star: 'Ster van de avond',
    noStar: 'De avond was van iedereen',
    wins: counted('nl', 'overwinning', 'overwinningen'),
    games: counted('nl', 'spel vanavond', 'spellen vanavond'),
  },
  de: {
    heading: 'Erinnerung an die Nuvra',
    star: 'Star des Abends',
    noStar: 'Der Abend gehörte allen',
    wins: counted('de', 'Sieg', 'Siege'),
    games: counted('de', 'Spiel des Abends', 'Spiele des Abends'),
  },
  fr: {
    heading: 'Souvenir de la nuvra',
    star: 'Star de la soirée',
    noStar: 'La soirée était à tout le monde',
    wins: counted('fr', 'victoire', 'victoires'),
    games: counted('fr', 'jeu ce soir', 'jeux ce soir'),
  },
};
