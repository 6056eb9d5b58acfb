import { expect, test } from '@playwright/test';

import { TRIX_CONTRACTS } from '@/contracts/table/trix';

import { sitDown, skipIntro } from './online-table';

test('each contract that the king may call shows its picture', async ({ page, baseURL }) => {
  await page.route('**/api/play/rooms/*', async (route) => {
    const response = await route.fetch();
    const view = await response.json();
    if (view.trix) {
      const { selfSeat } = view.trix;
      Object.assign(view.trix, { king: selfSeat, turn: selfSeat, callable: TRIX_CONTRACTS });
    }
    await route.fulfill({ response, json: view });
  });
  const { code, seats } = await sitDown(page, baseURL!, 'trix', ['ليلى', 'سلمى', 'عمر', 'ريما']);
  await seats[0].act(code, 'start');
  await skipIntro(page);

  for (const contract of TRIX_CONTRACTS) {
    const picture = page.getByTestId(`call-${contract}`).locator('[aria-hidden]').first();
    await expect(picture).toBeVisible();
    /** Whether nothing is drawn over the middle of the picture. */
    const uncovered = await picture.evaluate((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
    expect(uncovered, contract).toBe(true);
  }
  // The page goes on sending requests while the test ends, and an error in the route above would
  // then fail it.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
