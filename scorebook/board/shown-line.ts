import { renderDeltas, renderLine } from '@/scorebook/engine/lines/render-line';

/** Leaves no suit, no tick and no points alone on the next line. */
const inPieces = (line: string): string => line.replace(/([^·]) (?=[♠♥♦♣✓✗\u2066])/g, '$1\u00A0');

/** A round as it is drawn. */
export const shownLine = (...round: Parameters<typeof renderLine>): string =>
  inPieces(renderLine(...round));

/** The same for its changes alone. */
export const shownDeltas = (...round: Parameters<typeof renderDeltas>): string =>
  inPieces(renderDeltas(...round));
