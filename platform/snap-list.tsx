import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** Lets a row of equally wide cells rest on one of them, and tells the offset at which it does. */
export function useSnapList(cell: number, onSettle: (offset: number) => void) {
  return {
    list: {
      snapToInterval: cell,
      decelerationRate: 'fast',
      disableIntervalMomentum: true,
      onMomentumScrollEnd: ({ nativeEvent }: ScrollEvent) => onSettle(nativeEvent.contentOffset.x),
    } as const,
    onScroll: (_event: ScrollEvent): void => undefined,
  };
}

/** A browser has to be told where the row may rest. */
export const SnapPlaces = (_props: { cell: number; count: number }) => null;
