/** Not needed in a browser, where the page itself hears of every touch. */
export const touchWatch = {};

/**
 * Browsers count a page as used after these events, but not yet when a finger touches the screen.
 */
const SIGNS = ['click', 'touchend', 'keydown'];

/**
 * Calls `listener` whenever the user touches the page or presses a key. Returns a function that
 * removes the listener.
 */
export function onTouch(listener: () => void): () => void {
  for (const sign of SIGNS) window.addEventListener(sign, listener, true);
  return () => {
    for (const sign of SIGNS) window.removeEventListener(sign, listener, true);
  };
}
