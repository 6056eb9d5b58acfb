import { type RefObject, useContext, useEffect, useEffectEvent, useRef } from 'react';
import type { View } from 'react-native';

import { useResponsiveFrame } from './scroll-frame';
import { AreaContext, distanceTo, measure, type Position } from './ScrollArea';

/**
 * Keeps a view in sight when the phone is turned, or when the window changes its size for another
 * reason; also whenever `content` changes, if what stands above the view depends on that. If the
 * user has scrolled away from the view, the page stays where it is.
 */
export function useStayInView(view: RefObject<View | null>, content?: unknown): void {
  const area = useContext(AreaContext);
  const frame = useResponsiveFrame();
  const last = useRef<Position | null>(null);
  const follow = useEffectEvent(() => {
    const scroller = area?.current;
    if (!view.current || !scroller) return;
    measure(view.current, scroller, (position) => {
      const { offset } = position;
      const before = last.current;
      last.current = position;
      const wasInSight = before && before.top >= offset && before.bottom <= offset + before.height;
      const distance = distanceTo(position);
      if (wasInSight && distance !== 0)
        scroller.scrollTo({ y: offset + distance, animated: false });
    });
  });
  useEffect(() => follow(), [frame, content]);
}
