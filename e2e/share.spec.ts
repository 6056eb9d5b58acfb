import { expect, type Page, test } from '@playwright/test';
import sharp from 'sharp';

import { openKit } from './kit';
import { readQr } from './read-qr';

async function sharedPicture(page: Page): Promise<string> {
  const share = page.getByRole('button', { name: 'شارك الصورة' });
  await expect(share).toBeEnabled();
  const [download] = await Promise.all([page.waitForEvent('download'), share.click()]);
  await expect(page.getByText('الصورة جاهزة.')).toBeVisible();
  return download.path();
}

test('an invitation becomes a picture whose code opens it', async ({ page }) => {
  await openKit(page, 'share', 'ar');
  await page.getByRole('button', { name: 'Share invite' }).click();

  // A name that was cut short in the middle of an emoji, with a character that nobody sees.
  const name = page.getByRole('dialog').getByText('سهرة ورق عند بيت أبو عمر');
  await name.evaluate((text) => text.append('\ud83c\u0007'));

  const story = await sharedPicture(page);
  expect(await sharp(story).metadata()).toMatchObject({ width: 1080, height: 1920 });
  const corner = { left: 790, top: 1600, width: 230, height: 260 };
  expect(await readQr(story, corner)).toBe('http://localhost:8787/s/ABCD2345');
  const friends = sharp(story).extract({ left: 0, top: 1000, width: 1080, height: 500 });
  expect((await friends.stats()).entropy).toBeGreaterThan(5);

  await page.getByRole('button', { name: 'مربع' }).click();
  const square = await sharedPicture(page);
  expect(await sharp(square).metadata()).toMatchObject({ width: 1080, height: 1080 });
  const place = { left: 760, top: 720, width: 230, height: 230 };
  expect(await readQr(square, place)).toBe('http://localhost:8787/s/ABCD2345');
});
