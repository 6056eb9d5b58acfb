import { beginPause, isOvertaken, isSecondTap, pauseLeft, type Step } from './second-tap';

export type { Step };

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

export function pauseTouches(step?: Step): void {
  beginPause(step);
  // A finger comes without a warning: where it then drags a card, that has to be there.
  page.toggleAttribute('data-pause', byMouse);
  resumeInTime();
}

/** The last touch began within the pause: it counts for nothing, though its click comes after. */
let ignored = false;

function press(event: PointerEvent): void {
  byMouse = event.pointerType === 'mouse';
  ignored = isSecondTap(event, event.timeStamp);
  if (ignored) resumeInTime();
  else resume();
}

function follow(event: UIEvent): void {
  // Keys and screen readers click without a touch.
  if (event.type === 'click' && event.detail === 0) return;
  if (!ignored && !isOvertaken()) return;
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
