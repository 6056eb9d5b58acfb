/*
 * Checks that the button for a host's next step comes into view by itself on a small screen. In
 * the first test, the host of a gathering taps one game after another, each twice, and the page
 * must show the whole button without the second tap choosing another game. In the second, the host
 * waits at a table until one more player joins through the service.
 */
import { expect } from '@playwright/test';

import { roomCopy } from '@/words/room';

import { browserWith, entryName } from './device';
import { gathering } from './invitation';
import { hostTable, join } from './online-table';
import { test } from './phones';

test('the host of a card night taps a game, and sees the button that opens its table', async ({
  openPhone,
  request,
  baseURL,
}) => {
  const startsAt = new Date(Date.now() + 300_000).toISOString();
  const { code, token } = await gathering(request, { startsAt });
  // The stored token signs the host in, and the other entry stands for an account question that
  // has been dealt with, so the page opens without either step.
  const host = await openPhone({
    locale: 'en',
    viewport: { width: 390, height: 664 },
    hasTouch: true,
    storageState: browserWith(baseURL!, {
      [entryName('web-account', 'web-account-gate.v1')]: '1',
      [entryName('web-account', 'web-account.token.v1')]: token,
    }),
  });
  await host.goto(`/s/${code}`);
  await host.getByRole('tab', { name: 'Tonight' }).tap();
  const open = host.getByRole('button', { name: 'Open the table' });
  await expect(open).toBeEnabled();
  for (const name of ['Trix', 'Tarneeb', 'Farvisa']) {
    const game = host.getByRole('radio', { name, exact: true });
    await game.scrollIntoViewIfNeeded();
    // Until the page and the finger have come to rest.
    await host.waitForTimeout(1000);
    // Measured once, before the first tap. The second tap goes to the same point of the screen,
    // although the page may have scrolled and something else may be there by then.
    const { x, y, width, height } = (await game.boundingBox())!;
    const tap = () => host.touchscreen.tap(x + width / 2, y + height / 2);
    await tap();
    await expect(open).toBeInViewport({ ratio: 1 });
    // A slow second tap, which meets something else after the page has scrolled.
    await host.waitForTimeout(400);
    await tap();
    await host.waitForTimeout(400);
    await expect(game).toBeChecked();
  }
});

test('the host sees the button that starts the game as soon as enough players have come', async ({
  page,
  baseURL,
}) => {
  await page.setViewportSize({ width: 390, height: 664 });
  const { code } = await hostTable(page, baseURL!, 'xo', ['ليلى']);
  const start = page.getByRole('button', { name: roomCopy.ar.start });
  await expect(start).toBeDisabled();
  // Without this, the last check would also pass if the button had been in full view from the
  // beginning.
  await expect(start).not.toBeInViewport({ ratio: 1 });
  await join(baseURL!, code, ['سلمى']);
  await expect(start).toBeInViewport({ ratio: 1 });
});
