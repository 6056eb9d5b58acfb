import { COLOR_CARDS_NAME } from '@/cards/colors/rules';
import { byLocale, type Locale, type LocaleRow } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import { gameIconName, type IconName } from '@/packages/ui/pictures';

export type CatalogEntry = {
  id: string;
  icon: IconName;
  /** The two colours of the tile's gradient, beginning at the top. */
  color: readonly [string, string];
  titles: Record<Locale, string>;
};

type Row = readonly [icon: IconName, from: string, to: string, ...titles: LocaleRow];

const { ar, latin } = COLOR_CARDS_NAME;

const rows = {
  scoreboard: [
    'ui-trophy',
    '#FFF4E6',
    '#F3C89B',
    'الدفتر',
    'Score Book',
    'Scoreboekje',
    'Punkteheft',
    'Le carnet',
  ],
  who: [
    'ui-cards',
    '#FF8A7E',
    '#E8392C',
    'مين فينا؟',
    'Who among us?',
    'Wie van ons?',
    'Wer von uns?',
    'Qui parmi nous ?',
  ],
  proverb: [
    'ui-cards',
    '#8DF5DD',
    '#1FB88C',
    'كمّل المثل',
    'Finish the proverb',
    'Maak het spreekwoord af',
    'Sprichwort ergänzen',
    'Complète le proverbe',
  ],
  two: [
    'ui-cards',
    '#FFE08A',
    '#E5A91E',
    'يا هيك يا هيك',
    'This or that',
    'Dit of dat',
    'Dies oder das',
    'Ceci ou cela',
  ],
  number: [
    'ui-cards',
    '#9DB9FF',
    '#2F55D0',
    'خمّن الرقم',
    'Guess the number',
    'Raad het getal',
    'Zahl schätzen',
    'Devine le nombre',
  ],
  write: [
    'ui-cards',
    '#B48CFF',
    '#5A34AE',
    'مين قال هالشي؟',
    'Who said that?',
    'Wie zei dat?',
    'Wer hat das gesagt?',
    'Qui a dit ça ?',
  ],
  banned: [
    'ui-cards',
    '#FF7A9C',
    '#D9264F',
    'الكلمة الممنوعة',
    'Forbidden word',
    'Verboden woord',
    'Verbotenes Wort',
    'Le mot interdit',
  ],
  charades: [
    'ui-cards',
    '#FF8A7E',
    '#E8392C',
    'احزر الفيلم',
    'Guess the film',
    'Raad de film',
    'Film erraten',
    'Devine le film',
  ],
  chain: [
    'ui-cards',
    '#8DF5DD',
    '#1FB88C',
    'سلسلة الكلمات',
    'Word chain',
    'Woordketting',
    'Wortkette',
    'Chaîne de mots',
  ],
  yesno: [
    'ui-cards',
    '#FF7A9C',
    '#D9264F',
    'ما بيصير تقول إي',
    'No yes or no',
    'Geen ja of nee',
    'Kein Ja oder Nein',
    'Ni oui ni non',
  ],
  memory: ['ui-cards', '#B48CFF', '#5A34AE', 'ذاكرة', 'Memory', 'Geheugen', 'Memory', 'Mémoire'],
  ludo: ['ui-cards', '#FFE08A', '#E5A91E', 'لودو', 'Ludo', 'Ludo', 'Ludo', 'Ludo'],
  tawla: ['ui-dice', '#FFD9CC', '#FF9A86', 'طاولة', 'Tawla', 'Tawla', 'Tawla', 'Tawla'],
  daily: [
    'ui-cards',
    '#8DF5DD',
    '#1FB88C',
    'مثل اليوم',
    'Daily proverb',
    'Spreekwoord van de dag',
    'Sprichwort des Tages',
    'Proverbe du jour',
  ],
  shedding: [
    'ui-cards',
    '#8DF5DD',
    '#1FB88C',
    'ورق نوفرة',
    'Lumora Cards',
    'Lumora-kaarten',
    'Lumora-Karten',
    'Cartes Lumora',
  ],
  trix: ['ui-cards', '#B48CFF', '#41209B', 'تركس', 'Trix', 'Trix', 'Trix', 'Trix'],
  'color-cards': ['ui-cards', '#FF8A7E', '#3DE0B0', ar, latin, latin, latin, latin],
  tarneeb: ['ui-cards', '#7BE8C4', '#11795C', 'طرنيب', 'Tarneeb', 'Tarneeb', 'Tarneeb', 'Tarneeb'],
  domino: ['ui-cards', '#8DF5DD', '#1FB88C', 'دومينو', 'Dominoes', 'Domino', 'Domino', 'Dominos'],
  xo: [
    'ui-cards',
    '#9DB9FF',
    '#2F55D0',
    'إكس أو',
    'Tic-tac-toe',
    'Boter-kaas-en-eieren',
    'Drei gewinnt',
    'Morpion',
  ],
  challenge: [
    'ui-cards',
    '#FF8A7E',
    '#E8392C',
    'تحدّي الأمثال',
    'Proverb challenge',
    'Spreekwoordduel',
    'Sprichwort-Duell',
    'Défi des proverbes',
  ],
  suggest: [
    'ui-sparkle',
    '#252B66',
    '#1A1E47',
    'اقترح لعبة',
    'Suggest a game',
    'Stel een spel voor',
    'Spiel vorschlagen',
    'Proposer un jeu',
  ],
  speed: [
    'ui-cards',
    '#FFE08A',
    '#E5A91E',
    'سؤال السرعة',
    'Quick question',
    'Snelle vraag',
    'Schnelle Frage',
    'Question éclair',
  ],
  'memory-solo': [
    'ui-cards',
    '#9DB9FF',
    '#2F55D0',
    'ذاكرة',
    'Memory',
    'Geheugen',
    'Memory',
    'Mémoire',
  ],
} as const satisfies Record<string, Row> & Record<RoomGame, Row>;

/** The ids of all games, without the tile for suggesting a new game. */
export type CatalogGame = Exclude<keyof typeof rows, 'suggest'>;

/** All games of the app, and the tile for suggesting a new game. */
export const catalog: readonly CatalogEntry[] = Object.entries(rows).map(
  ([id, [icon, from, to, ...titles]]) => ({
    id,
    icon: gameIconName(id, icon),
    color: [from, to],
    titles: byLocale(titles),
  }),
);

export const catalogEntry = (id: string): CatalogEntry | undefined =>
  catalog.find((entry) => entry.id === id);

/** Returns the title of a game, or its id if the app does not know the game. */
export const gameTitle = (id: string, lang: Locale): string => catalogEntry(id)?.titles[lang] ?? id;
