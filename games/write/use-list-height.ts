import { type RefObject, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import { useResponsiveFrame } from '@/packages/ui/scroll-frame';
import { AREA_MARGIN } from '@/packages/ui/ScrollArea';

/**
 * The least height of the list: two answers and a part of the third, which shows that there are
 * more.
 */
const LEAST = 170;
const GAP = 14;

/**
 * Returns a height for the list that usually keeps what follows it in view. Without `list`, this
 * assumes that the page has scrolled to the top of the form that contains the list.
 */
export function useListHeight(list?: RefObject<View | null>) {
  const frame = useResponsiveFrame();
  /**
   * Where the list begins: with `list`, measured from the top of the window before the page is
   * scrolled; otherwise, from the top of the form.
   */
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
