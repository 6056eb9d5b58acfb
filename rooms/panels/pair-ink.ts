import { hues } from '@/packages/ui/palette';

/**
 * Returns the colour for one of two pairs. As at the card tables, the player's own pair is mint.
 */
export const pairInk = (own: boolean): string => (own ? hues.jade : hues.salmon);
