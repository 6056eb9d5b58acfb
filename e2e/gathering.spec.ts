import { type Browser, expect, type Page, test } from '@playwright/test';

import { returningGuest } from './device';
import { expectSoundLooks } from './looks';

test.use({ locale: 'en', viewport: { width: 360, height: 800 } });

const ZONE = 'Europe/Amsterdam';

const root = (page: Page) => page.locator('#root');
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function phone(
  browser: Browser,
  path: string,
  storageState?: ReturnType<typeof returningGuest>,
) {
  const page = await (
    await browser.newContext({ locale: 'en', timezoneId: ZONE, storageState })
  ).newPage();
  page.on('pageerror', (error) => expect(error).toBeUndefined());
  await page.goto(path);
  return page;
}

async function signUp(page: Page) {
  await button(page, 'Create an account').click();
  await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
  await page.getByLabel('Password', { exact: true }).fill('tea at seven');
  await button(page, 'Create the account and continue').click();
}

/** The browser's own fields, on the phone's clock. */
async function setTime(page: Page, at: Date) {
  const [date, time] = at.toLocaleString('sv', { timeZone: ZONE }).split(' ');
  await page.getByRole('button', { name: /^Choose date/ }).click();
  await page.locator('input[type=date]').fill(date);
  await page.locator('input[type=date]').blur();
  await page.getByRole('button', { name: /^Choose time/ }).click();
  await page.locator('input[type=time]').fill(time.slice(0, 5));
  await page.locator('input[type=time]').blur();
}

test('an evening of two: invited, answered, brought for, opened and closed', async ({
  browser,
  baseURL,
}) => {
  const host = await phone(browser, '/');
  await signUp(host);
  await button(host, 'Create a gathering').click();
  await host.getByText('Cards', { exact: true }).click();
  await host.getByLabel('Give it a name').fill('Thursday cards');
  await host.getByLabel('Your name — host').fill('Lina');
  await button(host, 'Next').click();
  await host.getByLabel('City', { exact: true }).fill('Amsterdam');
  await host.getByLabel('Full address').fill('Keizersgracht 12');
  await setTime(host, new Date(Date.now() + 20 * 60_000));
  await expectSoundLooks(root(host));
  await button(host, 'Next').click();
  await button(host, 'Send the invitation').click();
  const link = await host
    .getByText(/\/s\/[A-Z0-9]{8}$/)
    .first()
    .textContent();
  const code = link!.slice(-8);

  const guest = await phone(browser, `/s/${code}`, returningGuest(baseURL!));
  const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
  await tab(guest, 'Details').click();
  await expect(guest.getByText('Amsterdam').first()).toBeVisible();
  await expect(guest.getByText('Keizersgracht 12')).toBeHidden();
  await button(guest, 'I’m coming').click();
  await guest.getByLabel('Your name', { exact: true }).fill('Omar');
  await button(guest, 'Save my reply').click();
  await expect(guest.getByText('Keizersgracht 12')).toBeVisible();
  await expectSoundLooks(root(guest));

  await tab(guest, 'Food').click();
  await button(guest, 'Add an item').click();
  await guest.getByText('Fruit', { exact: true }).click();
  await button(guest, 'Add to the list').click();
  await button(guest, 'I’ll bring it').click();
  await expect(button(guest, 'Cancel my claim')).toBeVisible();
  await expectSoundLooks(root(guest));

  // The host hears of it by looking.
  await button(host, 'Back').last().click();
  await expect(host.getByText(/Omar/).first()).toBeVisible({ timeout: 10_000 });
  await button(host, 'Close RSVPs').click();
  await button(host, 'Let’s start').click();
  await expect(button(host, 'Let’s start')).toBeHidden();
  await tab(host, 'Food').click();
  await expect(host.getByText(/Omar/).first()).toBeVisible();
  // The page follows by itself: the first card that a guest sees is the night's.
  await tab(guest, 'Tonight').click();
  await expect(guest.getByText("Tonight's board")).toBeVisible({ timeout: 10_000 });
  await expectSoundLooks(root(guest));
  await tab(host, 'Tonight').click();
  await expectSoundLooks(root(host));
});
