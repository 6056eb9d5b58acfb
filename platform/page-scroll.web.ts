const canScroll = (element: Element) =>
  element.scrollHeight > element.clientHeight && getComputedStyle(element).overflowY === 'auto';

/** Finds what the user expects to scroll: the content of the open dialog, or else the page. */
function findScroller(): Element | null | undefined {
  const dialog = Array.from(document.querySelectorAll('[aria-modal="true"]')).at(-1);
  if (!dialog) return document.querySelector('main');
  return Array.from(dialog.querySelectorAll('*')).find(canScroll);
}

/** Returns how far a key scrolls: as far as in browsers, or 0 if it has another purpose. */
function distanceOf({ key, shiftKey, target }: KeyboardEvent, scroller: Element): number {
  const page = scroller.clientHeight * 0.875;
  if (key === 'PageDown') return page;
  if (key === 'PageUp') return -page;
  if (key === 'End') return scroller.scrollHeight;
  if (key === 'Home') return -scroller.scrollHeight;
  // The other keys belong to the control that has the focus.
  if (target !== document.body) return 0;
  if (key === ' ') return shiftKey ? -page : page;
  return key === 'ArrowDown' ? 40 : key === 'ArrowUp' ? -40 : 0;
}

/**
 * Lets the wheel and the keys scroll the page wherever the mouse and the focus are. Browsers do so
 * only if everything scrolls, but here the header and the tabs stay in their place.
 */
export function scrollFromAnywhere(): void {
  const onWheel = ({ target, ctrlKey, deltaY }: WheelEvent) => {
    const scroller = findScroller();
    // With the control key, the wheel zooms.
    if (!ctrlKey && !scroller?.contains(target as Node)) scroller?.scrollBy(0, deltaY);
  };
  document.addEventListener('wheel', onWheel, { passive: true });

  document.addEventListener('keydown', (event) => {
    const { target, defaultPrevented, ctrlKey, altKey, metaKey } = event;
    if (defaultPrevented || ctrlKey || altKey || metaKey) return;
    const scroller = findScroller();
    // Inside the scrolling part, the browser itself knows what to do.
    if (!scroller || scroller.contains(target as Node)) return;
    if ((target as Element).matches('input, textarea')) return;
    const distance = distanceOf(event, scroller);
    if (distance === 0) return;
    event.preventDefault();
    // Smooth scrolling would lose a part of the way when the next key follows quickly.
    scroller.scrollBy(0, distance);
  });
}
