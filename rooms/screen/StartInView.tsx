import { type PropsWithChildren, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { AreaContext, distanceTo, measure } from '@/packages/ui/ScrollArea';
import { pauseTouches } from '@/platform/touch-pause';

type StartInViewProps = PropsWithChildren<{
  /** Whether the game can begin. */
  ready: boolean;
}>;

/**
 * Scrolls down to the host's start button when the game can begin for the first time. Later, the
 * host may have scrolled elsewhere on purpose.
 */
export function StartInView({ ready, children }: StartInViewProps) {
  const button = useRef<View>(null);
  const area = useContext(AreaContext);
  const wasReady = useRef(false);
  const show = useEffectEvent(() => {
    const scroller = area?.current;
    if (wasReady.current || !button.current || !scroller) return;
    wasReady.current = true;
    measure(button.current, scroller, (position) => {
      const distance = distanceTo(position);
      if (distance <= 0) return;
      // The host may be about to tap what has stood in this place until now.
      pauseTouches('harm');
      scroller.scrollTo({ y: position.offset + distance, animated: true });
    });
  });
  useEffect(() => {
    if (ready) show();
  }, [ready]);
  return (
    <View collapsable={false} ref={button}>
      {children}
    </View>
  );
}
