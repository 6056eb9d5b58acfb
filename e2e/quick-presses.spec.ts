/*
 * Checks how presses that follow each other quickly are counted. The first two tests keep the
 * page's main thread busy around a double tap and expect it to lead one step on, no further. The
 * others press different buttons, or one button by keyboard, and expect each press to count; they
 * install Playwright's clock before the page opens and, after stopClock, move it on by hand
 * between presses.
 */
import { expect, type Page, test } from '@playwright/test';

import { fill, reach, stopClock, tapperAt } from './taps';

test.use({ locale: 'en', hasTouch: true });

async function startVoting(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Who among us/ }).click();
  await fill(page);
  await page.getByRole('button', { name: "Let's play" }).click();
  await page.getByRole('button', { name: 'Start voting' }).click();
}

for (const busy of ['before it', 'from its first half on']) {
  test(`a double tap counts only once, even if the page is busy ${busy} and another tap follows`, async ({
    page,
  }) => {
    await startVoting(page);
    const ready = page.getByRole('button', { name: 'I’m ready to vote', exact: true });
    const { x, y, width, height } = (await ready.boundingBox())!;
    // Waits until the tap on "Start voting" is over, or the next one would count as its second
    // half.
    await page.waitForTimeout(1000);
    // The wait starts before the page gets its script, so the message cannot slip by unheard.
    const isBusy = page.waitForEvent('console');
    await page.evaluate((early) => {
      const work = (ms: number) => {
        for (const end = performance.now() + ms; performance.now() < end;);
      };
      const begin = () => {
        console.log('busy');
        work(800);
        // The first change of the page after the long block sets off a second one of 400 ms.
        // Disconnecting first keeps it to one.
        const steps = new MutationObserver(() => {
          steps.disconnect();
          work(400);
        });
        steps.observe(document.body, { childList: true, subtree: true });
      };
      // Early, the block starts by timer before any tap. Otherwise the first click starts it: the
      // listener captures on window, so it runs before handlers further down in the page.
      if (early) setTimeout(begin);
      else addEventListener('click', begin, { capture: true, once: true });
    }, busy === 'before it');

    const tap = (up = 0) => page.touchscreen.tap(x + width / 2, y + height / 2 - up);
    if (busy === 'before it') await isBusy;
    // The first tap is not awaited here, because in the second case it is what makes the page
    // busy. In the first case isBusy is already fulfilled, and the next line goes on at once.
    const first = tap();
    await isBusy;
    // The third tap lands 250 pixels higher, away from the button.
    await Promise.all([first, tap(), tap(250)]);
    await page.waitForTimeout(500);
    await expect(page.getByRole('button', { name: 'Omar', exact: true })).toBeVisible();
  });
}

for (const way of ['finger', 'mouse', 'keyboard']) {
  test(`two quick presses on different buttons are no double tap: ${way}`, async ({ page }) => {
    await page.clock.install();
    await startVoting(page);
    await stopClock(page);
    for (const name of ['I’m ready to vote', 'Omar', 'I’m ready to vote', 'Nour']) {
      const button = page.getByRole('button', { name, exact: true });
      await expect(button).toBeVisible();
      if (way === 'mouse') await button.click({ force: true });
      else if (way === 'keyboard') {
        await reach(page, button);
        await page.keyboard.press('Enter');
      } else await (await tapperAt(page, button))();
      await page.clock.runFor(150);
    }
    await expect(page.getByRole('button', { name: 'I’m ready to vote' })).toBeVisible();
  });
}

test('with a keyboard, each press adds a player, however quickly they follow each other', async ({
  page,
}) => {
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Who among us/ }).click();
  await stopClock(page);
  const players = page.getByLabel(/^Player \d$/);
  await expect(players).toHaveCount(3);
  await reach(page, page.getByRole('button', { name: 'Add player' }));
  // The list starts with three players, so four presses have to give 4, 5, 6 and 7; a swallowed
  // press would leave the count one short.
  for (const count of [4, 5, 6, 7]) {
    await page.keyboard.press('Enter');
    await expect(players).toHaveCount(count);
    await page.clock.runFor(130);
  }
});
