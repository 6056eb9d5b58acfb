import {
  type BrowserContext,
  type BrowserContextOptions,
  expect,
  type Page,
  test as one,
} from '@playwright/test';

export type OpenPhone = (options?: BrowserContextOptions) => Promise<Page>;

/**
 * Gives tests `openPhone`, for phones besides `page`. It closes them after the test, as open ones
 * would slow down all later tests.
 */
export const test = one.extend<{ openPhone: OpenPhone }>({
  openPhone: async ({ browser }, lend) => {
    const phones: BrowserContext[] = [];
    await lend(async (options) => {
      const phone = await browser.newContext(options);
      phones.push(phone);
      return phone.newPage();
    });
    await Promise.all(phones.map((phone) => phone.close()));
  },
});

/**
 * Takes the connection from a phone, and waits until nothing gets through: for a moment, a busy
 * browser still lets requests pass.
 */
export async function disconnect(page: Page): Promise<void> {
  await page.context().setOffline(true);
  const reachesService = () =>
    page.evaluate(() =>
      fetch('/', { method: 'HEAD', cache: 'no-store' }).then(
        () => true,
        () => false,
      ),
    );
  await expect.poll(reachesService).toBe(false);
}
