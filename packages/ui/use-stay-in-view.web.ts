import {
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from 'react';
import { useWindowDimensions, type View } from 'react-native';

import { useResponsiveFrame } from './scroll-frame';
import { type Area, AreaContext, distanceTo, type Position } from './ScrollArea';

/** How long after a change of its layout the browser may scroll the page by itself. */
const SETTLE_MS = 300;

const scrollerOf = (area: Area | null) =>
  area?.current?.getScrollableNode() as HTMLElement | undefined;

function measure(view: HTMLElement, scroller: HTMLElement): Position {
  const shown = view.getBoundingClientRect();
  const offset = scroller.scrollTop;
  const top = shown.top - scroller.getBoundingClientRect().top + offset;
  return { top, bottom: top + shown.height, offset, height: scroller.clientHeight };
}

/** Half of a view is enough, because the page may still be scrolling to it. */
function isInSight({ top, bottom, offset, height }: Position): boolean {
  const middle = (top + bottom) / 2;
  return middle >= offset && middle <= offset + height;
}

/**
 * Like its twin for the phone. While a phone is turned, the page may become shorter for a moment.
 * The browser then scrolls it, which does not mean that the user has left the view.
 */
export function useStayInView(view: RefObject<View | null>, content?: unknown): void {
  const area = useContext(AreaContext);
  const frame = useResponsiveFrame();
  const { width, height } = useWindowDimensions();
  const changedAt = useRef(-Infinity);
  const stays = useRef(false);

  const follow = useEffectEvent((isChanged: boolean) => {
    const part = view.current as unknown as HTMLElement | null;
    const scroller = scrollerOf(area);
    if (!part || !scroller) return;
    if (isChanged) changedAt.current = performance.now();
    const position = measure(part, scroller);
    const isSettled = performance.now() - changedAt.current > SETTLE_MS;
    if (stays.current && !isSettled) scroller.scrollTop += distanceTo(position);
    else stays.current = isInSight(position);
  });
  useLayoutEffect(() => follow(true), [frame, width, height, content]);
  useEffect(() => {
    const scroller = scrollerOf(area);
    const onResize = () => follow(true);
    const onScroll = () => follow(false);
    window.addEventListener('resize', onResize);
    scroller?.addEventListener('scroll', onScroll);
    return () => {
      window.removeEventListener('resize', onResize);
      scroller?.removeEventListener('scroll', onScroll);
    };
  }, [area]);
}
