import { View, type ViewStyle } from 'react-native';

import { FOOT_MARGIN, footStyles } from './sticky-foot-styles';
import type { StickyFootProps } from './StickyFoot';

/** Leaves it to the browser to keep the foot in sight, which follows each scroll without delay. */
export function StickyFoot({ children, foot, sticks }: StickyFootProps) {
  return (
    <View style={footStyles.whole}>
      {children}
      <View style={sticks && [footStyles.foot, sticky]}>{foot}</View>
    </View>
  );
}

// React Native does not know this position.
const sticky = { position: 'sticky', bottom: FOOT_MARGIN } as unknown as ViewStyle;
