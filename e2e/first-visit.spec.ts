/*
 * Opens the app in a browser without any stored state and checks when and where it asks about an
 * account. Guests who follow an invitation may join first, even across a reload, and meet the
 * question only when they open the start page later. `invitations` describes three kinds of links
 * with the button that accepts and the text that proves it, and one loop tests them all. Two
 * further tests measure where the question stands on small and wide screens.
 */
import { type APIRequestContext, expect, type Page, test } from '@playwright/test';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { challengeCopy } from '@/games/challenge/copy';
import { joinCopy } from '@/rooms/copy/join';
import { seatAt } from '@/service/tables/test-table';
import { copy } from '@/words/app/copy';
import { lobbyCopy } from '@/words/lobby';

import { expectContrast } from './contrast';
import { newBrowser } from './device';
import { challenge, invitation } from './invitation';

test.use({ locale: 'en', storageState: newBrowser });

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Lina opens the table through the service itself, not in the page, so the browser under test is
 * still new when Omar follows the link.
 */
async function table(origin: string): Promise<string> {
  const ask = (path: string, options?: RequestInit) => fetch(origin + path, options);
  return (await seatAt({ ask }, 'Lina').open('xo')).code;
}

type Invitation = {
  to: string;
  link: (request: APIRequestContext, origin: string) => Promise<string>;
  accept: string;
  /** The text that shows once the guest has joined, and again after a reload. */
  shown: string;
  /**
   * The buttons with which the guest leaves the table. As long as the guest can return to a seat,
   * the app does not ask about an account.
   */
  leave?: string[];
};

const invitations: Invitation[] = [
  {
    to: 'a gathering',
    // The additional query parameter must not keep the invitation from opening.
    link: async (request) => `/s/${await invitation(request)}?fbclid=Iw4R`,
    accept: 'Save my reply',
    shown: 'Omar · I’m coming',
  },
  {
    to: 'a table',
    link: async (_, origin) => `/en/game/${await table(origin)}`,
    accept: joinCopy.en.join,
    shown: lobbyCopy.en.leave,
    leave: [lobbyCopy.en.leave, lobbyCopy.en.leaveYes],
  },
  {
    to: 'a challenge',
    link: async (request) => `/en/play/${await challenge(request)}`,
    accept: challengeCopy.en.join,
    shown: challengeCopy.en.submit,
  },
];

for (const { to, link, accept, shown, leave = [] } of invitations) {
  test(`a guest invited to ${to} can answer first, and is asked about an account another time`, async ({
    page,
    request,
    baseURL,
  }) => {
    const question = page.getByRole('dialog', { name: accountScreenCopy.en.gateTitleApp });
    const guest = page.getByText(shown, { exact: true }).first();
    await page.goto(await link(request, baseURL!));
    await page.getByLabel(/^Your name/).fill('Omar');
    await button(page, accept).click();
    await expect(guest).toBeVisible();
    await page.reload();
    await expect(guest).toBeVisible();
    // Checked only after the guest's text has come back, because a page that is still loading
    // would not show the question either.
    await expect(question).toBeHidden();

    for (const name of leave) await button(page, name).click();
    // The button for joining is back, so the guest has given up the seat before the start page
    // opens.
    if (leave.length > 0) await expect(button(page, accept)).toBeVisible();
    await page.goto('/');
    // This click waits for the question, and so also proves that the start page asks it.
    await button(page, accountCopy.en.guestPromptContinue).click();
    await expect(question).toBeHidden();
  });
}

test('on a phone, the headline of the app stands above the question about an account', async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto('/');
  const box = (text: string) => page.getByText(text, { exact: true }).boundingBox();
  await expect(page.getByRole('dialog')).toBeVisible();
  const headline = (await box(copy.en.headline))!;
  const question = (await box(accountScreenCopy.en.gateTitleApp))!;
  // The lower edge of the headline has to lie above the upper edge of the question, so the two
  // cannot overlap.
  expect(headline.y + headline.height).toBeLessThan(question.y);
  await expectContrast(page);
});

test('the question about an account leaves the page in sight, and its form fits on a small phone', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1366, height: 640 });
  await page.goto('/');
  const heading = page.getByRole('dialog').getByText(accountScreenCopy.en.gateTitleApp);
  await expect(heading).toBeVisible();
  // The question has to begin below the middle of the window, here lower than 320 pixels.
  expect((await heading.boundingBox())!.y).toBeGreaterThan(640 / 2);

  await page.setViewportSize({ width: 360, height: 640 });
  await button(page, accountScreenCopy.en.createAccount).click();
  const last = page.getByRole('dialog').getByRole('button').last();
  // Waits until the form has replaced the question; before that, the last button is a different
  // one.
  await expect(last).toHaveText(/Log in/);
  // A ratio of 1 means the whole button. If the last one fits, the form does not run off the
  // bottom of the screen.
  await expect(last).toBeInViewport({ ratio: 1 });
});
