import { useEffect, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

/**
 * Not all browsers report that a row has stopped, so it counts as still after this time without
 * scrolling.
 */
const REST_MS = 120;

/** With a mouse, the scroll bar is the way to the end of a row. */
const hasMouse = () => matchMedia('(hover: hover) and (pointer: fine)').matches;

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
    list: {
      showsHorizontalScrollIndicator: hasMouse(),
      style: { scrollSnapType: 'x mandatory', scrollbarWidth: 'thin' } as ViewStyle,
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      // The last scroll event comes late: a row that has been removed by then would report its
      // beginning.
      if (!shown.current) return;
      const { x } = nativeEvent.contentOffset;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onSettle(x), REST_MS);
    },
  };
}

/**
 * Properties of a row that moves the cell with the keyboard's focus to the middle, unless the whole
 * control is in sight. A browser would leave it where it is as long as its edge can be seen.
 */
export const followFocus = {
  onFocus({ target, currentTarget }: { target: unknown; currentTarget: unknown }): void {
    const control = target as HTMLElement;
    if (!control.matches(':focus-visible')) return;
    const { left, right } = control.getBoundingClientRect();
    const row = (currentTarget as HTMLElement).getBoundingClientRect();
    if (left >= row.left && right <= row.right) return;
    control.scrollIntoView({ block: 'nearest', inline: 'center' });
  },
};

/**
 * Marks where the row can stop. Must be the first child of the row, and hold all places from the
 * start, whichever cells are drawn: Safari would jump to a place that is added later.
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

/** Lets a row fade out over this distance at both ends, in place of breaking off in mid-air. */
export const fadeEnds = (distance: number) =>
  ({
    maskImage: `linear-gradient(to right, transparent, #000 ${distance}px calc(100% - ${distance}px), transparent)`,
  }) as ViewStyle;

const styles = StyleSheet.create({
  place: { position: 'absolute', height: 1, scrollSnapAlign: 'center' } as ViewStyle,
});
