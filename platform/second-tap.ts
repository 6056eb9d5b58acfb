/**
 * The second half of a double tap comes within this time, which is too short to read a new page and
 * answer it.
 */
const DOUBLE_TAP_MS = 300;
/** Even quick players take at least this long until they press the next button. */
export const QUICK_MS = 500;
/** A slow second tap comes within this time. */
export const REST_MS = 700;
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
 * How the finger came to its last touch: after a rest, at a steady pace, or before the player can
 * have seen that the page had changed.
 */
type Pace = 'rested' | 'steady' | 'hasty';

/**
 * What one tap too many would do after the page has changed, from the mildest mishap to the worst
 * (`useTapGuard` describes them), and how long the finger then has to rest after its last touch,
 * before it may press something at the same place.
 */
const RESTS = {
  repeat: { rested: 0, steady: 0, hasty: 0 },
  'same-answer': { rested: QUICK_MS, steady: QUICK_MS, hasty: QUICK_MS },
  unread: { rested: QUICK_MS, steady: QUICK_MS, hasty: REST_MS },
  skip: { rested: REST_MS, steady: QUICK_MS, hasty: REST_MS },
  harm: { rested: REST_MS, steady: REST_MS, hasty: REST_MS },
} satisfies Record<string, Record<Pace, number>>;

export type Mishap = keyof typeof RESTS;

const mishaps = Object.keys(RESTS) as Mishap[];

/**
 * `down` is when the finger touched the screen, `heard` when the page was told, which takes a busy
 * page some time.
 */
type Touch = Place & { down: number; heard: number; pace: Pace };

let last: Touch = { pageX: 0, pageY: 0, down: -Infinity, heard: -Infinity, pace: 'rested' };
/** When the page had done what the last press asked for; infinite while it is still busy with that. */
let answered = -Infinity;
/** The last change of the page, until a touch has counted after it. */
let change: { at: number; byItself: boolean; mishap: Mishap } | null = null;

const isNear = ({ pageX, pageY }: Place, at: number) =>
  Math.hypot(pageX - last.pageX, pageY - last.pageY) < REACH && at - last.heard < LONGEST_MS;

/** Starts to ignore touches for a while, because the page has changed. */
export function beginPause(mishap: Mishap = 'repeat'): void {
  // Players who know the next question tap on before a slow phone shows it.
  const at = mishap === 'same-answer' ? last.down : performance.now();
  // A further, milder change must not shorten a pause in which the finger has to rest.
  const both = [mishap, change?.mishap ?? mishap].map((one) => mishaps.indexOf(one));
  const worst = mishaps[Math.max(...both)];
  change = { at, byItself: at - last.heard > ANSWER_MS, mishap: worst };
}

/**
 * Returns for how many more milliseconds a touch at this place is ignored; zero or less if it
 * counts. Touches far from the last one count at once, unless the page has changed by itself.
 */
export function pauseLeft(place: Place = last, at = performance.now()): number {
  if (!change) return 0;
  const near = isNear(place, at);
  const doubleTap = near || change.byItself ? change.at + DOUBLE_TAP_MS : 0;
  const rested = last.down + RESTS[change.mishap][last.pace];
  const rest = near ? Math.min(rested, change.at + LONGEST_MS) : 0;
  return Math.max(doubleTap, rest) - at;
}

/**
 * Returns the pace of a finger that comes back to the same place after `gap` milliseconds. `hasSeen`
 * tells whether the player can have seen the last change of the page.
 */
function paceOf(gap: number, hasSeen: boolean, ignored: boolean): Pace {
  if (!hasSeen) return 'hasty';
  // Where even a steady finger has to rest for long, it must do so after each ignored touch.
  const rests = RESTS[change?.mishap ?? 'repeat'];
  const isStrict = rests[last.pace === 'hasty' ? 'hasty' : 'steady'] === REST_MS;
  if (ignored && isStrict) return 'hasty';
  return gap >= QUICK_MS && gap < REST_MS ? 'steady' : 'rested';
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
  const pace = near ? paceOf(down - last.down, hasSeen, ignored) : 'rested';
  // An ignored touch prolongs the pause only if the finger has to rest longer for it.
  if (!ignored || pace !== 'rested') last = { pageX, pageY, down, heard, pace };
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
export function isOvertaken({ pace, heard }: Touch, hasChanged: () => boolean): boolean {
  const mishap = change && change.mishap !== 'repeat' ? change.mishap : 'unread';
  if (RESTS[mishap][pace] < REST_MS) return false;
  return (change !== null && change.at >= heard) || hasChanged();
}

/**
 * Returns the name by which a button is compared with itself, to tell whether it still does the
 * same. The text alone does not tell: each player's "×" looks alike, and a switch shows another mark
 * after each press. A button without text is a place on a board, where the label tells what lies
 * there now; that may change with each press, so it does not count.
 */
export const knownAs = ({ textContent }: { textContent: string | null }, label?: string | null) =>
  textContent && (label ?? textContent);
