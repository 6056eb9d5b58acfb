import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ViewStyle } from 'react-native';

/** A browser does not tell when a row has come to rest. */
const REST_MS = 120;

export function useSnapList(_cell: number, onSettle: (offset: number) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const shown = useRef(false);
  useEffect(() => {
    shown.current = true;
    return () => {
      shown.current = false;
      clearTimeout(timer.current);
    };
  }, []);
  return {
    list: { style: { scrollSnapType: 'x mandatory' } as ViewStyle },
    cellStyle: { scrollSnapAlign: 'center' } as ViewStyle,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      // The last scroll is told late, and a row that has gone stands at its beginning.
      if (!shown.current) return;
      const { x } = nativeEvent.contentOffset;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onSettle(x), REST_MS);
    },
  };
}
