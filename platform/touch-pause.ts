import type { GestureResponderEvent, HostInstance, ViewProps } from 'react-native';

import { beginTouch, endTouch, knownAs } from './second-tap';

/**
 * Ignores touches for a moment, so that the second half of a double tap does not press what has
 * just appeared. On phones, keyboards and screen readers are not affected.
 */
export { beginPause as pauseTouches, type Mishap } from './second-tap';

type Point = { x: number; y: number };

/** A button's own name for screen readers, if it has one. */
type Label = () => string | undefined;

/** The button that the last touch met, with its middle and its name at that time. */
let met: (Point & { button: HostInstance; label: Label; name: string | null }) | null = null;

/**
 * Whether a touch at this point meets the same button as the last one, but with another name, or
 * meets something else after that button has moved or gone.
 */
function hasChanged(point: Point): boolean {
  if (!met) return false;
  // After the button has gone, this has no size.
  const { x, y, width, height } = met.button.getBoundingClientRect();
  const isOn = (at: Point) => at.x > x && at.x < x + width && at.y > y && at.y < y + height;
  return isOn(point) ? knownAs(met.button, met.label()) !== met.name : !isOn(met);
}

let last: GestureResponderEvent['nativeEvent'] | null = null;
let isIgnored = false;

/** Props for the outermost view of each window. */
export const touchPause = {
  // If Android had this view, it would send the rest of an ignored touch to it, and a swipe could
  // not scroll the page.
  style: { display: 'contents' },
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
    // The view of a dialog is asked again about a touch that the page around it has already let
    // through.
    if (nativeEvent === last) return false;
    last = nativeEvent;
    const { pageX, pageY, timestamp } = nativeEvent;
    const hasChangedHere = () => hasChanged({ x: pageX, y: pageY });
    isIgnored = beginTouch(nativeEvent, timestamp, hasChangedHere) === null;
    if (!isIgnored) met = null;
    return isIgnored;
  },
  onTouchEnd: () => {
    if (!isIgnored) endTouch();
  },
} satisfies ViewProps;

/** Must be called when a finger touches a button. */
export function meetButton(button: HostInstance, label: Label): void {
  // Of two buttons, one in the other, the finger meets the inner one, which hears of it first.
  if (isIgnored || met) return;
  const { x, y, width, height } = button.getBoundingClientRect();
  const name = knownAs(button, label());
  met = { button, label, name, x: x + width / 2, y: y + height / 2 };
}
