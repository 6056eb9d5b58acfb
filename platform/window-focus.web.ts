/** Not needed in a browser, where a dialog is a part of the page. */
export const holdWindowFocus = () => () => undefined;

/**
 * Calls `listener` with false when the browser's window loses the focus, and with true when it has
 * it again.
 */
export function onWindowFocus(listener: (focused: boolean) => void): () => void {
  const focus = () => listener(true);
  const blur = () => listener(false);
  window.addEventListener('focus', focus);
  window.addEventListener('blur', blur);
  return () => {
    window.removeEventListener('focus', focus);
    window.removeEventListener('blur', blur);
  };
}
