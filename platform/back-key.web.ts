const GUARD = 'lumora-back';
const listeners: (() => boolean)[] = [];

/**
 * A browser's back key goes back one entry of the history. While the app answers the key, one entry
 * of its own stands there to be taken.
 */
function placeGuard(): void {
  if (history.state !== GUARD) history.pushState(GUARD, '');
}

/** A dialog hears of the key before the screen does, as on the phone. */
function closeDialog(): boolean {
  if (!document.querySelector('[aria-modal="true"]')) return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

function answer(): void {
  if (history.state === GUARD) return;
  if (closeDialog() || listeners.findLast((press) => press())) placeGuard();
  else history.back();
}

/** Calls `press` for the browser's back key, as its twin does for the phone's. */
export function onBackKey(press: () => boolean): () => void {
  if (listeners.length === 0) window.addEventListener('popstate', answer);
  listeners.push(press);
  placeGuard();
  return () => {
    listeners.splice(listeners.indexOf(press), 1);
    if (listeners.length === 0) window.removeEventListener('popstate', answer);
  };
}
