/** The page itself hears of every touch. */
export const touchWatch = {};

/** With these, and not yet as a finger goes down, a browser counts the page as used. */
const SIGNS = ['click', 'touchend', 'keydown'];

/** Calls `listener` whenever somebody touches the page or presses a key. */
export function onTouch(listener: () => void): () => void {
  for (const sign of SIGNS) window.addEventListener(sign, listener, true);
  return () => {
    for (const sign of SIGNS) window.removeEventListener(sign, listener, true);
  };
}
