import { type RefObject, useRef } from 'react';
import type { GestureResponderEvent, HostInstance, NativeTouchEvent } from 'react-native';

import { PAD_ROWS, type PadKey } from './keypad';

/** "Done" lies below the keys, and is about as high as a row of them. */
const ROWS: readonly (readonly (PadKey | 'done')[])[] = [...PAD_ROWS, ['done']];

/**
 * Lets two thumbs type on the number pad in turn, also when one comes down before the other is up.
 * Android then gives both to the key that was touched first, so the other one is found by its place.
 * Returns what a key calls when it is pressed, and props for the view that holds all keys.
 */
export function useTwoThumbs(
  keys: RefObject<HostInstance | null>,
  onKey: (key: PadKey) => void,
  onDone: () => void,
) {
  /** The thumb that came down last, until its key is typed. */
  const last = useRef<{ identifier: string; key?: PadKey | 'done' }>(null);
  const isOverlapping = useRef(false);

  const keyAt = ({ pageX, pageY }: NativeTouchEvent) => {
    const { x, y, width, height } = keys.current!.getBoundingClientRect();
    const row = ROWS[Math.floor(((pageY - y) / height) * PAD_ROWS.length)];
    return row?.[Math.floor(((pageX - x) / width) * row.length)];
  };
  const typeLast = () => {
    const key = last.current?.key;
    last.current = null;
    if (key === 'done') onDone();
    else if (key) onKey(key);
  };

  return {
    press: (key: PadKey) => {
      if (!isOverlapping.current) onKey(key);
    },
    touches: {
      onTouchStart({ nativeEvent }: GestureResponderEvent) {
        const key = keyAt(nativeEvent);
        isOverlapping.current = nativeEvent.touches.length > 1;
        if (isOverlapping.current) {
          // Two fingers on one key press it only once.
          if (key === last.current?.key) return;
          typeLast();
        }
        last.current = { identifier: nativeEvent.identifier, key };
      },
      onTouchEnd({ nativeEvent }: GestureResponderEvent) {
        const isLast = nativeEvent.identifier === last.current?.identifier;
        if (isOverlapping.current && isLast) typeLast();
        // A screen reader presses the keys without a finger.
        if (nativeEvent.touches.length === 0) isOverlapping.current = false;
      },
      // The page has taken the fingers, in order to scroll.
      onTouchCancel() {
        isOverlapping.current = false;
      },
    },
  };
}
