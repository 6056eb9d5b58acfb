/*
 * Holds which games the library offers, in which situations, for how many players and for how
 * long, and turns this into tiles and labels. The facts say what a game can do, while a separate
 * list for each tab says where its tile stands; gridTiles joins the two by id. Counting goes
 * through the same tiles, so a game is counted only if a tab shows it. The labels put each range
 * into a left-to-right unit and add a word in the chosen language.
 */
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import { leftToRight } from '@/packages/ui/numbers';
import { pluralForm } from '@/words/plurals';

import type { CatalogGame } from './catalog';
import { SITUATIONS, type Situation, type TileOpen } from './tile';

type Range = readonly [min: number, max: number];
/**
 * The field computer is either true or absent, so a variant without computer players simply leaves
 * it out.
 */
export type Variant = { open: TileOpen; players: Range; computer?: true };
export type GameFact = {
  id: CatalogGame;
  minutes: Range | null;
  /**
   * A situation without a key keeps the game out of that tab.
   */
  variants: Partial<Record<Situation, Variant>>;
};
export type GridTile = Variant & Pick<GameFact, 'id' | 'minutes'>;

/**
 * The rest parameter takes the two ends of the range as plain arguments: local('ludo', 2, 4) gives
 * players [2, 4].
 */
const local = (id: string, ...players: Range): Variant => ({
  open: { kind: 'local', id },
  players,
});
const room = (game: RoomGame, ...players: Range): Variant => ({
  open: { kind: 'room', game },
  players,
});

/** A card game, in which computer players can take the empty chairs. */
const cardTable = (game: RoomGame, ...players: Range): GameFact['variants'] => ({
  phones: { ...room(game, ...players), computer: true },
  solo: { open: { kind: 'solo', game }, players: [1, 1], computer: true },
});
/** A game for one phone that can be played at an online table as well. */
const both = (game: RoomGame, ...players: Range): GameFact['variants'] => ({
  table: local(game, ...players),
  phones: room(game, ...players),
});

/**
 * The order here has no effect on the screen. A new game also needs its id in TILE_ORDER under
 * each situation for which it has a variant, or its tile never appears.
 */
export const GAME_FACTS: readonly GameFact[] = [
  { id: 'scoreboard', minutes: null, variants: { table: local('scoreboard', 2, 8) } },
  { id: 'trix', minutes: [45, 90], variants: cardTable('trix', 1, 4) },
  { id: 'tarneeb', minutes: [20, 40], variants: cardTable('tarneeb', 1, 4) },
  { id: 'color-cards', minutes: [5, 15], variants: cardTable('color-cards', 2, 4) },
  { id: 'who', minutes: [10, 15], variants: both('who', 3, 8) },
  { id: 'two', minutes: [10, 15], variants: both('two', 3, 8) },
  { id: 'proverb', minutes: [5, 10], variants: both('proverb', 2, 8) },
  { id: 'number', minutes: [5, 10], variants: both('number', 2, 8) },
  { id: 'write', minutes: [10, 20], variants: both('write', 3, 8) },
  { id: 'banned', minutes: [10, 15], variants: both('banned', 4, 8) },
  { id: 'charades', minutes: [15, 30], variants: both('charades', 4, 8) },
  { id: 'chain', minutes: [5, 10], variants: both('chain', 2, 8) },
  { id: 'yesno', minutes: [10, 15], variants: both('yesno', 3, 8) },
  { id: 'shedding', minutes: [10, 20], variants: { table: local('shedding', 2, 4) } },
  { id: 'ludo', minutes: [20, 40], variants: both('ludo', 2, 4) },
  {
    id: 'tawla',
    minutes: [15, 40],
    variants: { table: local('tawla', 2, 2), solo: { ...local('tawla', 1, 1), computer: true } },
  },
  { id: 'domino', minutes: [15, 30], variants: both('domino', 2, 4) },
  { id: 'xo', minutes: [1, 3], variants: both('xo', 2, 2) },
  { id: 'memory', minutes: [5, 10], variants: both('memory', 2, 2) },
  {
    id: 'challenge',
    minutes: [3, 5],
    variants: {
      table: local('challenge', 2, 2),
      phones: { open: { kind: 'challenge' }, players: [2, 2] },
    },
  },
  {
    id: 'speed',
    minutes: [2, 5],
    variants: { phones: room('speed', 2, 8), solo: local('speed', 1, 1) },
  },
  { id: 'daily', minutes: [1, 2], variants: { solo: local('daily', 1, 1) } },
  { id: 'memory-solo', minutes: [2, 5], variants: { solo: local('memory-solo', 1, 1) } },
];

/**
 * The type demands a list for each situation, but not that a list is complete: the compiler
 * accepts a game that was forgotten here, and only the test notices it.
 */
const TILE_ORDER: Record<Situation, readonly CatalogGame[]> = {
  table: [
    'scoreboard',
    'who',
    'two',
    'charades',
    'banned',
    'write',
    'proverb',
    'number',
    'yesno',
    'chain',
    'shedding',
    'tawla',
    'ludo',
    'domino',
    'xo',
    'memory',
    'challenge',
  ],
  phones: [
    'trix',
    'tarneeb',
    'color-cards',
    'who',
    'two',
    'charades',
    'banned',
    'write',
    'proverb',
    'number',
    'yesno',
    'chain',
    'ludo',
    'domino',
    'speed',
    'xo',
    'memory',
    'challenge',
  ],
  solo: ['trix', 'tarneeb', 'color-cards', 'tawla', 'daily', 'speed', 'memory-solo'],
};

/**
 * Returns the tiles of one tab in display order, as a new array on each call. For 'solo' without
 * solo tables it gives tawla, daily, speed and memory-solo: the card games drop out, while tawla
 * stays because its solo variant opens with kind 'local'.
 */
export function gridTiles(
  situation: Situation,
  { soloTables }: { soloTables: boolean },
): GridTile[] {
  return TILE_ORDER[situation].flatMap((id) => {
    const fact = GAME_FACTS.find((game) => game.id === id);
    const variant = fact?.variants[situation];
    // An empty array makes flatMap leave the tile out, so an id without facts or without a variant
    // for this tab is skipped silently.
    if (!fact || !variant || (variant.open.kind === 'solo' && !soloTables)) return [];
    return [{ id, minutes: fact.minutes, ...variant }];
  });
}

/**
 * Returns how many games the library offers in all. Memory for one player counts as a game of its
 * own.
 */
export function countGames(options: { soloTables: boolean }): number {
  // The set removes games that stand in several tabs: with solo tables, 42 tiles come from 23
  // games.
  return new Set(SITUATIONS.flatMap((each) => gridTiles(each, options).map(({ id }) => id))).size;
}

/**
 * A record over Locale makes a newly added language a type error until it has its word here.
 */
const justYou: Record<Locale, string> = {
  ar: 'لحالك',
  en: 'Just you',
  nl: 'Alleen jij',
  de: 'Nur du',
  fr: 'Toi seul',
};
const playersWord: Record<Locale, string> = {
  ar: 'لاعبين',
  en: 'players',
  nl: 'spelers',
  de: 'Personen',
  fr: 'joueurs',
};
/**
 * Arabic is left out because its word depends on the number, which minutesLabel looks at.
 */
const minutesWord: Record<Exclude<Locale, 'ar'>, string> = {
  en: 'min',
  nl: 'min',
  de: 'Min.',
  fr: 'min',
};

/** Keeps a range in left-to-right order inside Arabic text, or 2–4 would be shown as 4–2. */
const range = ([min, max]: Range) => leftToRight(min === max ? min : `${min}–${max}`);

export function playersLabel(players: Range, lang: Locale): string {
  // Only the upper end decides: [1, 1] gives 'Just you', but [1, 4] still gives '1–4 players'.
  return players[1] === 1 ? justYou[lang] : `${range(players)} ${playersWord[lang]}`;
}

export function minutesLabel(minutes: Range | null, lang: Locale): string {
  // A game without a set length, such as the scoreboard, gets an empty label instead of a lone
  // unit.
  if (!minutes) return '';
  // The word follows the upper end, which stands last in the range: for 3–5 the form is chosen by
  // 5.
  const word = lang === 'ar' ? pluralForm(lang, minutes[1], ['دقيقة', 'دقايق']) : minutesWord[lang];
  return `${range(minutes)} ${word}`;
}
