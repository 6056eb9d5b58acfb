import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions, type View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  BOARD_COLUMNS,
  boardTableLayout,
  remainingFrameHeight,
  type Size,
} from '@/packages/ui/layout';
import { useResponsiveFrame } from '@/packages/ui/scroll-frame';

type Section = 'seats' | 'cue' | 'controls';

/** The height that has to stay free below the panel, except on a laptop. */
const RESERVE = 88;

/**
 * On a smaller board, the pawns would be too small to tap. If this size does not fit, the page
 * scrolls.
 */
const SMALLEST_BOARD = 260;

/**
 * Works out how large a board can be so that it fits on the screen together with the players, the
 * turn and the controls. On a laptop, it fills the window.
 */
export function useBoardFit(panel: RefObject<View | null>) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const frame = useResponsiveFrame();
  const [size, setSize] = useState<Size>({ width: 328, height: window.height - 280 + RESERVE });
  const [sections, setSections] = useState({ seats: 90, cue: 32, controls: 96 });
  const bottom = frame?.bottom ?? window.height - insets.bottom - 30;

  const measure = () =>
    panel.current?.measureInWindow((_, top, measured) => {
      const width = Math.round(measured);
      const height = remainingFrameHeight(bottom, top, 0);
      setSize((last) =>
        last.width === width && last.height === height ? last : { width, height },
      );
    });
  const measureAgain = useEffectEvent(measure);
  useEffect(() => measureAgain(), [window.height, insets.bottom, frame?.bottom]);

  const onSection = (section: Section) => (event: LayoutChangeEvent) => {
    const { height } = event.nativeEvent.layout;
    setSections((last) => (last[section] === height ? last : { ...last, [section]: height }));
  };

  const large = window.width >= BOARD_COLUMNS && window.width > window.height;
  const height = size.height - (large ? 0 : RESERVE);
  const layout = boardTableLayout({ ...size, ...sections, height, large });
  const board = Math.max(layout.board, Math.min(SMALLEST_BOARD, size.width));
  return { measure, onSection, width: size.width, bottom, layout: { ...layout, board } };
}

export type BoardFit = ReturnType<typeof useBoardFit>;
