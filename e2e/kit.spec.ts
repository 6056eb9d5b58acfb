/*
 * Opens each page of pieces in Arabic and in German, looks for flaws in a narrow and a wide
 * window, and then checks the visible focus and the errors in the console.
 */
import { expect, test } from '@playwright/test';

import { openKit } from './kit';
import { expectNoFlaws, expectVisibleFocus } from './looks';

for (const name of ['ui', 'games', 'progression', 'sound']) {
  for (const lang of ['ar', 'de']) {
    test(`the ${name} pieces have no flaws in "${lang}"`, async ({ page }) => {
      const errors: string[] = [];
      // Listening starts before the page opens, so errors from its first drawing count too.
      page.on('console', (message) => {
        // A development build looks for its development server, which does not run here.
        if (message.type() === 'error' && !message.text().includes('WebSocket')) {
          errors.push(message.text());
        }
      });
      await openKit(page, name, lang);
      const main = page.getByRole('main');
      await expect(main.getByRole('heading').first()).toBeVisible();

      for (const width of [340, 800]) {
        await page.setViewportSize({ width, height: 700 });
        await expectNoFlaws(main);
      }
      await expectVisibleFocus(page, main);
      expect(errors).toEqual([]);
    });
  }
}
