import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * Makes a row of equally wide cells stop at a whole cell. `onSettle` is called with the offset at
 * which the row has stopped.
 */
export function useSnapList(cell: number, onSettle: (offset: number) => void) {
  return {
    list: {
      snapToInterval: cell,
      decelerationRate: 'fast',
      disableIntervalMomentum: true,
      showsHorizontalScrollIndicator: false,
      onMomentumScrollEnd: ({ nativeEvent }: ScrollEvent) => onSettle(nativeEvent.contentOffset.x),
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
