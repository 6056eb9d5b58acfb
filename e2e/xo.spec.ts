/*
 * Two browser tests play XO on one device and rely on the game being stored in the browser. The
 * first reloads the page in the middle of a game, resumes it, wins it and looks up the result in
 * the hall of fame. The second opens the game in two tabs of one browser context, which share
 * their storage, and expects the later tab to wait until the earlier one is closed.
 */
import { expect, type Page, test } from '@playwright/test';

import { localSessionCopy } from '@/games/session/copy';
import { xoCopy } from '@/games/xo/copy';
import { partyCopy } from '@/words/party';

const words = localSessionCopy.ar;
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();

async function openXo(page: Page) {
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: 'إكس أو' }).first().click();
}

test('a series of XO survives a restart and ends in the hall of fame', async ({ page }) => {
  await page.goto('/');
  await openXo(page);
  await page.getByLabel('اللاعب 1', { exact: true }).fill('ليلى');
  // The same name twice must be refused with an alert before the game can start.
  await page.getByLabel('اللاعب 2', { exact: true }).fill('ليلى');
  await press(page, partyCopy.ar.start);
  await expect(page.getByRole('alert')).toHaveText(partyCopy.ar.namesError);
  await page.getByLabel('اللاعب 2', { exact: true }).fill('رامي');
  await press(page, partyCopy.ar.start);

  // Waits for the notice that the game is saved, because the reload below must not come before the
  // move is stored.
  const take = async (cell: number) => {
    await page.getByRole('button', { name: `${xoCopy.ar.cell} ${cell}`, exact: true }).click();
    await expect(page.getByText(words.saved)).toBeVisible();
  };
  for (const cell of [1, 4, 2]) await take(cell);

  await page.reload();
  await openXo(page);
  await press(page, words.resume);
  // The turns go on where they stopped: رامي adds 5 to his 4, then ليلى adds 3 to her 1 and 2,
  // which completes a row.
  for (const cell of [5, 3]) await take(cell);
  await expect(
    page.getByRole('heading', { name: new RegExp(`^${partyCopy.ar.winner}: .*ليلى`) }),
  ).toBeVisible();

  await press(page, xoCopy.ar.again);
  // ليلى began the first game, so رامي begins the next one.
  await expect(
    page.getByRole('heading', { name: new RegExp(`^${xoCopy.ar.turn}: .*رامي`) }),
  ).toBeVisible();
  await press(page, words.end);
  await press(page, words.finish);

  await page.getByRole('tab').last().click();
  await press(page, 'الإعدادات');
  await press(page, 'قاعة الشرف');
  await press(page, 'افتح النتيجة');
  await expect(page.getByText('ليلى', { exact: true })).toBeVisible();
});

test('a game that is open in one tab is not played on in another', async ({ page, context }) => {
  await page.goto('/');
  await openXo(page);
  await page.getByLabel('اللاعب 1', { exact: true }).fill('ليلى');
  await page.getByLabel('اللاعب 2', { exact: true }).fill('رامي');
  await press(page, partyCopy.ar.start);
  await expect(page.getByText(words.saved)).toBeVisible();

  const other = await context.newPage();
  await other.goto('/');
  await openXo(other);
  await expect(other.getByText(words.inUse)).toBeVisible();
  // The second tab can take over the game once the first one is gone. It has to ask again with the
  // retry button.
  await page.close();
  await press(other, words.retry);
  await press(other, words.resume);
  // No cell was taken in the first tab, so it is still the first player's turn.
  await expect(
    other.getByRole('heading', { name: new RegExp(`^${xoCopy.ar.turn}: .*ليلى`) }),
  ).toBeVisible();
});
