import { renderDeltas, renderLine } from '@/scorebook/engine/lines/render-line';

/**
 * Joins each suit, mark, name and number to the word before it, so that no line break comes between
 * them.
 */
const inPieces = (line: string): string => line.replace(/([^·]) (?=[♠♥♦♣✓✗\u2066])/g, '$1\u00A0');

/** The text of `renderLine` for the screen, with these no-break spaces. */
export const shownLine = (...round: Parameters<typeof renderLine>): string =>
  inPieces(renderLine(...round));

/** The text of `renderDeltas` for the screen, with these no-break spaces. */
export const shownDeltas = (...round: Parameters<typeof renderDeltas>): string =>
  inPieces(renderDeltas(...round));
