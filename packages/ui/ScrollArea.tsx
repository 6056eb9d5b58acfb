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

export type Area = RefObject<ScrollView | null>;

export const AreaContext = createContext<Area | null>(null);

type ScrollAreaProps = Omit<ComponentProps<typeof ScrollView>, 'ref'> & { ref?: Area };

/**
 * A `ScrollView` whose content can scroll itself into view, for example an error message. While a
 * phone's keyboard is open, its buttons answer the first tap, which would otherwise only close the
 * keyboard.
 */
export function ScrollArea({ ref, ...props }: ScrollAreaProps) {
  const own = useRef<ScrollView>(null);
  const area = ref ?? own;
  return (
    <AreaContext value={area}>
      <ScrollView keyboardShouldPersistTaps="handled" {...props} ref={area} />
    </AreaContext>
  );
}

/** The free space between a view that is scrolled into view and the edge of the `ScrollArea`. */
export const AREA_MARGIN = 16;

type Aim = 'anywhere' | 'top';

export type Position = {
  /** Where the view begins and ends in the content of the area. */
  top: number;
  bottom: number;
  /** How far the area is scrolled, and how much of its content it shows at a time. */
  offset: number;
  height: number;
};

export function measure(view: View, area: ScrollView, tell: (position: Position) => void): void {
  const content = (area as ScrollView & { getInnerViewRef?(): View | null }).getInnerViewRef?.();
  if (!content) return;
  // Not by its place in the window: the page may still scroll between one measurement and the next.
  view.measureLayout(content, (_x, top, _width, viewHeight) =>
    content.measureInWindow((_left, start) =>
      area.getNativeScrollRef()?.measureInWindow((_areaX, areaTop, _areaWidth, height) => {
        tell({ top, bottom: top + viewHeight, offset: areaTop - start, height });
      }),
    ),
  );
}

/**
 * Returns how far to scroll: no further than needed to show the whole view, or its beginning if it
 * is too high, unless it is wanted at the top.
 */
export function distanceTo(
  { top, bottom, offset, height }: Position,
  aim: Aim = 'anywhere',
): number {
  const above = top - AREA_MARGIN - offset;
  const below = bottom + AREA_MARGIN - (offset + height);
  if (aim === 'top') return above;
  return below > 0 ? Math.min(below, above) : Math.min(above, 0);
}

function bringIntoView(view: View, area: ScrollView, aim: Aim): void {
  measure(view, area, (position) => {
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
