import type { GestureResponderEvent } from 'react-native';

import { beginTouch } from './second-tap';

/** From now on no double tap presses anything until it is over. The keyboard and screen readers go on. */
export { beginPause as pauseTouches, type GuardKind } from './second-tap';

let last: GestureResponderEvent['nativeEvent'] | null = null;

/** For the outermost view of each window. */
export const touchPause = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
    // A dialog is asked about a touch that the page around it has let through.
    if (nativeEvent === last) return false;
    last = nativeEvent;
    return beginTouch(nativeEvent, nativeEvent.timestamp) === null;
  },
};
