import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import { LandingContext } from '@/table/landing-record';

/** What stays free on either side of a hand. */
export const HAND_MARGIN = 10;

/**
 * Measures the width that a hand of cards has, and records where the cards begin, so that they can
 * fly to the table. The cards call `play`.
 */
export function useHand(onPlay: (cardId: string) => void) {
  const record = useContext(LandingContext);
  const [width, setWidth] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    setWidth(nativeEvent.layout.width);
    record?.place({ fanY: nativeEvent.layout.y });
  };

  // `play` never changes, although `onPlay` does: otherwise all cards would be drawn again each
  // time.
  const latest = useRef(onPlay);
  useEffect(() => {
    latest.current = onPlay;
  });
  const play = useCallback((cardId: string) => latest.current(cardId), []);
  return { width, measure, play };
}
