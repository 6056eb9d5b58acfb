import { useContext, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import { useStableCallback } from '@/packages/ui/use-stable-callback';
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

  // If this function changed, all cards would be drawn again.
  const play = useStableCallback(onPlay);
  return { width, measure, play };
}
