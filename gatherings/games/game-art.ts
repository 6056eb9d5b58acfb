/*
 * Gives each game tile its picture, background colours and ink. The picture and colours are looked
 * up by game, while the ink comes from a list here; the score book, which is no game, has fixed
 * art of its own.
 */
import type { RoomGame } from '@/contracts/table/games';
import { catalogEntry } from '@/games/library/catalog';
import { hues } from '@/packages/ui/palette';
import { gameIconName, type IconName } from '@/packages/ui/pictures';

/** The games that `AllGamesSheet` offers to the host, in this order. */
export const gatheringGameIds = [
  'who',
  'two',
  'xo',
  'memory',
  'proverb',
  'number',
  'write',
  'ludo',
  'domino',
  'chain',
  'yesno',
  'speed',
  'banned',
  'charades',
  'color-cards',
  'tarneeb',
  'trix',
] as const satisfies readonly RoomGame[];

const LIGHT = hues.ivory;
const DARK = hues.midnight;
/**
 * Games missing from this list get dark ink.
 */
const lightInk: readonly RoomGame[] = [
  'who',
  'xo',
  'memory',
  'number',
  'write',
  'yesno',
  'banned',
  'charades',
  'trix',
  'shedding',
];

export type TileArt = {
  icon: IconName;
  colors: readonly [top: string, bottom: string];
  ink: string;
};

/**
 * The game must have a catalog entry: without one, reading `color` throws.
 */
export function gatheringGameArt(game: RoomGame): TileArt {
  return {
    icon: gameIconName(game),
    colors: catalogEntry(game)!.color,
    ink: lightInk.includes(game) ? LIGHT : DARK,
  };
}

export const notebookArt: TileArt = {
  icon: 'ui-cards',
  colors: [hues.straw, '#C98A1B'],
  ink: DARK,
};
