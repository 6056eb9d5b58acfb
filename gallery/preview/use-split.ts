import { type Ref, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { offsetForSplit, splitFromOffset } from '@/gallery/split';
import { useReducedMotion } from '@/platform/motion';

/** A browser does not tell when a surface has come to rest, so we wait until it is quiet. */
const REST_MS = 120;

type Surface = { scrollTo: (to: { x: number; animated: boolean }) => void };

export type Divided = ReturnType<typeof useSplit>;

/**
 * How a stage of this width is divided. The surface that the finger drags moves the divider by
 * itself; the split follows when it rests. Another `scene` begins at `start` again.
 */
export function useSplit(scene: string, start: number, width: number) {
  const still = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(offsetForSplit(start, width)));
  const [moved, setMoved] = useState({ scene, split: start });
  const split = moved.scene === scene ? moved.split : start;

  const surface = useRef<Surface>(null);
  const quiet = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Where the surface was last sent, or came to rest. */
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
    /** For every scroll of the surface. */
    follow,
    surface: {
      ref: surface as Ref<never>,
      contentOffset: { x: offsetForSplit(start, width), y: 0 },
      onContentSizeChange: placeAtStart,
    },
  };
}
