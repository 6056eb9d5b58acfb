import { catalogEntry } from '@/games/library/catalog';

/** The shades of the game's own tile, for cards that are drawn as tiles. */
export const cardGround = catalogEntry('shedding')!.color;
