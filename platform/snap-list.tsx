import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * A row has only stopped if it stays still this long after its movement has ended: Android also
 * reports an end when a new movement interrupts the old one.
 */
const REST_MS = 50;

/**
 * Makes a row of equally wide cells stop at a whole cell. `onSettle` is called with the offset at
 * which the row has stopped. A cell must be a number of whole pixels wide: Android cuts off the rest,
 * which would add up from cell to cell.
 */
export function useSnapList(cell: number, onSettle: (offset: number) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  return {
    list: {
      // The width may come out a little too small there, and would then lose a whole pixel.
      snapToInterval: cell + 0.001,
      decelerationRate: 'fast',
      disableIntervalMomentum: true,
      showsHorizontalScrollIndicator: false,
      // Otherwise, the first tap on a cell would only close an open keyboard.
      keyboardShouldPersistTaps: 'handled',
      onMomentumScrollBegin: () => clearTimeout(timer.current),
      onMomentumScrollEnd({ nativeEvent }: ScrollEvent) {
        const { x } = nativeEvent.contentOffset;
        clearTimeout(timer.current);
        timer.current = setTimeout(() => onSettle(x), REST_MS);
      },
    } as const,
    onScroll: (_event: ScrollEvent): void => undefined,
  };
}

/** Only a browser needs elements that mark where the row can stop. */
export const SnapPlaces = (_props: { cell: number; count: number }) => null;

/** Only a browser needs this. */
export const followFocus = {};

/** On a phone, a row ends where the screen does. */
export const fadeEnds = (_distance: number) => undefined;
