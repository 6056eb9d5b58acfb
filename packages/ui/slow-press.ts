/**
 * Under a finger that stays, a browser on a phone marks letters or opens a menu, and it clicks nothing
 * once the finger is lifted. Here a slow press counts like any other, as it does in the Android app.
 */
const CONTROL =
  ':is(button, [role="tab"], [role="radio"], [role="checkbox"], [role="switch"], [role="link"])';

const rule = document.createElement('style');
rule.textContent = `
${CONTROL} { -webkit-user-select: none; user-select: none; -webkit-touch-callout: none }
${CONTROL} img { pointer-events: none }`;
document.head.append(rule);

/** What the finger lies on. */
let pressed: Element | null = null;
/** The browser will not click: it has taken the press for a wish to see a menu. */
let isSlow = false;

function touch({ target, touches }: TouchEvent): void {
  pressed = touches.length === 1 ? (target as Element).closest(CONTROL) : null;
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
  if (!isSlow || !control?.contains(document.elementFromPoint(clientX, clientY))) return;
  // Or a browser that does click would press twice.
  event.preventDefault();
  const click = { bubbles: true, cancelable: true, clientX, clientY, detail: 1 };
  control.dispatchEvent(new MouseEvent('click', click));
}

addEventListener('touchstart', touch, { capture: true, passive: true });
addEventListener('contextmenu', refuseMenu, true);
addEventListener('touchcancel', () => (pressed = null));
addEventListener('touchend', release, { passive: false });
