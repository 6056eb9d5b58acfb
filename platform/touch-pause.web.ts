import { beginPause, DOUBLE_TAP_MS, isPaused, isSecondTap } from './second-tap';

const page = document.documentElement;
const rule = document.createElement('style');
// Only what can be pressed: the page under it still scrolls.
rule.textContent = `[data-pause] :is(button, input, textarea, [tabindex]) { pointer-events: none !important }`;
document.head.append(rule);

let end: ReturnType<typeof setTimeout>;
const resume = () => page.removeAttribute('data-pause');

export function pauseTouches(): void {
  beginPause();
  clearTimeout(end);
  page.setAttribute('data-pause', '');
  end = setTimeout(resume, DOUBLE_TAP_MS);
}

/** The last touch began within the pause: it counts for nothing, though its click comes after. */
let ignored = false;

function press(event: PointerEvent): void {
  ignored = isSecondTap(event);
  if (!ignored) resume();
}

function follow(event: MouseEvent): void {
  // Keys and screen readers click without a touch.
  if (!ignored || event.detail === 0) return;
  event.preventDefault();
  event.stopPropagation();
}

addEventListener('pointerdown', press, true);
addEventListener('mousedown', follow, true);
addEventListener('click', follow, true);
// A mouse that has gone on to another button has to find it there when it presses.
addEventListener('pointermove', (event) => isPaused(event) || resume(), true);

export const touchPause = {};
