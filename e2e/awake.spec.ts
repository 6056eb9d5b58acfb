/*
 * Checks when the app requests a screen wake lock and when it gives it back. Before each test, a
 * fake clock and a fake `navigator.wakeLock` are installed, and the fake keeps the locks that are
 * still held in `window.locks`. `countWakeLocks` reads that set and `setVisibility` empties it, so
 * the tests see only what the app requests and releases.
 */
import { expect, type Page, test } from '@playwright/test';

import { roomCopy } from '@/words/room';

import { sitDown } from './online-table';

/** Returns how many wake locks the page holds at the moment. */
const countWakeLocks = (page: Page) =>
  page.evaluate(() => (window as unknown as { locks: Set<object> }).locks.size);

/** Shows or hides the page. A browser releases the wake locks of a page that is hidden. */
const setVisibility = (page: Page, visibilityState: 'visible' | 'hidden') =>
  page.evaluate((value) => {
    // `configurable` allows the property to be defined again when the page is shown later. The
    // locks are gone before the event fires, so the app's handlers meet the same state as in a
    // real browser.
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    if (value === 'hidden') (window as unknown as { locks: Set<object> }).locks.clear();
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibilityState);

test.beforeEach(async ({ page }) => {
  // The clock has to be in place before the page loads, so that the app's timers run on it.
  await page.clock.install();
  await page.addInitScript(() => {
    const locks = new Set<object>();
    const request = async () => {
      // An iPhone refuses a wake lock until the user has touched the page.
      if (!navigator.userActivation.hasBeenActive) throw new DOMException('', 'NotAllowedError');
      // Each request adds a lock of its own, so a count of 1 also shows that the app does not
      // collect several.
      const lock = { release: async () => void locks.delete(lock) };
      locks.add(lock);
      return lock;
    };
    Object.assign(window, { locks });
    Object.defineProperty(navigator, 'wakeLock', { value: { request }, configurable: true });
  });
});

test('the screen stays on at an online table, until ten minutes pass without an action', async ({
  page,
  baseURL,
}) => {
  const { code, seats } = await sitDown(page, baseURL!, 'who', ['ليلى', 'Sami', 'Nour']);
  await expect.poll(() => countWakeLocks(page)).toBe(1);

  await page.clock.fastForward('09:00');
  await seats[0].act(code, 'start');
  // Waits until the action has reached the page; otherwise the clock could jump before the app has
  // noticed it.
  await expect(page.getByText(roomCopy.ar.private)).toBeVisible();
  await page.clock.fastForward('09:00');
  // Eighteen minutes have passed in all, but only nine since the start of the game. Two more make
  // eleven, which is beyond the limit of ten.
  expect(await countWakeLocks(page)).toBe(1);
  await page.clock.fastForward('02:00');
  await expect.poll(() => countWakeLocks(page)).toBe(0);
  await page.keyboard.press('Shift');
  await expect.poll(() => countWakeLocks(page)).toBe(1);

  await setVisibility(page, 'hidden');
  // Gives timers a second in which a hidden page might wrongly request a new lock.
  await page.clock.runFor(1000);
  expect(await countWakeLocks(page)).toBe(0);
  await setVisibility(page, 'visible');
  await expect.poll(() => countWakeLocks(page)).toBe(1);
});

const GAMES = [/^ما بيصير تقول إي/, /^احزر الفيلم/, /^سلسلة الكلمات/];

async function openGames(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب', exact: true }).click();
}

const tap = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).first().click();

test('the screen stays on in games against the clock, but not in the menus around them', async ({
  page,
}) => {
  await openGames(page);
  for (const game of GAMES) {
    expect(await countWakeLocks(page)).toBe(0);
    await tap(page, game);
    await expect.poll(() => countWakeLocks(page)).toBe(1);
    await tap(page, 'رجوع');
    await expect.poll(() => countWakeLocks(page)).toBe(0);
  }
});

test('where a browser cannot hold the screen on, nothing else goes wrong', async ({ page }) => {
  const faults: string[] = [];
  page.on('pageerror', ({ message }) => faults.push(message));
  // `'wakeLock' in navigator` is still true here although the value is undefined, so a check for
  // the name alone would not protect the app.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'wakeLock', { value: undefined }),
  );
  await openGames(page);
  await tap(page, GAMES[0]);
  await page.keyboard.press('Shift');
  await page.clock.fastForward('11:00');
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await tap(page, 'رجوع');
  await expect(page.getByRole('tab', { name: 'الألعاب', exact: true })).toBeVisible();
  expect(faults).toEqual([]);
});
