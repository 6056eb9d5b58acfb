type RawEvents = {
  addListener(name: string, listen: (event: { nativeEvent: { target?: number } }) => void): void;
};

/** What users mean by the screen as it is by then, such as "+" as one more than it shows. */
const ACTIONS = [
  'topTouchStart',
  'topTouchEnd',
  'topSubmitEditing',
  // The phone's back key in a dialog.
  'topRequestClose',
  // With these, a screen reader presses a button or moves a slider.
  'topClick',
  'topAccessibilityAction',
];

/**
 * Makes React draw what a tap or a typed text has changed before the next one counts, as it does in
 * browsers. What users do while the app is busy, React Native hands over in one go. React would draw
 * only after all of it, so each tap would start from what was there before the first, and undo the
 * others.
 *
 * Must be called before React Native loads React's renderer, which draws in a microtask.
 */
export function drawBetweenEvents(): void {
  const { queueMicrotask } = globalThis;
  const waiting = new Set<() => void>();
  globalThis.queueMicrotask = (task) => {
    const runOnce = () => {
      if (waiting.delete(runOnce)) task();
    };
    waiting.add(runOnce);
    queueMicrotask(runOnce);
  };

  const runWaiting = () => {
    for (const run of [...waiting]) {
      try {
        run();
      } catch (error) {
        // Thrown here, the error would stop the event. In a microtask, it is reported as usual.
        queueMicrotask(() => {
          throw error;
        });
      }
    }
  };
  const { default: events } = require('react-native/Libraries/Core/RawEventEmitter') as {
    default: RawEvents;
  };
  for (const name of ACTIONS) events.addListener(name, runWaiting);

  // Each change brings the whole text of its field, so nothing need be drawn between two of the same
  // field. If it were, a Backspace that is held down would keep a slow phone busy for seconds.
  let lastField: number | undefined;
  events.addListener('topChange', ({ nativeEvent: { target } }) => {
    if (target !== lastField) runWaiting();
    lastField = target;
  });
}
