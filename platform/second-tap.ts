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

type Place = { pageX: number; pageY: number };

/**
 * Whether a touch that began there now would count for nothing. A quick finger that goes on to another
 * button is heard, unless the page has changed by itself.
 */
export function isPaused({ pageX, pageY }: Place): boolean {
  const isNear = Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH;
  return performance.now() < change.at + DOUBLE_TAP_MS && (isNear || change.byItself);
}

/** The same for a touch that begins; asked once for each. */
export function isSecondTap({ pageX, pageY }: Place): boolean {
  if (isPaused({ pageX, pageY })) return true;
  last = { pageX, pageY, at: performance.now() };
  return false;
}
