/**
 * The second half of a double tap comes within this time, which is too short to read a new page and
 * answer it.
 */
const DOUBLE_TAP_MS = 300;
/** Even quick players take at least this long until they press the next button. */
export const QUICK_MS = 500;
/**
 * How long a finger has to rest before it may press something on a new page, if it kept tapping on
 * the old one or could do harm.
 */
const REST_MS = 700;
/** After this time a touch counts, even if the finger has never stopped tapping. */
const LONGEST_MS = 2000;
/**
 * The two halves of a double tap lie within this distance in pixels. Touches further apart count as
 * meant for different buttons.
 */
const REACH = 48;
/** If the page changes later than this after a touch, it counts as having changed by itself. */
const ANSWER_MS = 500;
/** An older time stamp is ignored, as it probably comes from a wrong clock. */
const LATEST_MS = 10_000;

type Place = { pageX: number; pageY: number };
/**
 * `down` is when the finger touched the screen, `heard` when the page was told, which takes a busy
 * page some time. `longRest`: whether the finger has to rest for `REST_MS` before it may press
 * something on a new page; otherwise `QUICK_MS` is enough.
 */
type Touch = Place & { down: number; heard: number; longRest: boolean };

/**
 * What one tap too many would do after the page has changed: press the same button again, give the
 * next player the same answer, answer a question unread, or do harm. The first is ignored as
 * the second half of a double tap, the next also as that of a slow one. The others are ignored until
 * the finger has rested: with `unread` only if it kept tapping, with `harm` in any case.
 */
export type Mishap = 'repeat' | 'same-answer' | 'unread' | 'harm';

let last: Touch = { pageX: 0, pageY: 0, down: -Infinity, heard: -Infinity, longRest: false };
/** When the page had done what the last press asked for; infinite while it is still busy with that. */
let answered = -Infinity;
/** The last change of the page, until a touch has counted after it. */
let change: { at: number; byItself: boolean; toRest: boolean } | null = null;

const isNear = ({ pageX, pageY }: Place, at: number) =>
  Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH && at - last.heard < LONGEST_MS;

/** Starts to ignore touches for a while, because the page has changed. */
export function beginPause(mishap: Mishap = 'repeat'): void {
  const isSameAnswer = mishap === 'same-answer';
  // Players who know the next question tap on before a slow phone shows it.
  const at = isSameAnswer ? last.down : performance.now();
  if (isSameAnswer) last.longRest = false;
  if (mishap === 'harm') last.longRest = true;
  // A further, harmless change must not shorten a pause in which the finger has to rest.
  const toRest = mishap !== 'repeat' || change?.toRest === true;
  change = { at, byItself: at - last.heard > ANSWER_MS, toRest };
}

/**
 * Returns for how many more milliseconds a touch at this place is ignored; zero or less if it
 * counts. Touches far from the last one count at once, unless the page has changed by itself.
 */
export function pauseLeft(place: Place = last, at = performance.now()): number {
  if (!change) return 0;
  const near = isNear(place, at);
  const doubleTap = near || change.byItself ? change.at + DOUBLE_TAP_MS : 0;
  const rested = last.down + (last.longRest ? REST_MS : QUICK_MS);
  const rest = near && change.toRest ? Math.min(rested, change.at + LONGEST_MS) : 0;
  return Math.max(doubleTap, rest) - at;
}

/**
 * Returns the touch, or null if it is ignored. Must be called exactly once for each touch.
 * `hasChanged` tells whether the button that the last touch met has made way for something else.
 */
export function beginTouch(
  place: Place,
  timeStamp: number,
  hasChanged: () => boolean,
): Touch | null {
  const { pageX, pageY } = place;
  const heard = performance.now();
  const late = heard - timeStamp;
  const isDated = late >= 0 && late < LATEST_MS;
  const down = isDated ? timeStamp : heard;
  // Without a time stamp, both touches are compared by the time at which the page heard of them.
  if (!isDated) last.down = last.heard;
  const near = isNear(place, down);
  // For touches far from the last one, the time counts at which the page heard of them, so that a
  // quick player's next button works after a slow answer.
  const at = near ? down : heard;
  const isSecondHalf = near && at < answered + DOUBLE_TAP_MS && hasChanged();
  const ignored = isSecondHalf || pauseLeft(place, at) > 0;
  const hasSeen = change !== null && at - change.at >= DOUBLE_TAP_MS;
  // Once the player has tapped without having seen the change, each ignored tap keeps it so.
  const longRest = near && (!hasSeen || (ignored && last.longRest));
  // If a short rest is enough, an ignored touch does not prolong the pause.
  if (!ignored || longRest) last = { pageX, pageY, down, heard, longRest };
  if (ignored) return null;
  change = null;
  return last;
}

/**
 * Must be called when a touch that counts presses something, before the page acts on it: a slow page
 * shows the old buttons until then.
 */
export function endTouch(): void {
  answered = Infinity;
  setTimeout(() => (answered = performance.now()));
}

/**
 * Whether the click of this touch would press something new, although the finger has to rest longer
 * before it may do that: the page has changed meanwhile. `hasChanged` tells whether the button under
 * the finger has made way.
 */
export const isOvertaken = ({ longRest, heard }: Touch, hasChanged: () => boolean): boolean =>
  longRest && ((change !== null && change.at >= heard) || hasChanged());

/**
 * Returns the name by which a button is compared with itself, to tell whether it still does the
 * same. The text alone does not tell: each player's "×" looks alike, and a switch shows another mark
 * after each press. A button without text is a place on a board, where the label tells what lies
 * there now; that may change with each press, so it does not count.
 */
export const knownAs = ({ textContent }: { textContent: string | null }, label?: string | null) =>
  textContent && (label ?? textContent);
