/*
 * Checks how single pieces of the app react to the keyboard, to disabled states and above all to a
 * finger that rests on them. The tests for touch share one helper, which sends a long press
 * through Chrome's debugging protocol, moves the finger if asked to, and returns the selected
 * text. With that, they check that a slow press still works as a tap, that scrolling and dragging
 * remain possible, and that text is selected only in codes and fields. Some run in the kit, others
 * in the app, and one at a table with a second player.
 */
import { expect, type Locator, test } from '@playwright/test';

import { journeyCopy } from '@/gatherings/copy/journey';
import { copy } from '@/words/app/copy';
import { partyCopy } from '@/words/party';

import { openKit } from './kit';
import { sitDown } from './online-table';

test('a message that appears out of sight comes into view', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: copy.ar.join, exact: true }).click();
  await page.getByLabel(journeyCopy.ar.joinInput).fill('ABCD2345');
  await page.getByRole('button', { name: journeyCopy.ar.open, exact: true }).click();
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
});

test('a button that is disabled keeps the focus and ignores the press', async ({ page }) => {
  await openKit(page, 'ui', 'en');
  const button = page.getByRole('button', { name: copy.en.voting });
  await expect(button).toBeDisabled();
  await button.focus();
  // A button with the "disabled" attribute cannot take the focus. This works only if the button is
  // marked as disabled by ARIA instead, which toBeDisabled accepts as well.
  await expect(button).toBeFocused();
});

test('in a group of choices, the Tab key reaches one and the arrow keys the others', async ({
  page,
}) => {
  await openKit(page, 'ui', 'en');
  const choice = (name: string) => page.getByRole('radio', { name, exact: true });
  await choice('ui').focus();
  await page.keyboard.press('ArrowRight');
  await expect(choice('games')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(choice('en')).toBeFocused();
  // The way back ends at "ui" and not at "games": the arrow key has moved the focus, but not the
  // place in the group at which the Tab key stops.
  await page.keyboard.press('Shift+Tab');
  await expect(choice('ui')).toBeFocused();
});

/**
 * Presses an element for longer than a tap, moves the finger by so many pixels, and returns the
 * text that this has selected.
 */
async function holdFinger(on: Locator, [right, down] = [0, 0]): Promise<string> {
  const page = on.page();
  await on.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await on.boundingBox())!;
  const cdp = await page.context().newCDPSession(page);
  // Only a touch that is emulated from a mouse can become a long press.
  await cdp.send('Emulation.setEmitTouchEventsForMouse', { enabled: true });
  // "way" is the part of the path that is done, from 0 to 1. For a move of [0, -120], the steps
  // 0.25, 0.5, 0.75 and 1 put the finger 30, 60, 90 and 120 pixels above the middle of the
  // element.
  const finger = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', way: number) =>
    cdp.send('Input.emulateTouchFromMouseEvent', {
      type,
      x: Math.round(x + width / 2 + right * way),
      y: Math.round(y + height / 2 + down * way),
      button: 'left',
      clickCount: 1,
    });
  // Waits until the browser has recognised the long press, which takes longer while the page is
  // busy.
  const held = await page.evaluateHandle(() => ({
    long: new Promise((resolve) => {
      // The browser sends this event when it recognises a long press. It is caught in the capture
      // phase, before a handler further down can stop it.
      addEventListener('contextmenu', resolve, { capture: true, once: true });
    }),
    over: new Promise((resolve) => {
      // When the browser takes over the touch, for example to scroll, it ends with "touchcancel"
      // instead of "touchend". Waiting for just one of them could last forever.
      for (const type of ['touchend', 'touchcancel']) addEventListener(type, resolve, true);
    }),
  }));
  // The listeners must be there before the finger goes down. Their promises are wrapped in an
  // object because evaluateHandle would wait for a bare promise, and so would never get to this
  // press.
  await finger('mousePressed', 0);
  // The event itself is of no use outside the page, so it is replaced by undefined.
  await held.evaluate(({ long }) => long.then(() => undefined));
  for (const way of [0.25, 0.5, 0.75, 1]) {
    await finger('mouseMoved', way);
    // The page receives only one move in each frame.
    await page.waitForTimeout(50);
  }
  await finger('mouseReleased', 1);
  await held.evaluate(({ over }) => over.then(() => undefined));
  // Otherwise, the page would get no clicks of the mouse any more.
  await cdp.detach();
  return page.evaluate(() => getSelection()!.toString());
}

test('a slow press works like a tap, and selects text only in a code', async ({ page }) => {
  await page.goto('/');
  for (const [name, part] of [
    ['الألعاب', 'img'],
    ['النوفرات', '[dir]'],
  ]) {
    const tab = page.getByRole('tab', { name });
    expect(await holdFinger(tab.locator(part))).toBe('');
    // The long press must have selected no text and still have opened the tab.
    await expect(tab).toHaveAttribute('aria-selected', 'true');
  }
  await holdFinger(page.getByRole('button', { name: copy.ar.join, exact: true }));
  await expect(page.getByLabel(journeyCopy.ar.joinInput)).toBeVisible();

  await page.goto('/game/ABCDEF234567');
  // Any selected text will do, as the browser decides how much of the code a long press takes.
  expect(await holdFinger(page.getByText('ABCDEF234567'))).not.toBe('');
});

test('a long press on a face does not open the menu for pictures', async ({ page }) => {
  await openKit(page, 'ui', 'en');
  const face = page.locator('img[src*="avatar"]').first();
  // Outside the window, elementFromPoint returns null. The comparison would then be false, and the
  // test would pass without having looked at the face.
  await face.scrollIntoViewIfNeeded();
  const isPicture = await face.evaluate((picture) => {
    const { x, y, width, height } = picture.getBoundingClientRect();
    // Finds what a finger would touch in the middle of the face. It must not be the picture
    // itself, as a long press on that brings up the browser's menu for pictures.
    return document.elementFromPoint(x + width / 2, y + height / 2) === picture;
  });
  expect(isPicture).toBe(false);
});

test('a finger that rests before it scrolls or drags does not press anything', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  const tile = page.getByRole('button', { name: /^احزر الفيلم/ }).first();
  await tile.scrollIntoViewIfNeeded();
  const before = (await tile.boundingBox())!;
  await holdFinger(tile, [0, -120]);
  // The finger moves up by 120 pixels, and more than half of that has to arrive as scrolling. The
  // tile must also still be on the page to have a position, which it would not be if the press had
  // opened another screen.
  await expect.poll(async () => (await tile.boundingBox())!.y).toBeLessThan(before.y - 60);

  await openKit(page, 'sound', 'ar');
  const slider = page.getByRole('slider', { name: 'مستوى الموسيقى' });
  await holdFinger(slider, [-40, 0]);
  await expect
    .poll(async () => Number(await slider.getAttribute('aria-valuenow')))
    .toBeGreaterThan(60);
});

test('a finger that rests on a game selects no text, but does so in a field', async ({
  page,
  baseURL,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: 'إكس أو' }).first().click();
  const names = page.getByRole('textbox');
  await names.first().fill('ليلى');
  await names.last().fill('رامي');
  // The selection has to be exactly the name that was typed in, whereas the same kind of press on
  // a name in the game below must select nothing.
  expect(await holdFinger(names.first())).toBe('ليلى');
  await page.getByRole('button', { name: partyCopy.ar.start, exact: true }).click();
  expect(await holdFinger(page.getByText('رامي').first())).toBe('');

  const { code, seats } = await sitDown(page, baseURL!, 'xo', ['عمر', 'سلمى']);
  // sitDown seats the first name on this page and returns the host, who is the second name, as the
  // first seat. The game is thus started by the other player, through the service.
  await seats[0].act(code, 'start');
  expect(await holdFinger(page.getByText('عمر').first())).toBe('');
});
