/**
 * When a finger stays on a button for long, browsers on phones select text or open a menu, and
 * usually send no click at the end. Nor do they while another finger touches the screen. This module
 * sends these clicks, but not for a hand that lies on the screen, nor for a thumb that only holds the
 * phone.
 */
const ROLES = ['tab', 'radio', 'checkbox', 'switch', 'link', 'slider'];
const CONTROL = `:is(button, ${ROLES.map((role) => `[role="${role}"]`).join(', ')})`;
/** A finger that has moved further was scrolling or dragging. */
const STILL_PX = 15;
/** A finger that has rested this long when another one comes up only holds the phone. */
const HOLD_MS = 300;

const rule = document.createElement('style');
rule.textContent = `
${CONTROL} { -webkit-user-select: none; user-select: none; -webkit-touch-callout: none }
${CONTROL} img { pointer-events: none }`;
document.head.append(rule);

/** The fingers that may press something, each with the place and the time at which it came down. */
const fingers = new Map<number, { start: Touch; down: number }>();
/** Whether the browser will send no click when a finger comes up. */
let isSilent = false;
/** Whether at least three fingers have touched the screen together, and not all have left it. */
let isHand = false;

const controlOf = ({ start }: { start: Touch }) => (start.target as Element).closest(CONTROL);

function touch({ changedTouches, touches, timeStamp: down }: TouchEvent): void {
  if (touches.length === 1) fingers.clear();
  for (const start of Array.from(changedTouches)) fingers.set(start.identifier, { start, down });
  isSilent = touches.length > 1;
  isHand = touches.length > 2 || (isHand && isSilent);
}

function refuseMenu(event: Event): void {
  if (![...fingers.values()].some(controlOf)) return;
  event.preventDefault();
  event.stopPropagation();
  isSilent = true;
}

function release(event: TouchEvent): void {
  for (const { identifier, clientX, clientY } of Array.from(event.changedTouches)) {
    const finger = fingers.get(identifier);
    fingers.delete(identifier);
    if (!finger || !isSilent || isHand) continue;
    for (const [other, { down }] of fingers) {
      if (event.timeStamp - down > HOLD_MS) fingers.delete(other);
    }
    const { start } = finger;
    const way = Math.hypot(clientX - start.clientX, clientY - start.clientY);
    const control = controlOf(finger);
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
