import type { ViewProps, ViewStyle } from 'react-native';

/**
 * Lets a screen reader press a card that otherwise follows the finger, and tells it whether the
 * card can be played.
 */
export const activationProps = (press: () => void, fits: boolean): ViewProps => ({
  'aria-disabled': !fits,
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction: press,
});

export const draggable: ViewStyle = {};
