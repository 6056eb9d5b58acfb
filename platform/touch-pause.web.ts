import { beginPause, beginTouch, type GuardKind, isOvertaken, pauseLeft } from './second-tap';

export type { GuardKind };

const page = document.documentElement;
const rule = document.createElement('style');
// A mouse shows that what has come under it does not answer yet.
rule.textContent = `[data-pause] :is(button, input, textarea, [tabindex]) { pointer-events: none !important }`;
document.head.append(rule);

/** The last touch was a mouse's; before the first one, the device tells. */
let byMouse = matchMedia('(hover: hover)').matches;
let end: ReturnType<typeof setTimeout>;
const resume = () => page.removeAttribute('data-pause');

function resumeInTime(): void {
  clearTimeout(end);
  end = setTimeout(resume, pauseLeft());
}

export function pauseTouches(step?: GuardKind): void {
  beginPause(step);
  // A finger comes without a warning: where it then drags a card, that has to be there.
  page.toggleAttribute('data-pause', byMouse);
  resumeInTime();
}

type Finger = { pointerId: number; touch: ReturnType<typeof beginTouch> };
/** The latest first. A busy page hears of the next ones before it has the click of this one. */
let fingers: Finger[] = [];

function press(event: PointerEvent): void {
  const { pointerId, pointerType, timeStamp } = event;
  byMouse = pointerType === 'mouse';
  const touch = beginTouch(event, timeStamp);
  fingers = [{ pointerId, touch }, ...fingers.slice(0, 9)];
  if (touch) resume();
  else resumeInTime();
}

function follow(event: UIEvent & { pointerId?: number }): void {
  // Keys and screen readers click without a touch.
  if (event.type === 'click' && event.detail === 0) return;
  // Only a click tells whose it is, and not in every browser.
  const finger = fingers.find(({ pointerId }) => pointerId === event.pointerId) ?? fingers[0];
  if (!finger || (finger.touch && !isOvertaken(finger.touch))) return;
  event.stopPropagation();
  // The page still scrolls.
  if (event.type !== 'touchstart') event.preventDefault();
}

addEventListener('pointerdown', press, true);
for (const type of ['touchstart', 'mousedown', 'click'] as const) {
  addEventListener(type, follow, true);
}
// A mouse that has gone on to another button has to find it there when it presses.
addEventListener('pointermove', (event) => pauseLeft(event) > 0 || resume(), true);

export const touchPause = {};
