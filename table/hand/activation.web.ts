import type { KeyboardEvent, MouseEvent } from 'react';
import type { ViewProps, ViewStyle } from 'react-native';

/** Lets the keyboard and a screen reader press a view that otherwise follows the pointer. */
export function activation(press: () => void): ViewProps {
  const props = {
    tabIndex: 0,
    // A click without a pointer: the pointer's own has been dealt with as a touch.
    onClick: (event: MouseEvent) => {
      if (event.detail === 0) press();
    },
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      press();
    },
  };
  return props as unknown as ViewProps;
}

/** Without this the page scrolls, or marks text, under a dragged card. */
export const draggable = {
  touchAction: 'none',
  userSelect: 'none',
  cursor: 'pointer',
} as ViewStyle;
