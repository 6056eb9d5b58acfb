/** How long the second half of a double tap may take. */
const DOUBLE_TAP_MS = 300;
/** Whoever has tapped on while nothing happened stops some time after it did. */
const REST_MS = 700;
/** However long they tap on, they are heard by then. */
const LONGEST_MS = 2000;
/** A finger taps twice within this distance. The next button lies further away. */
const REACH = 48;
/** Whatever changes later than that after a touch was not brought by it. */
const ANSWER_MS = 500;

type Place = { pageX: number; pageY: number };

const NO_CHANGE = { at: -Infinity, byItself: false, restBy: -Infinity };

let last = { pageX: 0, pageY: 0, at: -Infinity, again: false };
let change = NO_CHANGE;

const isNear = ({ pageX, pageY }: Place) =>
  Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH;

/** `toRest`: a finger that taps on at the same spot has to rest before it is heard. */
export function beginPause(toRest = false): void {
  const at = performance.now();
  change = {
    at,
    byItself: at - last.at > ANSWER_MS,
    // What else changes meanwhile makes no pause shorter.
    restBy: toRest ? at + LONGEST_MS : change.restBy,
  };
}

/** How long a touch there counts for nothing. Other buttons answer at once, unless the page has changed by itself. */
export function pauseLeft(place: Place = last): number {
  const near = isNear(place);
  const doubleTap = near || change.byItself ? change.at + DOUBLE_TAP_MS : 0;
  const rest = near ? Math.min(last.at + REST_MS, change.restBy) : 0;
  return Math.max(doubleTap, rest) - performance.now();
}

/** Whether a touch that begins there counts for nothing; asked once for each. */
export function isSecondTap(place: Place): boolean {
  const { pageX, pageY } = place;
  const ignored = pauseLeft(place) > 0;
  const again = isNear(place);
  if (!ignored) change = NO_CHANGE;
  if (!ignored || again) last = { pageX, pageY, at: performance.now(), again };
  return ignored;
}

/** Whether the finger was tapping on and still down when what it lies on now came under it. */
export const isOvertaken = (): boolean => last.again && change.at >= last.at;
