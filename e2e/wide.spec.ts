/*
 * Checks how the app scrolls and uses its space in wide windows, with real scroll bars. The `main`
 * element is what scrolls, so its `scrollTop` is measured, not the window's. `expectScroll` notes
 * where it rests, performs an action and compares the new resting place. Actions are therefore
 * passed as functions, which `turnWheel` and the local `press` return, so that they run only after
 * the first measurement.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';

import { accountScreenCopy } from '@/account/account-copy';

import config from '../playwright.config';

import { newBrowser } from './device';
import { sitDown } from './online-table';

// `launchOptions` replaces the configured value as a whole, so the options of the config are
// spread into it.
test.use({
  locale: 'en',
  viewport: { width: 1280, height: 720 },
  // Playwright hides all scroll bars of a browser without a window.
  launchOptions: { ...config.use?.launchOptions, ignoreDefaultArgs: ['--hide-scrollbars'] },
});

const offset = (area: Locator) => area.evaluate(({ scrollTop }) => scrollTop);

/** Waits until the area stands still, as browsers scroll smoothly. */
async function restingPlace(area: Locator): Promise<number> {
  // No offset is -1, so the first attempt fails and at least two equal readings, 150 ms apart, are
  // needed.
  let last = -1;
  await expect(async () => {
    const before = last;
    last = await offset(area);
    expect(last).toBe(before);
  }).toPass({ intervals: [150] });
  return last;
}

/** Expects the action to scroll the area in this direction; with 0, to leave it where it is. */
async function expectScroll(area: Locator, direction: -1 | 0 | 1, act: () => Promise<void>) {
  const before = await restingPlace(area);
  await act();
  // Scrolling may start late, and without this wait the area could seem to rest before it has
  // moved. For 0 there is no movement to wait for.
  if (direction !== 0) await expect.poll(() => offset(area)).not.toBe(before);
  // Only the direction counts: from 0 to 120 gives 1, and back again gives -1.
  expect(Math.sign((await restingPlace(area)) - before)).toBe(direction);
}

const turnWheel = (page: Page, x: number, y: number, distance: number) => async () => {
  await page.mouse.move(x, y);
  await page.mouse.wheel(0, distance);
};

test('the wheel scrolls the page wherever the mouse is, and still zooms', async ({ page }) => {
  await page.goto('/');
  const main = page.getByRole('main');
  await expect(page.getByRole('tab')).toHaveCount(4);
  const places = { margin: [60, 400], column: [640, 400], header: [640, 20], tabs: [640, 700] };
  for (const [x, y] of Object.values(places)) {
    // Down comes first, as the page starts at the top; the way back up leaves room for the next
    // place.
    await expectScroll(main, 1, turnWheel(page, x, y, 120));
    await expectScroll(main, -1, turnWheel(page, x, y, -120));
  }

  // Not awaited yet, as the promise settles only with the wheel event below. A listener on the
  // window comes late in the event's path, so it sees whether a handler on an element has
  // prevented the zoom.
  const taken = page.evaluate(
    () =>
      new Promise((resolve) =>
        addEventListener('wheel', (event) => resolve(event.defaultPrevented), { once: true }),
      ),
  );
  await page.keyboard.down('Control');
  await expectScroll(main, 0, turnWheel(page, 640, 20, 120));
  await page.keyboard.up('Control');
  expect(await taken).toBe(false);
});

test('keys scroll the page from the start, and controls keep their own', async ({ page }) => {
  await page.goto('/');
  const main = page.getByRole('main');
  await expect(page.getByRole('tab')).toHaveCount(4);
  const press = (key: string) => () => page.keyboard.press(key);
  for (const [down, up] of [
    ['PageDown', 'PageUp'],
    ['Space', 'Shift+Space'],
    ['ArrowDown', 'ArrowUp'],
    ['End', 'Home'],
  ]) {
    await expectScroll(main, 1, press(down));
    await expectScroll(main, -1, press(up));
  }

  // A focused button leaves PageDown and Home to the page, but ArrowDown must not scroll it.
  const language = page.getByRole('button', { name: 'Change language' });
  await language.focus();
  await expectScroll(main, 1, press('PageDown'));
  await expectScroll(main, -1, press('Home'));
  await expectScroll(main, 0, press('ArrowDown'));
  await expect(language).toBeFocused();
});

test('a text field keeps all of its keys', async ({ page }) => {
  await page.goto('/');
  const main = page.getByRole('main');
  await page.getByRole('button', { name: 'Have an invite?' }).click();
  const field = main.getByRole('textbox').first();
  await field.fill('Rima');
  // The page is scrolled down a little first. At the very top, Home could not move it, and the
  // next check would pass in any case.
  await expectScroll(main, 1, turnWheel(page, 60, 400, 40));
  await expectScroll(main, 0, () => page.keyboard.press('Home'));
  // Home has put the caret before "Rima", so the typed letters land in front and give "La Rima".
  await page.keyboard.type('La ');
  await expect(field).toHaveValue('La Rima');
});

test.describe('above the page', () => {
  test.use({ storageState: newBrowser, viewport: { width: 1280, height: 420 } });

  test('an open dialog scrolls, and the page stays', async ({ page }) => {
    await page.goto('/');
    // An open dialog can hide the rest of the page from searches by role, hence `includeHidden`.
    const main = page.getByRole('main', { includeHidden: true });
    const dialog = page.getByRole('dialog');
    await dialog.getByRole('button', { name: accountScreenCopy.en.createAccount }).click();
    const field = dialog.getByRole('textbox').first();
    const top = () => field.evaluate((box) => box.getBoundingClientRect().top);
    await expect(field).toBeVisible();
    const before = await top();
    // `turnWheel` only returns the action, so the second pair of parentheses runs it.
    await turnWheel(page, 60, 200, 100)();
    // The field moves up in the window when the dialog scrolls down, so its top gets smaller.
    await expect.poll(top).toBeLessThan(before);
    expect(await offset(main)).toBe(0);
  });
});

test('the page stays in its place when its scroll bar appears', async ({ page }) => {
  await page.goto('/');
  const main = page.getByRole('main');
  await expect(page.getByRole('tab')).toHaveCount(4);
  const column = () => main.evaluate((area) => area.firstElementChild?.getBoundingClientRect().x);
  const hasBar = () => main.evaluate((area) => area.scrollHeight > area.clientHeight);
  await expect.poll(hasBar).toBe(true);
  const inner = await main.evaluate((area) => area.clientWidth);
  // `clientWidth` leaves out the scroll bar. If the bar took no width, its coming and going could
  // not move the column, and the test would prove nothing.
  expect(inner).toBeLessThan(1280);
  const place = await column();
  // At this height the content fits, so the bar goes away while the width stays the same.
  await page.setViewportSize({ width: 1280, height: 2400 });
  await expect.poll(hasBar).toBe(false);
  expect(await column()).toBe(place);
});

test('only wide windows load the town beside the page', async ({ page, request }) => {
  const asked: string[] = [];
  // Listens before the page is opened, so that its very first requests are recorded too.
  page.on('request', (one) => asked.push(one.url()));
  const isTown = (address: string) => address.includes('/town.');
  await page.setViewportSize({ width: 360, height: 800 });
  await page.goto('/');
  await expect(page.getByRole('tab')).toHaveCount(4);
  expect(asked.filter(isTown)).toEqual([]);
  // The pictures that are loaded in advance.
  const pictures: string[] = await (await request.get('/pictures.json')).json();
  expect(pictures.filter(isTown)).toEqual([]);
  // The open page is only widened, not loaded again, and must then fetch the town exactly once.
  await page.setViewportSize({ width: 1280, height: 720 });
  await expect.poll(() => asked.filter(isTown)).toHaveLength(1);
});

test.describe('at a card table', () => {
  test.use({ locale: 'ar', viewport: { width: 1366, height: 640 } });

  test('the room reaches both edges of the window, and the page does not scroll', async ({
    page,
    baseURL,
  }) => {
    await sitDown(page, baseURL!, 'tarneeb', ['ليلى', 'سلمى', 'عمر', 'ريما']);
    const room = page.locator('#table-room > *');
    await expect.poll(() => room.boundingBox()).toEqual({ x: 0, y: 0, width: 1366, height: 640 });
    // What is left after subtracting the visible size is the distance that could be scrolled.
    const hidden = await page.getByRole('main').evaluate((main) => ({
      across: main.scrollWidth - main.clientWidth,
      down: main.scrollHeight - main.clientHeight,
    }));
    expect(hidden).toEqual({ across: 0, down: 0 });

    // A new line above the table makes the page higher for a moment.
    const widthIfHigher = await page.getByRole('main').evaluate((main) => {
      main.style.paddingBottom = '60px';
      return { scrolls: main.scrollHeight > main.clientHeight, width: main.clientWidth };
    });
    // The added padding makes the content too high, yet the full 1366 pixels remain: no scroll bar
    // may take width from the table.
    expect(widthIfHigher).toEqual({ scrolls: true, width: 1366 });
  });
});
