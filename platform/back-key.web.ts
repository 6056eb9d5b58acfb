// Imported only for its listener, which shows the current address again after the back key.
import './address';

/** How many times in a row the back key can be handled before the next touch. */
const GUARDS = 3;
const listeners: (() => boolean)[] = [];

/**
 * The back key of a browser goes back one entry in its history. The app adds entries of its own, so
 * that the key does not leave the page. Each holds its number, which survives a reload; the page
 * itself has 0.
 */
const guard = () => Number(history.state) || 0;
let last = guard();

/**
 * Called at each touch, because browsers skip entries that were added without one. Firefox even
 * skips all but the last entry of a touch.
 */
function placeGuard(): void {
  if (listeners.length === 0 || last === GUARDS) return;
  last += 1;
  history.pushState(last, '');
}

/** Closes an open dialog before any screen hears of the key, as on the phone. */
function closeDialog(): boolean {
  if (!document.querySelector('[aria-modal="true"]')) return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

function answer(): void {
  const isBack = guard() < last;
  last = guard();
  if (!isBack || closeDialog() || listeners.findLast((press) => press())) return;
  // No listener has handled the key: goes back past the history entries that the app has added,
  // which calls this function once more, and then leaves the page.
  history.go(-last || -1);
}

addEventListener('click', placeGuard, true);
addEventListener('popstate', answer);

/** Like its twin for the phone, for the back key of the browser. */
export function onBackKey(press: () => boolean): () => void {
  listeners.push(press);
  return () => {
    listeners.splice(listeners.indexOf(press), 1);
  };
}
