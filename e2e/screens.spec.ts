/*
 * Walks through the app's screens by tab and by link, then looks at each of the four tabs for
 * flaws of layout in Arabic and French, at widths from 340 to 1024.
 */
import { expect, type Page, test } from '@playwright/test';

import { expectNoFlaws } from './looks';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test('the tabs lead everywhere and back', async ({ page }) => {
  await page.goto('/');
  // The tab "النوفرات" comes last, as the heading that is looked for after the loop belongs to its
  // screen.
  for (const name of ['الألعاب', 'المتجر', 'أنا', 'النوفرات']) {
    await tab(page, name).click();
    await expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');
  }
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
});

test('links open the screens that they name', async ({ page }) => {
  await page.goto('/game/0123456789AB');
  await expect(tab(page, 'النوفرات')).toBeHidden();
  await page.goto('/play/0123456789AB');
  await expect(heading(page, 'تحدّي الأمثال')).toBeVisible();
  await page.goto('/s/ABCD2345');
  await expect(tab(page, 'النوفرات')).toHaveAttribute('aria-selected', 'true');
});

for (const [locale, width] of [
  ['ar', 340],
  ['fr', 340],
  ['ar', 390],
  ['fr', 1024],
] as const) {
  test.describe(`in "${locale}" at ${width}`, () => {
    test.use({ locale, viewport: { width, height: 800 } });

    test('nothing is cut or covered', async ({ page }) => {
      await page.goto('/');
      // The last list of tabs is the app's own, as a screen may have one, too.
      const tabs = page.getByRole('tablist').last().getByRole('tab');
      // Waits until the tabs are drawn. A fifth tab would fail here instead of being left out by
      // the fixed list of places below.
      await expect(tabs).toHaveCount(4);
      // Tabs are picked by place because their names differ between the two languages.
      for (const place of [0, 1, 2, 3]) {
        await tabs.nth(place).click();
        await expectNoFlaws(page.locator('#root'));
      }
    });
  });
}
