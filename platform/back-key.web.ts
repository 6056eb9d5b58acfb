// Whatever the key returns to is named as what shows, from the first screen on.
import './address';

/** So many times the key is heard before the next touch. */
const GUARDS = 3;
const listeners: (() => boolean)[] = [];

/**
 * A browser's back key goes back one entry of the history, so entries of the app's own stand there to
 * be taken. Each is its number, which outlives a reload; the page itself is 0.
 */
const guard = () => Number(history.state) || 0;
let last = guard();

/** Browsers pass over entries that came without a touch, and Firefox over all but the last of one touch. */
function placeGuard(): void {
  if (listeners.length === 0 || last === GUARDS) return;
  last += 1;
  history.pushState(last, '');
}

/** A dialog hears of the key before the screen does, as on the phone. */
function closeDialog(): boolean {
  if (!document.querySelector('[aria-modal="true"]')) return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

function answer(): void {
  const isBack = guard() < last;
  last = guard();
  if (!isBack || closeDialog() || listeners.findLast((press) => press())) return;
  // Past the guards first, which asks once more; then out of the app.
  history.go(-last || -1);
}

addEventListener('click', placeGuard, true);
addEventListener('popstate', answer);

/** Calls `press` for the browser's back key, as its twin does for the phone's. */
export function onBackKey(press: () => boolean): () => void {
  listeners.push(press);
  return () => {
    listeners.splice(listeners.indexOf(press), 1);
  };
}
