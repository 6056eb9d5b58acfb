/**
 * When a finger stays on a button for long, browsers on phones select text or open a menu, and
 * usually send no click at the end. Nor do they while another finger touches the screen. This module
 * makes both presses count like any other.
 */
const ROLES = ['tab', 'radio', 'checkbox', 'switch', 'link', 'slider'];
const CONTROL = `:is(button, ${ROLES.map((role) => `[role="${role}"]`).join(', ')})`;
/** A finger that has moved further was scrolling or dragging. */
const STILL_PX = 15;

const rule = document.createElement('style');
rule.textContent = `
${CONTROL} { -webkit-user-select: none; user-select: none; -webkit-touch-callout: none }
${CONTROL} img { pointer-events: none }`;
document.head.append(rule);

/** The fingers on the screen, each where it came down. */
const fingers = new Map<number, Touch>();
/** Whether the browser will send no click when a finger comes up. */
let isSilent = false;

const controlOf = ({ target }: Touch) => (target as Element).closest(CONTROL);

function touch({ changedTouches, touches }: TouchEvent): void {
  if (touches.length === 1) fingers.clear();
  for (const finger of Array.from(changedTouches)) fingers.set(finger.identifier, finger);
  isSilent = fingers.size > 1;
}

function refuseMenu(event: Event): void {
  if (![...fingers.values()].some(controlOf)) return;
  event.preventDefault();
  event.stopPropagation();
  isSilent = true;
}

function release(event: TouchEvent): void {
  for (const { identifier, clientX, clientY } of Array.from(event.changedTouches)) {
    const start = fingers.get(identifier);
    fingers.delete(identifier);
    if (!start || !isSilent) continue;
    const way = Math.hypot(clientX - start.clientX, clientY - start.clientY);
    const control = controlOf(start);
    if (way > STILL_PX || !control?.contains(document.elementFromPoint(clientX, clientY))) continue;
    // Otherwise, a browser that does send a click would press the button twice.
    event.preventDefault();
    // Two fingers on one button press it only once.
    if ([...fingers.values()].some((other) => controlOf(other) === control)) continue;
    const click = { bubbles: true, cancelable: true, clientX, clientY, detail: 1 };
    control.dispatchEvent(new MouseEvent('click', click));
  }
}

addEventListener('touchstart', touch, { capture: true, passive: true });
addEventListener('contextmenu', refuseMenu, true);
// The browser has taken the fingers, in order to scroll or to enlarge the page.
addEventListener('pointercancel', () => fingers.clear());
addEventListener('touchend', release, { passive: false });
