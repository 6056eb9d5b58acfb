/*
 * Turns on Chromium's automatic darkening through the DevTools protocol before it opens a table,
 * then takes a picture of one card: even the weakest channel of its dominant colour has to exceed
 * 200 of 255.
 */
import { expect, test } from '@playwright/test';
import sharp from 'sharp';

import { openKit } from './kit';

test.use({ colorScheme: 'dark' });

test('playing cards stay light where a browser darkens pages', async ({ page }) => {
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Emulation.setAutoDarkModeOverride', { enabled: true });
  await openKit(page, 'table', 'en');
  const card = page.getByRole('button', { name: / of (Spades|Hearts|Diamonds|Clubs)$/ }).last();
  const { dominant } = await sharp(await card.screenshot()).stats();
  expect(Math.min(dominant.r, dominant.g, dominant.b)).toBeGreaterThan(200);
});
