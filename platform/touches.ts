const listeners = new Set<() => void>();

const tell = () => listeners.forEach((listener) => listener());

/** For the view around everything: it hears of touches in dialogs, too. */
export const touchWatch = {
  onTouchStart: tell,
  // A screen reader presses without a touch.
  onClickCapture: tell,
};

/** Calls `listener` whenever somebody touches the app, wherever that is. */
export function onTouch(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
