import { type RefObject, useEffect } from 'react';

import { hasKeyboard } from './has-keyboard';

/** Everything that the keyboard can use now. Choices, switches and sliders have this `tabindex`. */
const CONTROL =
  ':is(button, a, input, textarea, [tabindex="0"]):not(:disabled, [aria-disabled="true"], [role="presentation"])';

/**
 * A control that has had the keyboard focus, or an element around it. `before` holds its earlier
 * siblings, the nearest first.
 */
type Box = { element: Element; before: Element[] };

/** Lists the control and the elements around it, up to the body of the page. */
function placeOf(control: Element): Box[] {
  const place: Box[] = [];
  for (let element: Element | null = control; element && element !== document.body;) {
    const siblings: Element[] = Array.from(element.parentElement?.children ?? []);
    place.push({ element, before: siblings.slice(0, siblings.indexOf(element)).reverse() });
    element = element.parentElement;
  }
  return place;
}

/**
 * Finds the control that has taken the place of a removed one, or else the one before it. If
 * everything is new, finds the first control. A region without controls takes the focus itself, as
 * the controls around it may lead away from the page.
 */
function nearest(place: Box[]): HTMLElement | undefined {
  for (const [inside, { element }] of place.entries()) {
    if (!element.isConnected) continue;
    const controls = Array.from(element.querySelectorAll<HTMLElement>(CONTROL));
    const before = place[inside - 1]?.before.find(({ isConnected }) => isConnected);
    const follows = (control: Element) =>
      !before || before.compareDocumentPosition(control) === Node.DOCUMENT_POSITION_FOLLOWING;
    const next = controls.find(follows) ?? controls.at(-1);
    if (next) return next;
    if (element.matches('[role="region"]')) return element as HTMLElement;
  }
  return undefined;
}

const firstOnPage = () => document.querySelector<HTMLElement>(`main ${CONTROL}`);

/** Where the keyboard focus was last on the page, and in the dialog above it. */
let page: Box[] = [];
let inDialog: Box[] = [];
let dialog: Element | null = null;

/** The element that `moveFocus` has focused last. */
let led: Element | null = null;

/** Moves the focus of the keyboard and the screen reader without scrolling. */
export function moveFocus(to: HTMLElement): void {
  led = to;
  to.focus({ preventScroll: true });
}

/** Moves the focus to the first control that can be used in the view with this `id`, if any. */
export function moveFocusInto(id: string): void {
  const control = document.querySelector<HTMLElement>(`#${id} ${CONTROL}`);
  if (control) moveFocus(control);
}

/** Like `moveFocusInto`, but only if the last control was reached with the keyboard. */
export function moveKeyboardInto(id: string): void {
  if (page.length > 0) moveFocusInto(id);
}

/**
 * Keeps the keyboard's place on the page. Many actions remove the pressed button, and a browser
 * then moves the focus back to the top; here it goes to the nearest control that is left.
 */
export function keepFocus(): void {
  // Browsers show a focus ring before they know whether the user has a keyboard. Only when a key is
  // let go does the page hear of one that has led into it from the address bar.
  for (const type of ['keydown', 'keyup']) {
    addEventListener(type, () => (document.documentElement.dataset.keys = ''), true);
  }
  // Forgets where the keyboard was: users with a finger or a mouse need no focus to go on, and
  // moving it could scroll the page under them.
  document.addEventListener('pointerdown', () => (page = inDialog = []), true);
  document.addEventListener('focusin', ({ target }) => {
    const control = target as Element;
    // An opening dialog may have taken the focus before this event arrives for the control behind
    // it.
    if (control !== document.activeElement) return;
    // These elements at both ends of a dialog only lead the focus back into it.
    if (control.matches('[role="presentation"]')) return;
    // After `moveFocus`, browsers show a focus ring even if the user works with a mouse or a finger.
    // Such a ring does not count as a sign of keyboard use.
    const isOwn = control === led && page.length === 0;
    const byKey = control.matches(':focus-visible') && !isOwn;
    const place = byKey ? placeOf(control) : [];
    dialog = control.closest('[aria-modal="true"]');
    // A dialog may first focus an area that scrolls. Its first control is more useful.
    const first = byKey && dialog && control.querySelector<HTMLElement>(CONTROL);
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

/**
 * Called by the content of a dialog: if it begins with a text field, the user can type there at
 * once. When the dialog closes, the focus returns to the control that opened it.
 */
export function useDialogFocus(content: RefObject<unknown>): void {
  useEffect(() => {
    const opener = document.activeElement as HTMLElement;
    const byKey = opener.matches(':focus-visible');
    // Otherwise the dialog itself would return the focus later and scroll the page, while the
    // user's finger is already on the next button.
    opener.blur();
    // The dialog itself only takes the focus once it has faded in, and the first letters would be
    // lost.
    const first = (content.current as HTMLElement).querySelector<HTMLElement>(CONTROL);
    if (hasKeyboard && first?.matches('input')) moveFocus(first);
    return () => {
      if (document.activeElement !== document.body) return;
      // If the control has disappeared with an earlier dialog, the focus returns to where it was on
      // the page.
      const back = opener.isConnected ? opener : (page[0]?.element as HTMLElement | undefined);
      if (back !== document.body) back?.focus({ preventScroll: !byKey });
      else if (inDialog.length > 0) firstOnPage()?.focus();
    };
  }, [content]);
}
