import { renderDeltas, renderLine } from '@/scorebook/engine/lines/render-line';

/**
 * Joins each suit, mark and signed number to the word before it by a no-break space, so that none
 * of them stands alone on the next line, and no line begins with a dot.
 */
const keepTogether = (line: string): string =>
  line.replace(/([^·]) (?=[♠♥♦♣✓✗·\u2066])/g, '$1\u00A0');

/** The text of `renderLine` for the screen, with the no-break spaces of `keepTogether`. */
export const shownLine = (...round: Parameters<typeof renderLine>): string =>
  keepTogether(renderLine(...round));

/** The text of `renderDeltas` for the screen, with the no-break spaces of `keepTogether`. */
export const shownDeltas = (...round: Parameters<typeof renderDeltas>): string =>
  keepTogether(renderDeltas(...round));
