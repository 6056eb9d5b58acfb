/*
 * Checks the display of levels, badges and friends, first in the "levels" kit and then in the app
 * itself. The kit test runs in Arabic and French: it looks for flaws at two widths, follows a link
 * in three of the samples and looks again. The other test creates an account, finds it at level 1,
 * hides it from friends and reloads the page to see that the choice has lasted.
 */
import { expect } from '@playwright/test';

import { newBrowser } from './device';
import { openKit } from './kit';
import { expectNoFlaws } from './looks';
import { test } from './phones';

for (const [lang, links] of [
  ['ar', [/^كل الشارات/, 'مسار الفتح', 'أصحابي']],
  ['fr', [/^Tous les badges/, 'Parcours de déblocage', 'Mes amis']],
] as const) {
  test(`levels, badges and friends have no flaws in "${lang}"`, async ({ page }) => {
    await openKit(page, 'levels', lang);
    const main = page.getByRole('main');
    const players = main.getByRole('progressbar');
    await expect(players).toHaveCount(4);
    const check = async () => {
      for (const width of [340, 800]) {
        await page.setViewportSize({ width, height: 700 });
        await expectNoFlaws(main);
      }
    };
    await check();

    // The position pairs a link with its sample: link 0 is pressed in "Level 40", link 1 in "New
    // player" and link 2 in "Hidden from friends". Both languages must therefore list their links
    // in this order.
    for (const [index, name] of links.entries()) {
      await main
        .getByTestId(['Level 40', 'New player', 'Hidden from friends'][index]!)
        .getByRole('button', { name })
        .click();
    }
    // Waits until the links have taken effect, as the second check would otherwise measure the
    // first views again.
    await expect(players).toHaveCount(1);
    await check();
  });
}

test('a new player begins at level 1 and can hide from friends', async ({ openPhone }) => {
  const page = await openPhone({ storageState: newBrowser });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await page.goto('/');
  await button('فتح حساب جديد').click();
  // The random part gives each run an address that has no account yet.
  await page.getByLabel('الإيميل', { exact: true }).fill(`sami-${crypto.randomUUID()}@example.com`);
  await page.getByLabel('كلمة السر', { exact: true }).fill('trix and tarneeb');
  await button('منفتح الحساب ومنكمّل').click();

  await page.getByRole('tab', { name: 'أنا' }).click();
  await expect(page.getByRole('progressbar', { name: /^نقاط XP بالمستوى 1:/ })).toBeVisible();
  await button('أصحابي').click();
  const hide = page.getByRole('switch', { name: 'خبّيني من اللوحة' });
  await hide.click();
  await expect(hide).toBeChecked();
  await expect(page.getByText(/^إنت مخبّى من اللوحة/)).toBeVisible();

  await page.reload();
  await page.getByRole('tab', { name: 'أنا' }).click();
  await expect(page.getByText('مخبّى', { exact: true })).toBeVisible();
});
