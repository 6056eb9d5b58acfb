import { renderLine } from '@/scorebook/engine/lines/render-line';

/** The line of a round, in which no suit and no ✓ is left alone on the next line. */
export const shownLine = (...round: Parameters<typeof renderLine>): string =>
  renderLine(...round).replace(/([^·]) (?=[♠♥♦♣✓✗])/g, '$1\u00A0');
