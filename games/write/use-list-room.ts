import { type RefObject, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import { useResponsiveFrame } from '@/packages/ui/scroll-frame';

/** Two answers and a bit of the third, which tells that there are more. */
const LEAST = 170;
const GAP = 14;

/** How high a list may be so that what stands below it is in view, too. */
export function useListRoom(list: RefObject<View | null>) {
  const frame = useResponsiveFrame();
  /** Where the list begins while the page is at its top, as it is when the list comes in. */
  const [top, setTop] = useState<number | null>(null);
  const [below, setBelow] = useState(0);

  return {
    height: frame && top !== null ? Math.max(LEAST, frame.bottom - top - below - GAP) : undefined,
    onList: () => {
      if (top === null) list.current?.measureInWindow((_, y) => setTop(y));
    },
    onBelow: (event: LayoutChangeEvent) => setBelow(event.nativeEvent.layout.height),
  };
}
