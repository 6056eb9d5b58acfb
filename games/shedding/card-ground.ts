import { catalogEntry } from '@/games/library/catalog';

/** The colours of the game's tile in the list of games, for cards that are drawn as tiles. */
export const cardGround = catalogEntry('shedding')!.color;
