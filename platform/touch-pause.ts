import type { GestureResponderEvent } from 'react-native';

import { beginTouch } from './second-tap';

/**
 * Starts to ignore double taps until they are over. Keyboards and screen readers are not affected.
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
