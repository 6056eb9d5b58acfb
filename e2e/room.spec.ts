import { type Browser, expect, type Page, test } from '@playwright/test';

import { returningGuest } from './device';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function phone(browser: Browser, baseURL: string, path: string): Promise<Page> {
  const storageState = returningGuest(baseURL);
  const page = await (await browser.newContext({ locale: 'en', storageState })).newPage();
  page.on('pageerror', (error) => expect(error).toBeUndefined());
  await page.goto(path);
  return page;
}

test('two phones meet at a table and play until one wins', async ({ browser, baseURL }) => {
  const lina = await phone(browser, baseURL!, '/');
  await lina.getByRole('tab', { name: 'Games' }).click();
  await lina.getByText('Everyone on their own phone', { exact: true }).click();
  await button(lina, /^Tic-tac-toe/).click();
  await lina.getByLabel('Your name').fill('Lina');
  await button(lina, 'Open a table').click();
  const code = await lina.getByTestId('room-code').innerText();

  const omar = await phone(browser, baseURL!, `/en/game/${code}`);
  await omar.getByLabel('Your name').fill('Omar');
  await button(omar, 'Join the table').click();
  await button(lina, 'Start round').click();

  await button(lina, 'Square 1').click();
  // A move that the line swallows counts as soon as it is back.
  await expect(button(omar, 'Square 4')).toBeEnabled();
  await omar.context().setOffline(true);
  await button(omar, 'Square 4').click();
  await expect(button(omar, 'Try again')).toBeVisible();
  await omar.context().setOffline(false);

  for (const [player, square] of [
    [lina, 2],
    [omar, 5],
    [lina, 3],
  ] as const) {
    await button(player, `Square ${square}`).click();
  }
  for (const player of [lina, omar]) {
    await expect(player.getByRole('heading', { name: 'Winner: Lina' })).toBeVisible();
  }
});

test('alone against the computer: a table fills itself, and her turn comes', async ({
  browser,
  baseURL,
}) => {
  const lina = await phone(browser, baseURL!, '/');
  await lina.getByRole('radio', { name: 'Farvisa' }).click();
  await button(lina, 'Play alone with the computer').click();
  await lina.getByLabel('Your name').fill('Lina');
  await button(lina, 'Play alone with the computer').click();
  await button(lina, 'Skip').last().click();
  // Any deal may begin with the others, or with cards that she has to take.
  const draw = button(lina, /^\W*Draw[^·]*$/);
  await expect(draw).toBeVisible({ timeout: 30_000 });
  await expect(lina.getByRole('img', { name: 'Computer player' })).toHaveCount(3);
  await draw.click();
  await expect(draw).toBeHidden();
});
