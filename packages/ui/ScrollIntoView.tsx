import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { useBringIntoView } from './ScrollArea';

type ScrollIntoViewProps = PropsWithChildren<{
  /**
   * The content is scrolled into view whenever this value changes. Null while there is nothing to
   * show.
   */
  step?: string | number | null;
  style?: ViewProps['style'];
}>;

/**
 * Scrolls its content into view when it appears, as a tap or another player may bring it up outside
 * the visible part of the page.
 */
export function ScrollIntoView({ step, style, children }: ScrollIntoViewProps) {
  const place = useRef<View>(null);
  const bringIntoView = useEffectEvent(useBringIntoView(place));
  useEffect(() => {
    if (step !== null) bringIntoView();
  }, [step]);
  return (
    <View collapsable={false} ref={place} style={style}>
      {children}
    </View>
  );
}
