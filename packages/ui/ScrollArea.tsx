import {
  type ComponentProps,
  createContext,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { ScrollView, type View } from 'react-native';

type Area = RefObject<ScrollView | null>;

const AreaContext = createContext<Area | null>(null);

type ScrollAreaProps = Omit<ComponentProps<typeof ScrollView>, 'ref'> & { ref?: Area };

/** A `ScrollView` whose content can scroll itself into view, for example an error message. */
export function ScrollArea({ ref, ...props }: ScrollAreaProps) {
  const own = useRef<ScrollView>(null);
  const area = ref ?? own;
  return (
    <AreaContext value={area}>
      <ScrollView {...props} ref={area} />
    </AreaContext>
  );
}

/** The free space between a view that is scrolled into view and the edge of the `ScrollArea`. */
export const AREA_MARGIN = 16;

type Aim = 'anywhere' | 'top';

/**
 * Scrolls no further than needed to show the whole view, or its beginning if it is too high, unless
 * it is wanted at the top.
 */
function bringIntoView(view: View, area: ScrollView, aim: Aim): void {
  const content = (area as ScrollView & { getInnerViewRef?(): View | null }).getInnerViewRef?.();
  content?.measureInWindow((_x, start) =>
    area.getNativeScrollRef()?.measureInWindow((_left, top, _width, height) =>
      view.measureInWindow((_viewX, viewTop, _viewWidth, viewHeight) => {
        const above = viewTop - AREA_MARGIN - top;
        const below = viewTop + viewHeight + AREA_MARGIN - (top + height);
        const least = below > 0 ? Math.min(below, above) : Math.min(above, 0);
        const way = aim === 'top' ? above : least;
        if (way !== 0) area.scrollTo({ y: top - start + way, animated: true });
      }),
    ),
  );
}

/** Returns a function that scrolls the surrounding `ScrollArea` to the view. */
export function useBringIntoView(view: RefObject<View | null>, aim: Aim = 'anywhere'): () => void {
  const area = useContext(AreaContext);
  return () => {
    if (view.current && area?.current) bringIntoView(view.current, area.current, aim);
  };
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
