/**
 * When a finger stays on a button for long, browsers on phones select text or open a menu, and
 * usually send no click at the end. This module makes a slow press count like any other, as it does
 * in the Android app.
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

/** The control under the finger, and where the finger touched it first. */
let pressed: Element | null = null;
let start: Touch;
/** Whether the browser wanted to open its menu for this press. It then usually sends no click. */
let isSlow = false;

function touch({ target, touches }: TouchEvent): void {
  pressed = touches.length === 1 ? (target as Element).closest(CONTROL) : null;
  start = touches[0];
  isSlow = false;
}

function refuseMenu(event: Event): void {
  if (!pressed) return;
  event.preventDefault();
  event.stopPropagation();
  isSlow = true;
}

function release(event: TouchEvent): void {
  const control = pressed;
  pressed = null;
  const { clientX, clientY } = event.changedTouches[0];
  const way = Math.hypot(clientX - start.clientX, clientY - start.clientY);
  if (!isSlow || way > STILL_PX) return;
  if (!control?.contains(document.elementFromPoint(clientX, clientY))) return;
  // Otherwise, a browser that does send a click would press the button twice.
  event.preventDefault();
  const click = { bubbles: true, cancelable: true, clientX, clientY, detail: 1 };
  control.dispatchEvent(new MouseEvent('click', click));
}

addEventListener('touchstart', touch, { capture: true, passive: true });
addEventListener('contextmenu', refuseMenu, true);
addEventListener('touchcancel', () => (pressed = null));
addEventListener('touchend', release, { passive: false });
