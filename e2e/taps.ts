import type { Locator, Page } from '@playwright/test';

/** The buttons from the score book to a new game of trix. */
export const toTrixSheet = [/^Trix/, /^Solo/, 'Continue', /^Seat of .Lina/, "Let's play"];

const names = ['Lina', 'Omar', 'Nour', 'Karim'];

/** Fills in all empty text fields, so that the game can go on. */
export async function fill(page: Page) {
  for (const [at, field] of (await page.getByRole('textbox').all()).entries()) {
    if ((await field.inputValue()) !== '') continue;
    const isNumber = (await field.getAttribute('inputmode')) === 'numeric';
    await field.fill(isNumber ? '12' : names[at % names.length]);
  }
}

/**
 * Returns a function that taps where the button is now, whatever the page shows there later. The
 * finger stays down for `ms`.
 */
export async function tapperAt(page: Page, button: Locator) {
  await button.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await button.boundingBox())!;
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  return async (ms = 0) => {
    await send('touchStart', [{ x: x + width / 2, y: y + height / 2 }]);
    await page.clock.runFor(ms);
    await send('touchEnd', []);
  };
}

type Finger = { id: number; x: number; y: number };

/**
 * Returns a function that takes all fingers that are on the screen from then on: it puts new ones
 * there, moves the others, and lifts those that are missing.
 */
export async function fingersOn(page: Page) {
  const touch = await page.context().newCDPSession(page);
  let before: Finger[] = [];
  return async (...fingers: Finger[]) => {
    const lifted = before.filter(({ id }) => fingers.every((finger) => finger.id !== id));
    const isNew = fingers.length > before.length;
    before = fingers;
    const type = lifted.length > 0 ? 'touchEnd' : isNew ? 'touchStart' : 'touchMove';
    const touchPoints = lifted.length > 0 ? lifted : fingers;
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
}

/** Returns all that the page tells a screen reader, except for the time that is left. */
export const contentOf = async (page: Page) =>
  (await page.locator('body').ariaSnapshot()).replace(/timer: .*/, '');

/** Stops the page's clock `ms` from now, when no tap is ignored any more. */
export async function stopClock(page: Page, ms = 3_600_000): Promise<void> {
  await page.clock.pauseAt(Date.now() + ms);
  // On a busy machine, the answer to the last click may come only now.
  await page.clock.runFor(1000);
}

/** Gives the button the focus, as if the user had reached it with the keyboard. */
export async function reach(page: Page, button: Locator) {
  // A browser decides by the last input whether the keyboard is in use.
  await page.keyboard.press('Tab');
  await button.focus();
}
