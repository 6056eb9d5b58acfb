import { useEffect, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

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
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      // The last scroll is told late, and a row that has gone stands at its beginning.
      if (!shown.current) return;
      const { x } = nativeEvent.contentOffset;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onSettle(x), REST_MS);
    },
  };
}

/**
 * Where the row may rest, as its first child. These places stand there from the beginning, whichever
 * cells are drawn: Safari takes one that comes later for the place at which it rests.
 */
export function SnapPlaces({ cell, count }: { cell: number; count: number }) {
  return (
    <View>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.place, { left: index * cell, width: cell }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', height: 1, scrollSnapAlign: 'center' } as ViewStyle,
});
