import { hues } from '@/packages/ui/palette';

/** The colours of two pairs are those of the card tables: a player's own side is mint. */
export const pairInk = (own: boolean): string => (own ? hues.jade : hues.salmon);
