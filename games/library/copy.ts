/*
 * Holds the words of the library page in each language, apart from the titles of the games, which
 * stand in the catalog. The page picks one set by its locale and reads the texts for a tab by its
 * situation. Both are records over their types, so a new language or situation does not compile
 * until its words are here.
 */
import type { Locale } from '@/contracts/locales';
import { counted, type CountedText } from '@/words/plurals';

import type { Situation } from './tile';

/**
 * The words are plain strings except `count`, which the page calls with a number to get the
 * finished text.
 */
type GridWords = {
  title: string;
  /** The label of each tab, and the text below the tabs while that tab is selected. */
  groups: Record<Situation, readonly [label: string, line: string]>;
  /**
   * Names the mark on tiles with computer players, and ends the spoken label of such a tile.
   */
  computer: string;
  /**
   * The button beside the text of the phones tab, shown if the page can open a remote table.
   */
  join: string;
  /** The number of games behind a tab. */
  count: CountedText;
  /**
   * The second line of the suggestion tile. Its title comes from the catalog.
   */
  suggest: string;
};

/**
 * The number of forms given to `counted` depends on the language: Arabic has four, the others here
 * two. The first two Arabic forms have no `{n}`, because the words themselves say one game and two
 * games.
 */
export const gridCopy: Record<Locale, GridWords> = {
  ar: {
    title: 'الألعاب',
    groups: {
      table: ['تلفون واحد عالطاولة', 'تلفون واحد بيلفّ عالكل، أو الدفتر لورقكم'],
      phones: ['كل واحد من تلفونه', 'طاولة برمز، كل واحد بيلعب من تلفونه'],
      solo: ['لحالك مع الكمبيوتر', 'تركس وطرنيب وفرفيسا مع 3 لاعبين كمبيوتر، وتحدّيات لإلك'],
    },
    computer: 'كمبيوتر',
    join: 'معك رمز طاولة؟',
    count: counted('ar', 'لعبة وحدة', 'لعبتين', '{n} ألعاب', '{n} لعبة'),
    suggest: 'عندك فكرة تجمع الشلّة؟ خلّينا نلعبها.',
  },
  en: {
    title: 'Games',
    groups: {
      table: ['One phone on the table', 'One phone goes round, or the Score Book for your cards'],
      phones: ['Everyone on their own phone', 'A table with a code, each plays on their phone'],
      solo: [
        'Just you and the computer',
        'Trix, Tarneeb and Farvisa with 3 computer players, and solo challenges',
      ],
    },
    computer: 'Computer',
    join: 'Got a table code?',
    count: counted('en', '{n} game', '{n} games'),
    suggest: 'An idea to bring everyone together? Tell us.',
  },
  nl: {
    title: 'Spellen',
    groups: {
      table: [
        'Eén telefoon op tafel',
        'Eén telefoon gaat rond, of het scoreboekje voor jullie kaarten',
      ],
      phones: [
        'Iedereen op eigen telefoon',
        'Een tafel met een code, ieder speelt op z’n telefoon',
      ],
      solo: [
        'Alleen met de computer',
        'Trix, Tarneeb en Farvisa met 3 computerspelers, en solo-uitdagingen',
      ],
    },
    computer: 'Computer',
    join: 'Een tafelcode?',
    count: counted('nl', '{n} spel', '{n} spellen'),
    suggest: 'Een spelidee voor de hele groep? Vertel het ons.',
  },
  de: {
    title: 'Spiele',
    groups: {
      table: [
        'Ein Handy auf dem Tisch',
        'Ein Handy geht reihum, oder das Punkteheft für eure Karten',
      ],
      phones: ['Jede:r am eigenen Handy', 'Ein Tisch mit Code, alle spielen am eigenen Handy'],
      solo: [
        'Allein mit dem Computer',
        'Trix, Tarneeb und Farvisa mit 3 Computerspielern, und Solo-Aufgaben',
      ],
    },
    computer: 'Computer',
    join: 'Einen Tischcode?',
    count: counted('de', '{n} Spiel', '{n} Spiele'),
    suggest: 'Eine Spielidee für die ganze Runde? Erzähl uns davon.',
  },
  fr: {
    title: 'Jeux',
    groups: {
      table: ['Un téléphone sur la table', 'Un téléphone qui tourne, ou le carnet pour vos cartes'],
      phones: ['Chacun sur son téléphone', 'Une table avec un code, chacun joue sur son téléphone'],
      solo: [
        'Seul avec l’ordinateur',
        'Trix, Tarneeb et Farvisa avec 3 joueurs ordinateur, et des défis solo',
      ],
    },
    computer: 'Ordinateur',
    join: 'Un code de table ?',
    count: counted('fr', '{n} jeu', '{n} jeux'),
    suggest: 'Une idée pour réunir tout le monde ? Raconte-nous.',
  },
};
