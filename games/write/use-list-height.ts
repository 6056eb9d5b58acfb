import { type RefObject, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import { useResponsiveFrame } from '@/packages/ui/scroll-frame';
import { AREA_MARGIN } from '@/packages/ui/ScrollArea';

/** Two answers and a bit of the third, which tells that there are more. */
const LEAST = 170;
const GAP = 14;

/**
 * How high a list may be so that what stands below it is in view, too. Without `list` the page
 * scrolls to the form that holds the list, so that only what stands there takes room.
 */
export function useListHeight(list?: RefObject<View | null>) {
  const frame = useResponsiveFrame();
  /** Where the list begins: in the window while the page is at its top, or in the form. */
  const [top, setTop] = useState<number | null>(null);
  const [below, setBelow] = useState(0);
  const start = !list && frame ? frame.top + AREA_MARGIN : 0;

  return {
    height:
      frame && top !== null ? Math.max(LEAST, frame.bottom - start - top - below - GAP) : undefined,
    onList: ({ nativeEvent }: LayoutChangeEvent) => {
      if (!list) setTop(nativeEvent.layout.y);
      else if (top === null) list.current?.measureInWindow((_, y) => setTop(y));
    },
    onBelow: (event: LayoutChangeEvent) => setBelow(event.nativeEvent.layout.height),
  };
}
