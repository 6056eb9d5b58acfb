import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';

import { expect, test } from '@playwright/test';

import { expectSoundLooks, expectVisibleFocus } from './looks';

// Only a development build holds these pages; it needs no service.
const site = 'dist/kit';

test.beforeEach(({ context }) =>
  context.route('**/*', (route) => {
    const file = join(site, decodeURIComponent(new URL(route.request().url()).pathname));
    const found = existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: found ? file : join(site, 'index.html') });
  }),
);

for (const name of ['ui', 'games', 'progression']) {
  for (const lang of ['ar', 'de']) {
    test(`the ${name} pieces are sound in "${lang}"`, async ({ page }) => {
      const errors: string[] = [];
      page.on('console', (message) => {
        // The build looks for the development server that would renew it.
        if (message.type() === 'error' && !message.text().includes('WebSocket')) {
          errors.push(message.text());
        }
      });
      await page.goto(`/kit?lang=${lang}&page=${name}`);
      const main = page.getByRole('main');
      await expect(main.getByRole('heading').first()).toBeVisible();

      for (const width of [340, 800]) {
        await page.setViewportSize({ width, height: 700 });
        await expectSoundLooks(main);
      }
      await expectVisibleFocus(page, main);
      expect(errors).toEqual([]);
    });
  }
}
