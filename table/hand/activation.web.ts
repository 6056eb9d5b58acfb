import type { KeyboardEvent, MouseEvent } from 'react';
import type { ViewProps, ViewStyle } from 'react-native';

/**
 * While text is selected, the browser drags that in place of the card. The event must not go on to
 * `PanResponder` either, which would take it for the end of the player's own drag.
 */
function refuseBrowserDrag(event: DragEvent): void {
  event.preventDefault();
  event.stopPropagation();
}

/**
 * Sets the attribute on the element itself. As a prop it would disable the button, which then gets
 * no mouse events, but a card that does not fit has to react to them. There is no prop for
 * `dragstart`.
 */
const prepareAs = (disabled: boolean) => (card: HTMLElement | null) => {
  if (!card) return;
  card.setAttribute('aria-disabled', String(disabled));
  card.ondragstart = refuseBrowserDrag;
};
const prepareFitting = prepareAs(false);
const prepareUnfit = prepareAs(true);

/** Lets the keyboard and a screen reader press a card that otherwise follows the pointer. */
export function activationProps(press: () => void, fits: boolean): ViewProps {
  const props = {
    ref: fits ? prepareFitting : prepareUnfit,
    tabIndex: fits ? 0 : -1,
    // Handles only clicks without a pointer, such as a screen reader's: those of the pointer have
    // been handled as touches.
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
