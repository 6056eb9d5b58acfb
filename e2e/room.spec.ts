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

  for (const [player, square] of [
    [lina, 1],
    [omar, 4],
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

test('alone against the computer: a table fills itself, and waits for its player', async ({
  browser,
  baseURL,
}) => {
  const lina = await phone(browser, baseURL!, '/');
  await lina.getByRole('radio', { name: 'Farvisa' }).click();
  await button(lina, 'Play alone with the computer').click();
  await lina.getByLabel('Your name').fill('Lina');
  await button(lina, 'Play alone with the computer').click();
  await button(lina, 'Skip').last().click();
  await button(lina, 'Draw').last().click();
  // The others go on by themselves, until it is her turn again.
  await expect(lina.getByText(/Your turn/)).toBeHidden();
  await expect(lina.getByText(/Your turn/)).toBeVisible({ timeout: 30_000 });
});
