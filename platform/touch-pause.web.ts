import { beginPause, DOUBLE_TAP_MS, isSecondTap } from './second-tap';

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

// Early enough for the click that follows a touch.
addEventListener('pointerdown', (event) => isSecondTap(event) || resume(), true);

export const touchPause = {};
