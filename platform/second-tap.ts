/** How long the second half of a double tap may take. */
export const DOUBLE_TAP_MS = 300;
/** A finger taps twice within this distance. The next button lies further away. */
const REACH = 48;
/** Whatever changes later than that after a touch was not brought by it. */
const ANSWER_MS = 500;

let last = { pageX: 0, pageY: 0, at: -Infinity };
let change = { at: -Infinity, byItself: false };

export function beginPause(): void {
  const at = performance.now();
  change = { at, byItself: at - last.at > ANSWER_MS };
}

/**
 * Whether a touch that begins there counts for nothing; asked once for each. A quick finger that goes on
 * to another button is heard, unless the page has changed by itself.
 */
export function isSecondTap({ pageX, pageY }: { pageX: number; pageY: number }): boolean {
  const at = performance.now();
  const isNear = Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH;
  if (at < change.at + DOUBLE_TAP_MS && (isNear || change.byItself)) return true;
  last = { pageX, pageY, at };
  return false;
}
