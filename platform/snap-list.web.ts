import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ViewStyle } from 'react-native';

/** A browser does not tell when a row has come to rest. */
const REST_MS = 120;

export function useSnapList(_cell: number, onSettle: (offset: number) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    list: { style: { scrollSnapType: 'x mandatory' } as ViewStyle },
    cellStyle: { scrollSnapAlign: 'center' } as ViewStyle,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      const { x } = nativeEvent.contentOffset;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onSettle(x), REST_MS);
    },
  };
}
