import type { ViewProps, ViewStyle } from 'react-native';

/** Lets a screen reader press a card that otherwise follows the finger, and tells whether it fits. */
export const activation = (press: () => void, fits: boolean): ViewProps => ({
  'aria-disabled': !fits,
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction: press,
});

export const draggable: ViewStyle = {};
