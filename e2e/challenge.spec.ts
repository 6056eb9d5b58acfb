/*
 * Plays a challenge from its creation to the podium on two phones, and checks that reloading or
 * going back leads to the right screen. Labels come from the app's own copy and answers from
 * `PROVERBS`, so the tests follow changes of wording. `answerAll` takes either player through the
 * five rounds, while the second test gets a challenge from `challenge(request)` and leaves it
 * without playing.
 */
import { expect, type Page } from '@playwright/test';

import { challengeCopy } from '@/games/challenge/copy';
import { countPoints } from '@/packages/ui/points';
import { PROVERBS } from '@/service/proverbs/proverbs';

import { challenge } from './invitation';
import { expectNoFlaws } from './looks';
import { test } from './phones';

const { ar, de } = challengeCopy;

const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();

async function openChallenge(page: Page) {
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: ar.title }).first().click();
  await press(page, ar.remote);
}

/** Completes the five Arabic proverbs, either all correctly or all wrongly. */
async function answerAll(page: Page, words: typeof ar, right: boolean) {
  for (let round = 1; round <= 5; round += 1) {
    // `allTextContents` does not wait, so the number of the round has to appear first; otherwise
    // the headings of the round before could be read.
    await expect(page.getByText(new RegExp(`^${words.turn} .*${round} / 5`))).toBeVisible();
    const headings = await page.getByRole('heading').allTextContents();
    const proverb = PROVERBS.ar.find(([prompt]) => headings.includes(prompt))!;
    // In an entry of `PROVERBS`, the prompt comes first, then the right ending at 1 and a wrong
    // one at 2.
    await press(page, proverb[right ? 1 : 2]);
    await expectNoFlaws(page.locator('#root'));
    await press(page, words.submit);
  }
}

test('two phones play a challenge, from the link to the podium', async ({ openPhone }) => {
  // The test reads the clipboard itself, which the browser allows only with this permission.
  const host = await openPhone({ permissions: ['clipboard-read', 'clipboard-write'] });
  await host.goto('/');
  await openChallenge(host);
  await host.getByLabel(ar.name, { exact: true }).fill('ليلى');
  await expectNoFlaws(host.locator('#root'));
  await press(host, ar.create);
  await press(host, ar.copy);
  await expect(host.getByText(ar.copied, { exact: true })).toBeInViewport();
  const invitation = await host.evaluate(() => navigator.clipboard.readText());
  // The copied invitation has several lines, with the link on the second.
  const link = invitation.split('\n')[1]!;
  await answerAll(host, ar, true);
  await expect(host.getByRole('heading', { name: ar.done })).toBeVisible();

  const guest = await openPhone({ locale: 'de', viewport: { width: 340, height: 700 } });
  await guest.goto(link);
  await expect(guest.getByRole('button', { name: de.create })).toHaveCount(0);
  await expect(guest.getByRole('button', { name: de.join })).toBeInViewport({ ratio: 1 });
  // The host already plays under this name, so the guest is refused until another one is entered.
  await guest.getByLabel(de.name, { exact: true }).fill('ليلى');
  await press(guest, de.join);
  await expect(guest.getByRole('alert')).toHaveText(de.taken);
  await expect(guest.getByRole('alert')).toBeInViewport({ ratio: 1 });
  await guest.getByLabel(de.name, { exact: true }).fill('Jonas');
  await expectNoFlaws(guest.locator('#root'));
  await press(guest, de.join);
  // The labels are German, but the proverbs stay Arabic, as the challenge was created on an Arabic
  // phone.
  await answerAll(guest, de, false);

  // The host has five right answers and the guest none. Both podiums must show the host's five
  // points, each in the language of its own phone.
  for (const [page, words, points] of [
    [guest, de, countPoints('de', 5)],
    [host, ar, countPoints('ar', 5)],
  ] as const) {
    await expect(page.getByRole('heading', { name: words.result })).toBeVisible();
    await expect(page.getByText(points)).toBeVisible();
    await expect(page.getByText(words.saved)).toBeVisible();
    await expectNoFlaws(page.locator('#root'));
  }

  // The guest's page was opened by the link to the finished challenge. A reload must still show the
  // new one.
  await press(guest, de.new);
  await press(guest, de.create);
  await expect(guest.getByRole('button', { name: de.copy })).toBeVisible();
  await guest.reload();
  await expect(guest.getByRole('button', { name: de.copy })).toBeVisible();
  // Leaving must also outlast a reload: the page opens on the tabs and not on the new challenge.
  await press(guest, de.back);
  await guest.reload();
  await expect(guest.getByRole('tab').first()).toBeVisible();
  await expect(guest.getByRole('button', { name: de.copy })).toBeHidden();

  await host.reload();
  await expect(host.getByRole('heading', { name: ar.result })).toBeVisible();
});

test('the address does not reopen a challenge that the player has left', async ({
  page,
  request,
}) => {
  const code = await challenge(request);
  const tabs = page.getByRole('tab');
  // The link is not in the guest's language, and a chat app has put its code into lower case, with
  // the full stop of the message.
  await page.goto(`/en/play/${code.toLowerCase()}.`);
  await page.getByLabel(ar.name, { exact: true }).fill('Omar');
  await press(page, ar.back);
  await page.reload();
  await expect(tabs.first()).toBeVisible();

  // The back key returns to a history entry from before the reload, which must not reopen the
  // challenge.
  await page.goto(`/en/play/${code}`);
  await page.getByLabel(ar.name, { exact: true }).fill('Omar');
  await press(page, ar.back);
  await page.reload();
  // Opening another tab adds a history entry, so that `goBack` has somewhere to return from.
  await tabs.nth(1).click();
  await page.goBack();
  // The entry it returns to must hold the plain address, without the challenge's code.
  await expect(page).toHaveURL('/');
});
