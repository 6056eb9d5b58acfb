import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import { LandingContext } from '@/table/landing-record';

/** What stays free on either side of a hand. */
export const HAND_MARGIN = 10;

/** The room that a hand has, which the table learns, too, and what its cards call when played. */
export function useHand(onPlay: (cardId: string) => void) {
  const record = useContext(LandingContext);
  const [width, setWidth] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    setWidth(nativeEvent.layout.width);
    record?.place({ fanY: nativeEvent.layout.y });
  };

  // The cards are drawn only when they change, so they are given a function that never does.
  const latest = useRef(onPlay);
  useEffect(() => {
    latest.current = onPlay;
  });
  const play = useCallback((cardId: string) => latest.current(cardId), []);
  return { width, measure, play };
}
