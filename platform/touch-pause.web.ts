/** How long the second half of a double tap may take. */
const DOUBLE_TAP_MS = 300;

const page = document.documentElement;
const rule = document.createElement('style');
// Only what can be pressed: the page under it still scrolls.
rule.textContent = `[data-pause] :is(button, input, textarea, [tabindex]) { pointer-events: none !important }`;
document.head.append(rule);

let end: ReturnType<typeof setTimeout>;

export function pauseTouches(): void {
  clearTimeout(end);
  page.setAttribute('data-pause', '');
  end = setTimeout(() => page.removeAttribute('data-pause'), DOUBLE_TAP_MS);
}

export const touchPause = {};
