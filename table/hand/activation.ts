import type { ViewProps, ViewStyle } from 'react-native';

/** Lets a screen reader press a view that otherwise follows the finger. */
export const activation = (press: () => void): ViewProps => ({
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction: press,
});

export const draggable: ViewStyle = {};
