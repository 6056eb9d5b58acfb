import { expect, test } from '@playwright/test';

import { newBrowser } from './device';

test.use({ locale: 'en' });

test.describe(() => {
  test.use({ storageState: newBrowser });

  test('no button has a focus ring before the first key', async ({ page }) => {
    await page.goto('/');
    const focused = page.getByRole('dialog').locator('button:focus');
    await expect(focused).toHaveCSS('outline-style', 'none');
    await page.keyboard.press('Tab');
    await expect(focused).toHaveCSS('outline-style', 'solid');
  });
});

test('in the store, each set that the keyboard reaches comes into view', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Store' }).click();
  const focused = page.getByTestId('store-gallery').locator('button:focus');
  await page.getByTestId('store-gallery').getByRole('button').first().focus();
  for (let set = 0; set < 3; set += 1) {
    await expect(focused).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Tab');
    await expect(focused).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Tab');
  }
});
