import { expect, type Page, test } from '@playwright/test';

// Four names leave no room for the number pad: it has to be scrolled into view.
test.use({ viewport: { width: 360, height: 640 }, locale: 'en' });

const tap = async (page: Page, ...ids: string[]) => {
  for (const id of ids) await page.getByTestId(id).click();
};

/** Where a key of the number pad lies: a finger comes down there again without a look. */
async function placeOf(page: Page, key: string) {
  const box = await page.getByTestId(`number-pad-${key}`).boundingBox();
  return { x: box!.x + box!.width / 2, y: box!.y + box!.height / 2 };
}

test('the keys of the score book stay under the finger', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Score Book/ }).click();
  await tap(page, 'game-other', 'mode-solo', 'player-add', 'player-add');
  const names = ['Rana', 'Samer', 'Abdulrahman al-Khatib', 'Lina'];
  await page.getByRole('textbox').first().click();
  // The return key goes on to the next name.
  for (const name of names) {
    await page.keyboard.type(name);
    await page.keyboard.press('Enter');
  }
  await tap(page, 'setup-play', 'board-record');

  await page.getByTestId('number-pad-done').scrollIntoViewIfNeeded();
  const one = await placeOf(page, '1');
  const two = await placeOf(page, '2');
  const back = await placeOf(page, 'delete');
  for (const key of [one, back, one, back, one, two]) {
    await page.mouse.click(key.x, key.y);
    await page.waitForTimeout(100);
  }
  await expect(page.getByTestId('number-pad-display')).toHaveText('\u206612\u2069');
  await tap(page, 'number-pad-done', 'entry-save');
  await expect(page.getByTestId('score-sheet')).toContainText('12');
});
