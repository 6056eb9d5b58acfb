import {
  type ComponentProps,
  createContext,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { Dimensions, ScrollView, type View } from 'react-native';

import { type Measure, measureNow } from '@/platform/measure-now';

import { useResponsiveFrame } from './scroll-frame';

type Area = RefObject<ScrollView | null>;

const AreaContext = createContext<Area | null>(null);
/** What is called whenever the area scrolls. */
const FollowersContext = createContext<Set<() => void> | null>(null);

type ScrollAreaProps = Omit<ComponentProps<typeof ScrollView>, 'ref' | 'onScroll'> & { ref?: Area };

/** A `ScrollView` whose content can scroll itself into view, for example an error message. */
export function ScrollArea({ ref, ...props }: ScrollAreaProps) {
  const own = useRef<ScrollView>(null);
  const area = ref ?? own;
  const [followers] = useState(() => new Set<() => void>());
  return (
    <AreaContext value={area}>
      <FollowersContext value={followers}>
        <ScrollView
          {...props}
          onScroll={() => followers.forEach((follow) => follow())}
          ref={area}
          scrollEventThrottle={16}
        />
      </FollowersContext>
    </AreaContext>
  );
}

/** The free space between a view that is scrolled into view and the edge of the `ScrollArea`. */
export const AREA_MARGIN = 16;

type Aim = 'anywhere' | 'top';

type Position = {
  /** Where the view begins and ends in the content of the area. */
  top: number;
  bottom: number;
  /** How far the area is scrolled, and how much of its content it shows at a time. */
  offset: number;
  height: number;
};

function locate(
  view: View,
  area: ScrollView,
  measure: Measure,
  tell: (position: Position) => void,
): void {
  const content = (area as ScrollView & { getInnerViewRef?(): View | null }).getInnerViewRef?.();
  const frame = area.getNativeScrollRef();
  if (!content || !frame) return;
  measure(content, (_x, start) =>
    measure(frame, (_left, areaTop, _width, height) =>
      measure(view, (_viewX, viewTop, _viewWidth, viewHeight) => {
        const top = viewTop - start;
        tell({ top, bottom: top + viewHeight, offset: areaTop - start, height });
      }),
    ),
  );
}

/**
 * Returns how far to scroll: no further than needed to show the whole view, or its beginning if it
 * is too high, unless it is wanted at the top.
 */
function distanceTo({ top, bottom, offset, height }: Position, aim: Aim): number {
  const above = top - AREA_MARGIN - offset;
  const below = bottom + AREA_MARGIN - (offset + height);
  if (aim === 'top') return above;
  return below > 0 ? Math.min(below, above) : Math.min(above, 0);
}

function bringIntoView(view: View, area: ScrollView, aim: Aim): void {
  // Browsers answer after a moment, in which what has only just appeared finds its place.
  const measure: Measure = (part, tell) => part.measureInWindow(tell);
  locate(view, area, measure, (position) => {
    const distance = distanceTo(position, aim);
    if (distance !== 0) area.scrollTo({ y: position.offset + distance, animated: true });
  });
}

/** Returns a function that scrolls the surrounding `ScrollArea` to the view. */
export function useBringIntoView(view: RefObject<View | null>, aim: Aim = 'anywhere'): () => void {
  const area = useContext(AreaContext);
  return () => {
    if (view.current && area?.current) bringIntoView(view.current, area.current, aim);
  };
}

const isInSight = ({ top, bottom, height }: Position, offset: number): boolean =>
  top >= offset && bottom <= offset + height;

/** How long after a change of the window's size the page has usually found its new layout. */
const SETTLED_MS = 300;

/**
 * Calls `tell` with how far a view reaches below the visible part of the `ScrollArea`, negative if
 * it ends above: after each drawing, and while the user scrolls.
 */
export function useOverhang(view: RefObject<View | null>, tell: (overhang: number) => void): void {
  const area = useContext(AreaContext);
  const followers = useContext(FollowersContext);
  // Draws again when the area changes its size.
  useResponsiveFrame();
  const follow = useEffectEvent(() => {
    if (!view.current || !area?.current) return;
    locate(view.current, area.current, measureNow, ({ bottom, offset, height }) =>
      tell(bottom - offset - height),
    );
  });
  useEffect(() => follow());
  useEffect(() => {
    const onScroll = () => follow();
    followers?.add(onScroll);
    return () => void followers?.delete(onScroll);
  }, [followers]);
}

/**
 * Keeps a view in sight when the phone is turned, or when the window changes its size for another
 * reason; also whenever `content` changes, if what stands above the view depends on that. If the
 * user has scrolled away from the view, the page stays where it is.
 */
export function useStayInView(view: RefObject<View | null>, content?: unknown): void {
  const area = useContext(AreaContext);
  const frame = useResponsiveFrame();
  const last = useRef<Position | null>(null);
  const look = useEffectEvent((act: (position: Position) => void) => {
    if (view.current && area?.current) locate(view.current, area.current, measureNow, act);
  });
  const follow = useEffectEvent((position: Position) => {
    const { offset } = position;
    const distance = distanceTo(position, 'anywhere');
    if (last.current && isInSight(last.current, offset) && distance !== 0)
      area?.current?.scrollTo({ y: offset + distance, animated: false });
  });
  useEffect(() => {
    look((position) => {
      follow(position);
      last.current = position;
    });
  }, [frame, content]);
  useEffect(() => {
    let settled: ReturnType<typeof setTimeout>;
    // A phone that is turned and turned back at once may leave the frame as it was, but the browser
    // has scrolled the page.
    const turns = Dimensions.addEventListener('change', () => {
      look((position) => {
        if (isInSight(position, position.offset)) last.current = position;
      });
      clearTimeout(settled);
      settled = setTimeout(() => look(follow), SETTLED_MS);
    });
    return () => {
      turns.remove();
      clearTimeout(settled);
    };
  }, []);
}

/**
 * Returns the ref of a view that is scrolled to the top when it appears, and again whenever `part`
 * changes, but never while `part` is null.
 */
export function useScrollToTop(part: unknown = true): RefObject<View | null> {
  const view = useRef<View>(null);
  const toTop = useEffectEvent(useBringIntoView(view, 'top'));
  useEffect(() => {
    if (part !== null) toTop();
  }, [part]);
  return view;
}
