import { type Ref, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { offsetForSplit, splitFromOffset } from '@/gallery/split';
import { useReducedMotion } from '@/platform/motion';

/**
 * Not every browser tells when scrolling has ended, so it counts as ended after this long without a
 * scroll event.
 */
const REST_MS = 120;

type Surface = { scrollTo: (to: { x: number; animated: boolean }) => void };

export type Divided = ReturnType<typeof useSplit>;

/**
 * Controls the divider between two compared tables. The finger drags an invisible scroll view,
 * whose position moves the divider directly; `split` follows once this scrolling has ended. When
 * `scene` changes, the divider returns to `start`.
 */
export function useSplit(scene: string, start: number, width: number) {
  const still = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(offsetForSplit(start, width)));
  const [moved, setMoved] = useState({ scene, split: start });
  const split = moved.scene === scene ? moved.split : start;

  const surface = useRef<Surface>(null);
  const quiet = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The scroll position that was last set by the code or reached by dragging. */
  const place = useRef(0);

  const placeAtStart = () => {
    const x = offsetForSplit(start, width);
    place.current = x;
    offset.setValue(x);
    surface.current?.scrollTo({ x, animated: false });
  };
  const begin = useEffectEvent(() => placeAtStart());
  useEffect(() => {
    begin();
    return () => clearTimeout(quiet.current);
  }, [scene]);

  const moveTo = (next: number) => {
    setMoved({ scene, split: next });
    const x = offsetForSplit(next, width);
    place.current = x;
    if (still) offset.setValue(x);
    surface.current?.scrollTo({ x, animated: !still });
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset;
    clearTimeout(quiet.current);
    quiet.current = setTimeout(() => {
      if (Math.round(x) === place.current) return;
      place.current = Math.round(x);
      setMoved({ scene, split: splitFromOffset(x, width) });
    }, REST_MS);
  };

  return {
    split,
    offset,
    moveTo,
    /** Has to be called for every scroll event of the scroll view. */
    follow,
    surface: {
      ref: surface as Ref<never>,
      contentOffset: { x: offsetForSplit(start, width), y: 0 },
      onContentSizeChange: placeAtStart,
    },
  };
}
