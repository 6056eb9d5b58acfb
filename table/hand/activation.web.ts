import type { KeyboardEvent, MouseEvent } from 'react';
import type { ViewProps, ViewStyle } from 'react-native';

/** A button that is disabled hears no mouse, and a card that does not fit has to answer it. */
const markAs = (disabled: boolean) => (card: HTMLElement | null) =>
  card?.setAttribute('aria-disabled', String(disabled));
const markFitting = markAs(false);
const markUnfit = markAs(true);

/** Lets the keyboard and a screen reader press a card that otherwise follows the pointer. */
export function activation(press: () => void, fits: boolean): ViewProps {
  const props = {
    ref: fits ? markFitting : markUnfit,
    tabIndex: fits ? 0 : -1,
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
