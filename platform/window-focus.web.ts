/** Here a dialog is a part of the page. */
export const holdWindowFocus = () => () => undefined;

/** Tells when the browser's window loses the focus, and when it has it again. */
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
