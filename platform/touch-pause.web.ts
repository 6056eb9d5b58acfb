import {
  beginPause,
  beginTouch,
  endTouch,
  type Mishap,
  isOvertaken,
  knownAs,
  pauseLeft,
  QUICK_MS,
} from './second-tap';

export type { Mishap };

/** Everything that a finger can press. */
const CONTROL = ':is(a, button, input, textarea, [tabindex])';

/** The two clicks of a double click lie within this distance in pixels. */
const MOUSE_REACH = 8;

const page = document.documentElement;
const rule = document.createElement('style');
// Removes the hover effects, so that a mouse user sees that the buttons don't answer yet.
rule.textContent = `[data-pause] ${CONTROL} { pointer-events: none !important }`;
document.head.append(rule);

/** Whether the last touch came from a mouse. Before the first one, the kind of device decides. */
let byMouse = matchMedia('(hover: hover)').matches;
let end: ReturnType<typeof setTimeout>;
const resume = () => page.removeAttribute('data-pause');

function resumeInTime(): void {
  clearTimeout(end);
  end = setTimeout(resume, pauseLeft());
}

/**
 * The button or text field that Enter or the space key pressed last, with its name at that time.
 * Null after any other key and after each touch.
 */
let pressed: { control: Element; name: string | null } | null = null;

export function pauseTouches(mishap?: Mishap): void {
  beginPause(mishap);
  // Only for a mouse: a finger may be about to drag a card, which must then receive the touch.
  page.toggleAttribute('data-pause', byMouse);
  resumeInTime();
}

const nameOf = (control: Element) => knownAs(control, control.getAttribute('aria-label'));

const controlAt = ({ x, y }: PointerEvent) =>
  document.elementFromPoint(x, y)?.closest(CONTROL) ?? null;

/** `control` is what the finger met where it came down, with its name at that time. */
type Finger = {
  down: PointerEvent;
  touch: ReturnType<typeof beginTouch>;
  control: Element | null;
  name: string | null;
};
/**
 * The latest fingers, newest first. A busy page may hear of the next touches before the click of
 * this one.
 */
let fingers: Finger[] = [];

/**
 * Whether `next`, which is about to be pressed, is the control that the finger met, but now has
 * another name; or is another control, because the one that the finger met has moved or gone.
 */
function hasChanged({ down, control, name }: Finger, next: Element | null): boolean {
  return control && next === control ? nameOf(control) !== name : controlAt(down) !== control;
}

/** Whether this may be the second half of a double click: a mouse hardly moves between the two. */
const isSameSpot = ({ x, y }: PointerEvent, { down }: Finger) =>
  !byMouse || Math.hypot(x - down.x, y - down.y) < MOUSE_REACH;

function press(event: PointerEvent): void {
  byMouse = event.pointerType === 'mouse';
  pressed = null;
  const before = fingers.find(({ touch }) => touch);
  const hasChangedHere = () =>
    before !== undefined && isSameSpot(event, before) && hasChanged(before, controlAt(event));
  const touch = beginTouch(event, event.timeStamp, hasChangedHere);
  if (touch) resume();
  else resumeInTime();
  const control = controlAt(event);
  const name = control && nameOf(control);
  fingers = [{ down: event, touch, control, name }, ...fingers.slice(0, 9)];
}

/** Lets the page act on a click. */
function answer(finger: Finger): void {
  endTouch();
  // Shows a mouse user at once that what has just appeared does not answer yet.
  if (byMouse) setTimeout(() => hasChanged(finger, null) && pauseTouches());
}

function follow(event: UIEvent & { pointerId?: number }): void {
  // Keyboards and screen readers send clicks without a touch.
  if (event.type === 'click' && event.detail === 0) return;
  // Only clicks name their finger, and not in every browser. All other events belong to the latest
  // finger.
  const finger = fingers.find(({ down }) => down.pointerId === event.pointerId) ?? fingers[0];
  if (!finger) return;
  const { touch, down } = finger;
  if (touch && !isOvertaken(touch, () => hasChanged(finger, controlAt(down)))) {
    if (event.type === 'click') answer(finger);
    return;
  }
  event.stopPropagation();
  // Lets the page scroll, which `preventDefault` would stop.
  if (event.type !== 'touchstart') event.preventDefault();
}

/**
 * The place at which a press of Enter or the space key counts as a touch. It lies outside the page,
 * where no finger can be near it. Any other key moves it away, so that the next press is not taken
 * for a second tap on the same spot.
 */
const keyPlace = { pageX: -1000, pageY: 0 };
/** When Enter or the space key last went down, whether the press counted or not. */
let keyDown = -Infinity;

/**
 * Whether this key presses the focused control. In text fields the space key writes, and so does
 * Enter in those with several lines, or where it ends a word that is still being composed.
 */
function isPress({ isComposing, key }: KeyboardEvent, control: Element): boolean {
  if (isComposing || control.matches('textarea')) return false;
  return key === 'Enter' || (key === ' ' && !control.matches('input'));
}

/**
 * When a pressed button disappears or gets another task, the focus is already on what comes next.
 * So a second press of Enter or the space key is treated like a second tap on one spot, and counts
 * on another button only after a rest. A key that is held down presses only once.
 */
function pressKey(event: KeyboardEvent): void {
  const { repeat, timeStamp } = event;
  const control = event.target as Element;
  if (!isPress(event, control)) {
    keyPlace.pageX -= 1000;
    pressed = null;
    return;
  }
  // Elsewhere, the space key scrolls.
  if (!control.matches('button, a, input, [tabindex="0"]')) return;
  const name = nameOf(control);
  const isSame = !pressed || (pressed.control === control && pressed.name === name);
  const hasRested = timeStamp - keyDown >= QUICK_MS;
  keyDown = timeStamp;
  if (!repeat && beginTouch(keyPlace, timeStamp, () => false) && (isSame || hasRested)) {
    pressed = { control, name };
    return;
  }
  event.preventDefault();
  event.stopPropagation();
}

addEventListener('keydown', pressKey, true);
addEventListener('pointerdown', press, true);
for (const type of ['touchstart', 'mousedown', 'click'] as const) {
  addEventListener(type, follow, true);
}
// Ends the pause early when the mouse has moved on to another button, unless the page has changed
// by itself.
addEventListener('pointermove', (event) => pauseLeft(event) > 0 || resume(), true);

export const touchPause = { style: { flex: 1 } };
