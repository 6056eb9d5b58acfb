/*
 * Lists the games offered at a gathering and gives a game its tile. The icon and the colors are
 * looked up elsewhere by the game's id, while the ink is chosen here.
 */
import type { RoomGame } from '@/contracts/table/games';
import { catalogEntry } from '@/games/library/catalog';
import { gameIconName } from '@/packages/ui/pictures';

/** The games of a gathering, in the order in which they are offered. */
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

const LIGHT = '#FFF4E6';
const DARK = '#0F1233';
/**
 * Games that are not in this list get dark ink.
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

export type TileArt = { icon: string; colors: readonly [top: string, bottom: string]; ink: string };

/**
 * The game must have a catalog entry: the lookup is asserted, and reading the color of a missing
 * entry would throw.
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
  colors: ['#FFE08A', '#C98A1B'],
  ink: DARK,
};
