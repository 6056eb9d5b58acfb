/*
 * Holds the look and the name of each game in one table and offers it in two forms. The object
 * `entries` is keyed by id, and its keys give the type `CatalogGame`. From it, the list `catalog`
 * is built once when the module loads, with the id and a definite icon written into each entry.
 * Lookups by id go through that list, and `gameTitle` builds on them.
 */
import { COLOR_CARDS_NAME } from '@/cards/colors/rules';
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import { gameIconName, type IconName } from '@/packages/ui/pictures';

/**
 * An entry as the screens see it. It differs from `Entry` below in that the id and the icon are
 * always there, so a reader need not handle a missing picture.
 */
export type CatalogEntry = {
  /**
   * The key of the entry in `entries`. Other code compares it as plain text, for example to choose
   * the ink of a tile, so a renamed key must be changed there too.
   */
  id: string;
  /**
   * What `gameIconName` returns for the id and the entry's own `icon`, if it has one.
   */
  icon: IconName;
  /** The two colours of the tile's gradient, beginning at the top. */
  color: readonly [string, string];
  /**
   * A title for each language is required, so a new locale does not compile until all games have a
   * name in it.
   */
  titles: Record<Locale, string>;
};

/** Games with a picture of their own need no `icon`. */
type Entry = Pick<CatalogEntry, 'color' | 'titles'> & { icon?: IconName };

/**
 * The name belongs to the rules of the card game and is taken from there, so that the two cannot
 * drift apart. The four languages in Latin script share one spelling.
 */
const { ar, latin } = COLOR_CARDS_NAME;

/**
 * With `satisfies`, each entry is checked while the exact keys are kept; a plain type annotation
 * would widen them to `string`, and `CatalogGame` would no longer name the games. The second half
 * of the check demands an entry for each `RoomGame`, so a game can't be added to the rooms without
 * a title and colours. Ids tell the games apart, not titles: `memory` and `memory-solo` have the
 * same titles but different colours. The order of the keys is also the order of `catalog`.
 */
const entries = {
  scoreboard: {
    icon: 'ui-trophy',
    color: ['#FFF4E6', '#F3C89B'],
    titles: {
      ar: 'الدفتر',
      en: 'Score Book',
      nl: 'Scoreboekje',
      de: 'Punkteheft',
      fr: 'Le carnet',
    },
  },
  who: {
    color: ['#FF8A7E', '#E8392C'],
    titles: {
      ar: 'مين فينا؟',
      en: 'Who among us?',
      nl: 'Wie van ons?',
      de: 'Wer von uns?',
      fr: 'Qui parmi nous ?',
    },
  },
  proverb: {
    color: ['#8DF5DD', '#1FB88C'],
    titles: {
      ar: 'كمّل المثل',
      en: 'Finish the proverb',
      nl: 'Maak het spreekwoord af',
      de: 'Sprichwort ergänzen',
      fr: 'Complète le proverbe',
    },
  },
  two: {
    color: ['#FFE08A', '#E5A91E'],
    titles: {
      ar: 'يا هيك يا هيك',
      en: 'This or that',
      nl: 'Dit of dat',
      de: 'Dies oder das',
      fr: 'Ceci ou cela',
    },
  },
  number: {
    color: ['#9DB9FF', '#2F55D0'],
    titles: {
      ar: 'خمّن الرقم',
      en: 'Guess the number',
      nl: 'Raad het getal',
      de: 'Zahl schätzen',
      fr: 'Devine le nombre',
    },
  },
  write: {
    color: ['#B48CFF', '#5A34AE'],
    titles: {
      ar: 'مين قال هالشي؟',
      en: 'Who said that?',
      nl: 'Wie zei dat?',
      de: 'Wer hat das gesagt?',
      fr: 'Qui a dit ça ?',
    },
  },
  banned: {
    color: ['#FF7A9C', '#D9264F'],
    titles: {
      ar: 'الكلمة الممنوعة',
      en: 'Forbidden word',
      nl: 'Verboden woord',
      de: 'Verbotenes Wort',
      fr: 'Le mot interdit',
    },
  },
  charades: {
    color: ['#FF8A7E', '#E8392C'],
    titles: {
      ar: 'احزر الفيلم',
      en: 'Guess the film',
      nl: 'Raad de film',
      de: 'Film erraten',
      fr: 'Devine le film',
    },
  },
  chain: {
    color: ['#8DF5DD', '#1FB88C'],
    titles: {
      ar: 'سلسلة الكلمات',
      en: 'Word chain',
      nl: 'Woordketting',
      de: 'Wortkette',
      fr: 'Chaîne de mots',
    },
  },
  yesno: {
    color: ['#FF7A9C', '#D9264F'],
    titles: {
      ar: 'ما بيصير تقول إي',
      en: 'No yes or no',
      nl: 'Geen ja of nee',
      de: 'Kein Ja oder Nein',
      fr: 'Ni oui ni non',
    },
  },
  memory: {
    color: ['#B48CFF', '#5A34AE'],
    titles: { ar: 'ذاكرة', en: 'Memory', nl: 'Geheugen', de: 'Memory', fr: 'Mémoire' },
  },
  ludo: {
    color: ['#FFE08A', '#E5A91E'],
    titles: { ar: 'لودو', en: 'Ludo', nl: 'Ludo', de: 'Ludo', fr: 'Ludo' },
  },
  tawla: {
    icon: 'ui-dice',
    color: ['#FFD9CC', '#FF9A86'],
    titles: { ar: 'طاولة', en: 'Tawla', nl: 'Tawla', de: 'Tawla', fr: 'Tawla' },
  },
  daily: {
    color: ['#8DF5DD', '#1FB88C'],
    titles: {
      ar: 'مثل اليوم',
      en: 'Daily proverb',
      nl: 'Spreekwoord van de dag',
      de: 'Sprichwort des Tages',
      fr: 'Proverbe du jour',
    },
  },
  shedding: {
    color: ['#8DF5DD', '#1FB88C'],
    titles: {
      ar: 'ورق نوفرة',
      en: 'Lumora Cards',
      nl: 'Lumora-kaarten',
      de: 'Lumora-Karten',
      fr: 'Cartes Lumora',
    },
  },
  trix: {
    color: ['#B48CFF', '#41209B'],
    titles: { ar: 'تركس', en: 'Trix', nl: 'Trix', de: 'Trix', fr: 'Trix' },
  },
  'color-cards': {
    color: ['#FF8A7E', '#3DE0B0'],
    titles: { ar, en: latin, nl: latin, de: latin, fr: latin },
  },
  tarneeb: {
    color: ['#7BE8C4', '#11795C'],
    titles: { ar: 'طرنيب', en: 'Tarneeb', nl: 'Tarneeb', de: 'Tarneeb', fr: 'Tarneeb' },
  },
  domino: {
    color: ['#8DF5DD', '#1FB88C'],
    titles: { ar: 'دومينو', en: 'Dominoes', nl: 'Domino', de: 'Domino', fr: 'Dominos' },
  },
  xo: {
    color: ['#9DB9FF', '#2F55D0'],
    titles: {
      ar: 'إكس أو',
      en: 'Tic-tac-toe',
      nl: 'Boter-kaas-en-eieren',
      de: 'Drei gewinnt',
      fr: 'Morpion',
    },
  },
  challenge: {
    color: ['#FF8A7E', '#E8392C'],
    titles: {
      ar: 'تحدّي الأمثال',
      en: 'Proverb challenge',
      nl: 'Spreekwoordduel',
      de: 'Sprichwort-Duell',
      fr: 'Défi des proverbes',
    },
  },
  suggest: {
    icon: 'ui-sparkle',
    color: ['#252B66', '#1A1E47'],
    titles: {
      ar: 'اقترح لعبة',
      en: 'Suggest a game',
      nl: 'Stel een spel voor',
      de: 'Spiel vorschlagen',
      fr: 'Proposer un jeu',
    },
  },
  speed: {
    color: ['#FFE08A', '#E5A91E'],
    titles: {
      ar: 'سؤال السرعة',
      en: 'Quick question',
      nl: 'Snelle vraag',
      de: 'Schnelle Frage',
      fr: 'Question éclair',
    },
  },
  'memory-solo': {
    color: ['#9DB9FF', '#2F55D0'],
    titles: { ar: 'ذاكرة', en: 'Memory', nl: 'Geheugen', de: 'Memory', fr: 'Mémoire' },
  },
} satisfies Record<string, Entry> & Record<RoomGame, Entry>;

/** The ids of all games, without the tile for suggesting a new game. */
export type CatalogGame = Exclude<keyof typeof entries, 'suggest'>;

/** All games of the app, and the tile for suggesting a new game. */
export const catalog: readonly CatalogEntry[] = Object.entries<Entry>(entries).map(
  ([id, entry]) => ({ ...entry, id, icon: gameIconName(id, entry.icon) }),
);

/**
 * Compares the id exactly and returns undefined for one that is not in the table. Callers choose
 * how to treat that: `gameTitle` falls back to the id, so "xo" gives "Tic-tac-toe" in English and
 * an unknown "abc" stays "abc", while the tiles of the library take the entry for granted.
 */
export const catalogEntry = (id: string): CatalogEntry | undefined =>
  catalog.find((entry) => entry.id === id);

/** Returns the title of a game, or its id if the app does not know the game. */
export const gameTitle = (id: string, lang: Locale): string => catalogEntry(id)?.titles[lang] ?? id;
