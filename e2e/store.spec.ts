/*
 * Walks through the store at the size of a laptop and of a small phone: the row of sets with its
 * order, bar and keyboard path, the shelves behind the chips, and the packs of questions. Small
 * helpers turn the order given by `galleryOrder` into locators, and `openStore` brings a page to
 * the point where the first set is visible. Scrolling runs in real time, so tests compare places
 * measured before and after a step and pause where a late movement would otherwise go unseen. One
 * test follows a chosen set to a second phone.
 */
import { devices, expect, type Locator, type Page } from '@playwright/test';

import { galleryOrder } from '@/gallery/featured';
import { joinCopy } from '@/rooms/copy/join';
import { roomCopy } from '@/words/room';

import config from '../playwright.config';

import { test } from './phones';

// Setting `launchOptions` here replaces the configured object as a whole, so its values are spread
// in first.
test.use({
  // Playwright hides all scroll bars of a browser without a window.
  launchOptions: { ...config.use?.launchOptions, ignoreDefaultArgs: ['--hide-scrollbars'] },
});

const laptop = { viewport: { width: 1366, height: 640 } };
const { hasTouch, isMobile } = devices['Pixel 7'];
const smallPhone = { viewport: { width: 360, height: 640 }, hasTouch, isMobile };

const sets = galleryOrder('silver', false);
/**
 * `at` also counts from the end: place 0 is the first set and place -1 the last one.
 */
const set = (page: Page, place: number) => page.getByTestId(`gallery-page-${sets.at(place)}`);
const chip = (page: Page, section: string) => page.getByTestId(`store-section-${section}`);
/**
 * A ratio just below 1 forgives a part that is cut off by a fraction of a pixel.
 */
const expectInSight = (part: Locator) => expect(part).toBeInViewport({ ratio: 0.99 });
const top = async (part: Locator) => Math.round((await part.boundingBox())!.y);
/**
 * The row begins at the right, so parts are compared by their right edge. With x = 700.4 and a
 * width of 300.2, that is 1000.6, rounded to 1001.
 */
const rightEnd = async (part: Locator) => {
  const { x, width } = (await part.boundingBox())!;
  return Math.round(x + width);
};

async function openStore(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'المتجر' }).click();
  await expect(set(page, 0)).toBeVisible();
}

/** Drags the bar below a row from its right end to its left one. */
async function dragBar(page: Page, row: Locator) {
  const { x, y, width, height } = (await row.boundingBox())!;
  // Grips the bar 40 pixels from the right end and 4 above the lower edge of the row. The steps
  // further down make the browser see a movement and not a single jump.
  await page.mouse.move(x + width - 40, y + height - 4);
  await page.mouse.down();
  await page.mouse.move(x, y + height - 4, { steps: 5 });
  // When new pages are drawn under the bar, the browser may move the row back to its last stop. It
  // follows the hand again as soon as that moves on.
  await page.mouse.move(x - 60, y + height - 4, { steps: 5 });
  await page.mouse.up();
}

test('a friend sees the set that the host has picked here', async ({ page, openPhone }) => {
  const tap = (phone: Page, name: string) =>
    phone.getByRole('button', { name, exact: true }).click();
  await openStore(page);
  await page.getByTestId('gallery-page-silver').click();
  await page.getByTestId('theme-shop-try').click();
  await page.getByRole('button', { name: /^طرنيب/ }).click();
  await page.getByRole('textbox').first().fill('لينا');
  await tap(page, roomCopy.ar.create);
  const code = await page.getByText(/^[0-9A-F]{12}$/).innerText();

  const friend = await openPhone();
  await friend.goto(`/ar/game/${code}`);
  await friend.getByRole('textbox').first().fill('سمير');
  await tap(friend, joinCopy.ar.join);
  // Being in the page is enough here, since a background may lie behind other parts.
  await expect(friend.locator('img[src*="bg-silver"]').first()).toBeAttached();
});

test.describe('at a laptop', () => {
  test.use(laptop);

  test('sets stand side by side from the right, also after the window was turned', async ({
    page,
  }) => {
    await openStore(page);
    for (const place of [0, 1, 2]) await expectInSight(set(page, place));
    await expectInSight(chip(page, 'sets'));
    for (const viewport of [{ width: 768, height: 1024 }, laptop.viewport]) {
      await page.setViewportSize(viewport);
      const title = page.getByRole('heading', { name: 'المتجر' });
      // The new layout takes a moment after the window has changed, so both edges are measured
      // afresh on each attempt until they agree.
      await expect(async () =>
        expect(await rightEnd(set(page, 0))).toBe(await rightEnd(title)),
      ).toPass();
    }
  });

  test('the keyboard goes through the sets in the order in which they are read', async ({
    page,
  }) => {
    await openStore(page);
    await page.getByTestId(`gallery-open-${sets[0]}`).focus();
    // The focus starts on the first set, so the loop covers places 1 to 5. For each set, the first
    // Tab reaches its `gallery-tap` part, and the second moves on, so that the next round can
    // enter the following set.
    for (const id of sets.slice(1, 6)) {
      const next = page.getByTestId(`gallery-tap-${id}`);
      // It is drawn once the row has scrolled, which takes a busy machine some time.
      await next.waitFor();
      await page.keyboard.press('Tab');
      await expect(next).toBeFocused();
      await page.keyboard.press('Tab');
    }
  });

  test('after a look at a set, the row is where it was, and scrolls on', async ({ page }) => {
    await openStore(page);
    // Going on through the sets leads to the left and lowers `scrollLeft`. The minus sign makes
    // the number grow with the way covered. It need not start at zero, so only differences from
    // `place` are used.
    const scrolled = () =>
      page.getByTestId('store-gallery').evaluate((row) => -row.firstElementChild!.scrollLeft);
    const place = await scrolled();
    await page.getByTestId(`gallery-tap-${sets[2]}`).click();
    await expect(page.getByTestId('compare-stage')).toBeFocused();
    await page.keyboard.press('Escape');
    await expect(page.getByTestId(`gallery-tap-${sets[2]}`)).toBeFocused();
    // Gives a late scroll the time to show itself before the place is compared.
    await page.waitForTimeout(500);
    expect(await scrolled()).toBe(place);

    await page.getByTestId('store-gallery').hover();
    // Each turn of 600 must bring the row more than 500 further: past 500, 1000 and 1500 from the
    // start. The second check, half a second later, shows that it does not spring back.
    for (const turn of [1, 2, 3]) {
      await page.mouse.wheel(-600, 0);
      await expect.poll(scrolled).toBeGreaterThan(place + turn * 500);
      await page.waitForTimeout(500);
      expect(await scrolled()).toBeGreaterThan(place + turn * 500);
    }
  });

  test('the bar below the sets leads to the last one', async ({ page }) => {
    await openStore(page);
    await dragBar(page, page.getByTestId('store-gallery'));
    await expectInSight(set(page, -1));
  });

  test('“Before” and “After” each stand on the side of their table', async ({ page }) => {
    await openStore(page);
    await page.getByTestId('gallery-tap-silver').click();
    const [before, after] = ['preview-before', 'preview-after-all'].map((id) =>
      page.getByTestId(id),
    );
    expect(await rightEnd(before!)).toBeLessThan(await rightEnd(after!));
  });
});

test.describe('on a phone', () => {
  test.use(smallPhone);

  test('a row that is flung to its end at once shows the last set', async ({ page }) => {
    await page.goto('/');
    await page.evaluate(() => {
      // Watches for the row from before the tap, so that it can be moved right after it appears.
      // The observer stops at the first sight of it, and the fling happens once.
      const observer = new MutationObserver(() => {
        const row = document.querySelector('[data-testid=store-gallery] > *');
        if (!row) return;
        observer.disconnect();
        // Zero is the left end of the row, where the last set stands.
        setTimeout(() => (row.scrollLeft = 0), 20);
      });
      observer.observe(document.body, { subtree: true, childList: true });
    });
    await page.getByRole('tab', { name: 'المتجر' }).click();
    await expectInSight(set(page, -1));
  });

  test('a chosen shelf shows its first row, and the page moves no further', async ({ page }) => {
    await openStore(page);
    await expect(page.getByTestId('store-gallery').locator('> *')).toHaveCSS(
      'scrollbar-width',
      'none',
    );
    const main = page.getByRole('main');
    const firstItems = {
      backs: page.getByTestId('store-back-classic'),
      frames: page.getByTestId('store-frames').locator('> *').first(),
      packs: page.locator('[aria-expanded]').first(),
      sets: page.getByTestId('shop-card-classic'),
    };
    for (const [section, item] of Object.entries(firstItems)) {
      // Back to the top before each chip, so that no shelf is in sight merely because of the one
      // before.
      await main.evaluate((area) => (area.scrollTop = 0));
      await chip(page, section).tap();
      await expectInSight(item);
      await expectInSight(chip(page, section));
      // The page is still scrolling, and the browser would add the rest of the way to the test's own
      // scrolling. Besides, two taps at once in the same place would count as a double tap.
      await page.waitForTimeout(400);
    }

    // At this height the first row of the backs is already in sight, so the tap has nothing to
    // scroll and the chip must keep its place.
    await main.evaluate((area) => (area.scrollTop = 440));
    const place = await top(chip(page, 'backs'));
    await chip(page, 'backs').tap();
    await expectInSight(firstItems.backs);
    // If the page did scroll, it would begin so slowly that nothing could be measured yet.
    await page.waitForTimeout(400);
    expect(await top(chip(page, 'backs'))).toBe(place);
  });

  test('each tap on a pack shows its questions, and closing them leads back to it', async ({
    page,
  }) => {
    await openStore(page);
    await chip(page, 'packs').tap();
    const packs = page.locator('[aria-expanded]');
    // The first pack comes twice in a row: its second tap must show the questions as well, and not
    // just fold them away. The third pack then tests the change to another one.
    for (const pack of [packs.first(), packs.first(), packs.nth(2)]) {
      await pack.tap();
      await expectInSight(page.getByRole('button', { name: 'العب هالحزمة' }));
    }
    await page.getByRole('button', { name: 'سكّر' }).tap();
    await expectInSight(packs.nth(2));
  });
});
