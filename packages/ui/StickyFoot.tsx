import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';

import { useOverhang } from './ScrollArea';
import { FOOT_MARGIN, footStyles } from './sticky-foot-styles';

export type StickyFootProps = {
  children: ReactNode;
  foot: ReactNode;
  /** Whether the foot leaves its place while that is out of sight. */
  sticks: boolean;
};

/**
 * Draws a foot below its children. While its place is below the visible part of the `ScrollArea`,
 * the foot stands at the lower edge and covers a part of the children. It never rises above the
 * first of them.
 */
export function StickyFoot({ children, foot, sticks }: StickyFootProps) {
  const whole = useRef<View>(null);
  const [hidden, setHidden] = useState(0);
  const [space, setSpace] = useState(0);
  useOverhang(whole, (overhang) => setHidden(Math.min(Math.max(overhang + FOOT_MARGIN, 0), space)));
  return (
    <View collapsable={false} ref={whole} style={footStyles.whole}>
      {children}
      <View
        onLayout={({ nativeEvent }) => setSpace(nativeEvent.layout.y)}
        style={sticks && [footStyles.foot, { transform: [{ translateY: -hidden }] }]}
      >
        {foot}
      </View>
    </View>
  );
}
