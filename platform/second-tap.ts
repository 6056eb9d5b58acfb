/** How long the second half of a double tap may take. Nobody answers so soon what has just come. */
const DOUBLE_TAP_MS = 300;
/** Quick players go on to the next button after this time. */
const QUICK_MS = 500;
/** Whoever has tapped on while nothing happened stops some time after it did. */
const REST_MS = 700;
/** However long they tap on, they are heard by then. */
const LONGEST_MS = 2000;
/** A finger taps twice within this distance. The next button lies further away. */
const REACH = 48;
/** Whatever changes later than that after a touch was not brought by it. */
const ANSWER_MS = 500;
/** A touch from longer ago was dated by a clock that is off. */
const LATEST_MS = 10_000;

type Place = { pageX: number; pageY: number };
/** A busy page hears of a finger some time after it went down. */
type Touch = Place & { down: number; heard: number; tapsOn: boolean };

/**
 * What has come under the finger. A `fresh` step only keeps double taps away. Where it is `awaited`
 * over a slow line, a finger that was tapping on has to rest first; where a tap too many is `risky`,
 * every finger has to.
 */
export type GuardKind = 'fresh' | 'awaited' | 'risky';

let last: Touch = { pageX: 0, pageY: 0, down: -Infinity, heard: -Infinity, tapsOn: false };
/** Until a touch has answered it. */
let change: { at: number; byItself: boolean; toRest: boolean } | null = null;

const isNear = ({ pageX, pageY }: Place, at: number) =>
  Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH && at - last.heard < LONGEST_MS;

/** From now on, touches there count for nothing for a while. */
export function beginPause(step: GuardKind = 'fresh'): void {
  const at = performance.now();
  if (step === 'risky') last.tapsOn = true;
  // What else changes meanwhile makes no pause shorter.
  const toRest = step !== 'fresh' || change?.toRest === true;
  change = { at, byItself: at - last.heard > ANSWER_MS, toRest };
}

/** How long a touch there counts for nothing. Other buttons answer at once, unless the page has changed by itself. */
export function pauseLeft(place: Place = last, at = performance.now()): number {
  if (!change) return 0;
  const near = isNear(place, at);
  const doubleTap = near || change.byItself ? change.at + DOUBLE_TAP_MS : 0;
  const rested = last.down + (last.tapsOn ? REST_MS : QUICK_MS);
  const rest = near && change.toRest ? Math.min(rested, change.at + LONGEST_MS) : 0;
  return Math.max(doubleTap, rest) - at;
}

/** The touch that begins there, or null where it counts for nothing; asked once for each. */
export function beginTouch(place: Place, timeStamp: number): Touch | null {
  const { pageX, pageY } = place;
  const heard = performance.now();
  const late = heard - timeStamp;
  const isDated = late >= 0 && late < LATEST_MS;
  const down = isDated ? timeStamp : heard;
  // Two fingers are compared by the same clock.
  if (!isDated) last.down = last.heard;
  const near = isNear(place, down);
  // A slow answer looks like a change by itself: a quick player's next button must not pay for it.
  const at = near ? down : heard;
  const ignored = pauseLeft(place, at) > 0;
  const hasSeen = change !== null && at - change.at >= DOUBLE_TAP_MS;
  const tapsOn = near && (!hasSeen || (ignored && last.tapsOn));
  // A quick player's early touch makes the pause no longer.
  if (!ignored || tapsOn) last = { pageX, pageY, down, heard, tapsOn };
  if (ignored) return null;
  change = null;
  return last;
}

/** Whether the finger was tapping on and still down when what it lies on now came under it. */
export const isOvertaken = ({ tapsOn, heard }: Touch): boolean =>
  tapsOn && change !== null && change.at >= heard;
