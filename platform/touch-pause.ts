import type { GestureResponderEvent } from 'react-native';

import { beginTouch } from './second-tap';

/**
 * Ignores touches for a moment, so that the second half of a double tap does not press what has
 * just appeared. Keyboards and screen readers are not affected.
 */
export { beginPause as pauseTouches, type GuardKind } from './second-tap';

let last: GestureResponderEvent['nativeEvent'] | null = null;

/** Props for the outermost view of each window. */
export const touchPause = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
    // The view of a dialog is asked again about a touch that the page around it has already let
    // through.
    if (nativeEvent === last) return false;
    last = nativeEvent;
    return beginTouch(nativeEvent, nativeEvent.timestamp) === null;
  },
};
