const listeners = new Set<() => void>();

const tell = () => listeners.forEach((listener) => listener());

/** Props for the outermost view of the app, which also hears of touches in dialogs. */
export const touchWatch = {
  onTouchStart: tell,
  // A screen reader presses buttons without a touch.
  onClickCapture: tell,
};

/**
 * Calls `listener` whenever the user touches the app. Returns a function that removes the listener.
 */
export function onTouch(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
