import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

import { useBringIntoView } from './ScrollArea';

type ScrollIntoViewProps = PropsWithChildren<{
  /** Shows itself again with each new one; null while there is nothing to look at. */
  step?: string | number | null;
  style?: ViewProps['style'];
}>;

/** What a tap or the others bring may appear where the page is not looked at: it shows itself. */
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
