import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * Android reports the end of a movement also when another one interrupts it, and then at once the
 * beginning of that one. So a row counts as still after this time without a new movement.
 */
const REST_MS = 50;

/**
 * Makes a row of equally wide cells stop at a whole cell. `onSettle` is called with the offset at
 * which the row has stopped.
 */
export function useSnapList(cell: number, onSettle: (offset: number) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  return {
    list: {
      snapToInterval: cell,
      decelerationRate: 'fast',
      disableIntervalMomentum: true,
      showsHorizontalScrollIndicator: false,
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
