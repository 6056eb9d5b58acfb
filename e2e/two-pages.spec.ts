/*
 * Follows one invitation through two tabs of the same browser context, which share cookies and
 * storage. The first tab replies as a guest, the second signs up, and the first then links its
 * reply to that account. Logging out in the second tab must empty the name in the first, which is
 * not reloaded in between.
 */
import { expect, type Page, test } from '@playwright/test';

import { invitation } from './invitation';

test.use({ locale: 'en' });

const password = 'tea at seven';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function signUp(page: Page, email: string) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await button(page, 'Settings').first().click();
  await button(page, 'Sign up / Log in').click();
  await button(page, 'Create an account').click();
  await page.getByLabel('Email', { exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await button(page, 'Create the account and continue').click();
  // The address appears once the account exists, so callers can rely on being signed in when this
  // returns.
  await expect(page.getByText(email)).toBeVisible();
}

test('an invitation in one browser tab follows a user who signs in and out in another', async ({
  context,
  request,
}) => {
  const invited = await context.newPage();
  await invited.goto(`/s/${await invitation(request)}`);
  await button(invited, 'I’m coming').click();
  const name = invited.getByLabel('Your name', { exact: true });
  await name.fill('Omar');
  await button(invited, 'Save my reply').click();
  await expect(invited.getByText('Your RSVP is saved')).toBeVisible();

  const other = await context.newPage();
  // A random address keeps repeated runs from meeting an account that exists already.
  await signUp(other, `${crypto.randomUUID()}@example.com`);

  await button(invited, 'Link this response to my account').click();
  await expect(invited.getByText('Your response is saved to your account')).toBeVisible();
  await expect(name).toHaveValue('Omar');

  await button(other, 'Log out').click();
  await expect(name).toHaveValue('');
});
