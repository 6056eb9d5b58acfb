import {
  createContext,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { useWindowDimensions, type View } from 'react-native';

/** The part of the window in which the content of a screen is visible while it scrolls. */
export type ScrollFrame = { top: number; bottom: number; width: number };

export const ResponsiveFrameContext = createContext<ScrollFrame | null>(null);

/** Returns null until the frame has been measured, and outside of it. */
export const useResponsiveFrame = (): ScrollFrame | null => useContext(ResponsiveFrameContext);

const same = (one: ScrollFrame | null, other: ScrollFrame) =>
  one?.top === other.top && one.bottom === other.bottom && one.width === other.width;

/** Measures where a view lies in the window, without the empty space at its bottom. */
export function useMeasuredScrollFrame(viewRef: RefObject<View | null>, bottomInset: number) {
  const [frame, setFrame] = useState<ScrollFrame | null>(null);
  const window = useWindowDimensions();

  const measure = () => {
    viewRef.current?.measureInWindow((_, top, width, height) => {
      const next = { top, bottom: top + height - bottomInset, width };
      setFrame((last) => (same(last, next) ? last : next));
    });
  };
  const measureAgain = useEffectEvent(measure);
  useEffect(() => measureAgain(), [window.width, window.height]);

  return { frame, measure };
}
