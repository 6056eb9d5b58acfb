import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { useBringIntoView } from './ScrollArea';

/** What a tap or the others bring may appear where the page is not looked at: it shows itself. */
export function ComesIntoView({ children }: PropsWithChildren) {
  const place = useRef<View>(null);
  const bringIntoView = useEffectEvent(useBringIntoView(place));
  useEffect(() => bringIntoView(), []);
  return (
    <View collapsable={false} ref={place}>
      {children}
    </View>
  );
}
