/*
 * Follows guests who arrive by a link, and checks where a reload or the Back button takes them.
 * The first test creates an invitation through the service, answers it, and then leaves it in
 * three ways, with a reload before and after each. The other tests start with the storage of a new
 * browser: one opens a link to no gathering, the other joins a table, goes back to the home page
 * and returns. There, the question about an account must stay away.
 */
import { expect, type Page, test } from '@playwright/test';

import { accountScreenCopy } from '@/account/account-copy';
import { journeyCopy } from '@/gatherings/copy/journey';
import { joinCopy } from '@/rooms/copy/join';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { seatAt } from '@/service/tables/test-table';
import { copy } from '@/words/app/copy';

import { newBrowser } from './device';
import { invitation } from './invitation';

test.use({ locale: 'en' });

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const question = (page: Page) =>
  page.getByRole('dialog', { name: accountScreenCopy.en.gateTitleApp });

test('a reload opens an invitation again, also from its score book, until the guest has left it', async ({
  page,
  request,
}) => {
  // The gathering starts ten minutes from now, so the test does not depend on the day on which it
  // runs.
  const startsAt = new Date(Date.now() + 10 * 60_000).toISOString();
  const code = await invitation(request, { startsAt });
  const reply = page.getByRole('button', { name: /Your reply/ });
  const home = page.getByRole('heading', { name: 'Make room for' });
  const notebook = page.getByRole('button', { name: /^Score Book/ });
  await page.goto(`/s/${code}`);
  await page.getByLabel('Your name', { exact: true }).fill('Omar');
  await button(page, 'Save my reply').click();
  await page.getByRole('tab', { name: 'Tonight', exact: true }).click();
  await notebook.click();
  await expect(reply).toBeHidden();
  await page.goBack();
  await expect(reply).toBeVisible();
  await page.getByRole('tab', { name: 'Tonight', exact: true }).click();
  await notebook.click();
  await expect(reply).toBeHidden();
  // The score book is open at this moment, yet the reload has to show the invitation and not the
  // book.
  await page.reload();
  await expect(reply).toBeVisible();

  // Kept as functions, so that each way of leaving runs only when its turn comes, on a page that
  // has just been opened again.
  const leave = [
    () => button(page, copy.en.back).click(),
    () => page.getByRole('tab', { name: 'Games', exact: true }).click(),
    () => page.goBack(),
  ];
  for (const go of leave) {
    // Each round starts from the full link, with a language and a parameter added, since the round
    // before has ended on the home page.
    await page.goto(`/en/s/${code}?fbclid=Iw4R`);
    await reply.click();
    await page.reload();
    await expect(reply).toBeVisible();
    await reply.click();
    await go();
    // The address has to change before the reload: if it still named the invitation, the reload
    // would open that again.
    await expect(page).toHaveURL('/');
    await page.reload();
    await expect(home).toBeVisible();
    await expect(reply).toBeHidden();
  }
  // A guest who passes the page on invites others, also after coming back to it from home.
  await button(page, copy.en.viewGathering).click();
  await expect(reply).toBeVisible();
  // The whole address is compared, so it may contain neither the "/en" nor the "fbclid" of the
  // link that was opened last.
  await expect(page).toHaveURL(`/s/${code}`);
});

test.describe('in a browser that has never seen the app', () => {
  test.use({ storageState: newBrowser });

  test('a link that was cut off says so', async ({ page }) => {
    await page.goto('/s/57FLW5?fbclid=Iw4R');
    await expect(page.getByRole('alert')).toHaveText(journeyCopy.en.notFound);
    // The message alone is not enough: a dialog about an account must not come up with it.
    await expect(question(page)).toBeHidden();
  });

  test('a guest can return to a table without being asked about an account first', async ({
    page,
    baseURL,
  }) => {
    // Lina's requests are sent by the test and not by the page, so the browser knows nothing of
    // her and Omar arrives as a separate player.
    const ask = (path: string, options?: RequestInit) => fetch(baseURL + path, options);
    const { code } = await seatAt({ ask }, 'Lina').open('xo');
    // The link stood in a sentence, and the chat app has taken the Arabic comma for a part of it.
    await page.goto(`/en/game/${code}،`);
    await page.getByLabel(/^Your name/).fill('Omar');
    await button(page, joinCopy.en.join).click();
    await expect(button(page, joinCopy.en.join)).toBeHidden();
    await expect(page.getByText('Omar', { exact: true })).toBeVisible();
    await page.goBack();
    const way = page.getByRole('button', { name: tableLobbyCopy.en.resume });
    await expect(way).toBeVisible();
    await expect(page).toHaveURL('/');
    // After a reload, nothing is left in the page's memory, so the way back to the table must come
    // from what the browser has stored.
    await page.reload();
    await way.click();
    await expect(page.getByText('Omar', { exact: true })).toBeVisible();
    await expect(question(page)).toBeHidden();
  });
});
