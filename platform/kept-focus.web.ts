import { useEffect } from 'react';

const CONTROL = ':is(button, input, textarea, [role="tab"]):not(:disabled, [aria-disabled="true"])';

/** A control that the keyboard has reached, or a box around it, and what stands before it. */
type Box = { element: Element; before: Element | null };

/** From the control up to the page, or to the dialog that lies over it. */
function placeOf(control: Element): Box[] {
  const place: Box[] = [];
  for (let element: Element | null = control; element && element !== document.body;) {
    place.push({ element, before: element.previousElementSibling });
    element = element.parentElement;
  }
  return place;
}

/**
 * What stands where the control was, or else before it. Where everything is new, the first of all. A
 * region with nothing left to press takes the focus itself: what stands around it may lead away.
 */
function nearest(place: Box[]): HTMLElement | undefined {
  for (const [inside, { element }] of place.entries()) {
    if (!element.isConnected) continue;
    const controls = Array.from(element.querySelectorAll<HTMLElement>(CONTROL));
    const before = place[inside - 1]?.before;
    const follows = (control: Element) =>
      !before?.isConnected ||
      before.compareDocumentPosition(control) === Node.DOCUMENT_POSITION_FOLLOWING;
    const next = controls.find(follows) ?? controls.at(-1);
    if (next) return next;
    if (element.matches('[role="region"]')) return element as HTMLElement;
  }
  return undefined;
}

const firstOnPage = () => document.querySelector<HTMLElement>(`main ${CONTROL}`);

/** The ways of the keyboard: to where it was on the page, and in the dialog that lies over it. */
let page: Box[] = [];
let inDialog: Box[] = [];
let dialog: Element | null = null;

/** What the page has led to by itself. */
let led: Element | null = null;

/** Leads the keyboard and the screen reader there, without a scroll. */
export function moveFocus(to: HTMLElement): void {
  led = to;
  to.focus({ preventScroll: true });
}

/**
 * Many steps take away what was pressed, and a browser then sends the keyboard back to the top of the
 * page. Here it goes on with what has come nearest to the place.
 */
export function keepFocus(): void {
  // A finger or a mouse says for itself where to go on, and must find it where it was.
  document.addEventListener('pointerdown', () => (page = inDialog = []), true);
  document.addEventListener('focusin', ({ target }) => {
    const control = target as Element;
    // A dialog that opens may have taken the focus before the page hears of the control behind it.
    if (control !== document.activeElement) return;
    // The ends of a dialog only lead back into it.
    if (control.matches('[role="presentation"]')) return;
    // Where nobody has been yet, a page that leads on shows a ring to those who use no keyboard.
    const isOwn = control === led && page.length === 0;
    const byKey = control.matches(':focus-visible') && !isOwn;
    const place = byKey ? placeOf(control) : [];
    dialog = control.closest('[aria-modal="true"]');
    // A dialog begins with whatever takes the focus, be it only an area that scrolls.
    const first = dialog && byKey ? control.querySelector<HTMLElement>(CONTROL) : null;
    if (first) first.focus();
    else if (dialog) inDialog = place;
    else page = place;
  });
  const goOn = () => {
    if (document.activeElement !== document.body) return;
    const place = dialog?.isConnected ? inDialog : page;
    if (place[0]?.element.isConnected === false) nearest(place)?.focus();
  };
  new MutationObserver(goOn).observe(document.body, {
    childList: true,
    subtree: true,
    attributes: true,
    attributeFilter: ['aria-disabled'],
  });
}

/** For what a dialog holds: once that has gone, the focus is back on what opened it. */
export function useReturnedFocus(): void {
  useEffect(() => {
    const opener = document.activeElement as HTMLElement;
    const byKey = opener.matches(':focus-visible');
    // Otherwise the dialog would give it back itself, and the page jump there under a finger that is
    // on the next button already.
    opener.blur();
    return () => {
      if (document.activeElement !== document.body) return;
      // What stood in an earlier dialog has gone with it.
      const back = opener.isConnected ? opener : (page[0]?.element as HTMLElement | undefined);
      if (back !== document.body) back?.focus({ preventScroll: !byKey });
      else if (inDialog.length > 0) firstOnPage()?.focus();
    };
  }, []);
}
