import type { ViewProps, ViewStyle } from 'react-native';

/**
 * Lets a screen reader press a card that otherwise follows the finger, and tells it whether the
 * card can be played. `follows` tells whether the card follows the finger now.
 */
export const activationProps = (press: () => void, fits: boolean, follows = true): ViewProps => ({
  // Keeps the page from scrolling under the finger: see `tools/native/DraggableViews.kt`.
  nativeID: follows ? 'draggable' : undefined,
  'aria-disabled': !fits,
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction: press,
});

export const draggable: ViewStyle = {};
