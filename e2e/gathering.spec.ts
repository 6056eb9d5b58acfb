import { expect, type Page } from '@playwright/test';

import { QUICK_MS } from '@/platform/second-tap';

import { newBrowser } from './device';
import { expectNoFlaws } from './looks';
import { type OpenPhone, test } from './phones';

const ZONE = 'Europe/Amsterdam';

test.use({ locale: 'en', timezoneId: ZONE });

const root = (page: Page) => page.locator('#root');
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function phone(openPhone: OpenPhone, path: string, options?: Parameters<OpenPhone>[0]) {
  const page = await openPhone(options);
  page.on('pageerror', (error) => expect(error).toBeUndefined());
  await page.goto(path);
  return page;
}

/** Waits until the dialog for new users answers: at first it ignores taps meant for the page. */
async function welcome(page: Page) {
  await button(page, 'Create an account').waitFor();
  await page.waitForTimeout(QUICK_MS);
}

/** Creates an account, and waits until the page answers again after the dialog. */
async function signUp(page: Page) {
  await welcome(page);
  await button(page, 'Create an account').click();
  await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
  await page.getByLabel('Password', { exact: true }).fill('tea at seven');
  await button(page, 'Create the account and continue').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.waitForTimeout(QUICK_MS);
}

/** Sets the start with the browser's own fields for date and time, in the phone's time zone. */
async function setTime(page: Page, at: Date) {
  const [date, time] = at.toLocaleString('sv', { timeZone: ZONE }).split(' ');
  await page.getByRole('button', { name: /^Choose date/ }).click();
  await page.locator('input[type=date]').fill(date);
  await page.getByRole('button', { name: /^Choose time/ }).click();
  await page.locator('input[type=time]').fill(time.slice(0, 5));
}

test('on a small phone, what a tap opens comes into view', async ({ openPhone }) => {
  const small = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };
  const host = await phone(openPhone, '/', { storageState: newBrowser, ...small });
  await signUp(host);
  await button(host, 'Have an invite?').click();
  await expect(button(host, 'Open invitation')).toBeInViewport({ ratio: 1 });

  await button(host, 'Create a gathering').click();
  await button(host, 'Your own occasion').click();
  const occasion = host.getByLabel('What’s the occasion?');
  await expect(occasion).toBeInViewport({ ratio: 1 });
  await occasion.fill('Farewell');
  await host.getByLabel('Give it a name').fill('Last evening');
  await button(host, 'Next').click();
  await button(host, 'Back').click();
  await expect(occasion).toBeVisible();
  // A host who comes back to this step reads it from its beginning.
  await host.waitForTimeout(500);
  await expect(host.getByRole('heading', { name: 'Create a gathering' })).toBeInViewport();
});

test('a host and a guest plan a gathering, from the invitation to its start', async ({
  openPhone,
}) => {
  const host = await phone(openPhone, '/', { storageState: newBrowser });
  await signUp(host);
  await button(host, 'Create a gathering').click();
  await host.getByText('Cards', { exact: true }).click();
  await host.getByLabel('Give it a name').fill('Thursday cards');
  await host.getByLabel('Your name — host').fill('Lina');
  await button(host, 'Next').click();
  // The field that is still empty lies above the visible part of the page, which has to scroll to
  // it.
  const city = host.getByLabel('City', { exact: true });
  await button(host, 'Next').click();
  await expect(city).toBeFocused();
  await expect(city).toBeInViewport({ ratio: 1 });
  await expect(host.getByText('Write the city.').first()).toBeInViewport({ ratio: 1 });
  await city.fill('Amsterdam');
  await host.getByLabel('Full address').fill('Keizersgracht 12');
  await expectNoFlaws(root(host));
  await setTime(host, new Date(Date.now() + 20 * 60_000));
  // One tap is enough, though the field for the time is still open.
  await button(host, 'Next').click();
  await button(host, 'Send the invitation').click();
  const link = await host
    .getByText(/\/s\/[A-Z0-9]{8}$/)
    .first()
    .textContent();
  const code = link!.slice(-8);

  // What the browser of a small phone leaves of its screen.
  const viewport = { width: 360, height: 640 };
  const guest = await phone(openPhone, `/s/${code}`, { viewport });
  for (const answer of ['I’m coming', 'Maybe', 'Can’t make it']) {
    await expect(button(guest, answer)).toBeInViewport({ ratio: 1 });
  }
  const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
  await tab(guest, 'Details').click();
  await expect(guest.getByText('Amsterdam').first()).toBeVisible();
  await expect(guest.getByText('Keizersgracht 12')).toBeHidden();
  await button(guest, 'I’m coming').click();
  await guest.getByLabel('Your name', { exact: true }).fill('Omar');
  await button(guest, 'Save my reply').click();
  await expect(guest.getByText('Keizersgracht 12')).toBeVisible();
  await expectNoFlaws(root(guest));

  await tab(guest, 'Food').click();
  await button(guest, 'Add an item').click();
  await guest.getByText('Fruit', { exact: true }).click();
  await button(guest, 'Add to the list').click();
  await button(guest, 'I’ll bring it').click();
  await expect(button(guest, 'Cancel my claim')).toBeVisible();
  await expectNoFlaws(root(guest));

  // The host's page keeps asking the service, and so finds the guest's reply.
  await button(host, 'Back').last().click();
  await expect(host.getByText(/Omar/).first()).toBeVisible();
  // The browser's "Back" ends only the guest view, also after the page was read again.
  await button(host, 'See the guest view').click();
  await tab(host, 'Details').click();
  await button(host, 'Refresh').click();
  await expect(button(host, 'Refresh')).toBeEnabled();
  await host.goBack();
  await tab(host, 'Guests').click();
  await button(host, 'Close RSVPs').click();
  // The page moves to the games of the evening, also if their tab is open already.
  await tab(host, 'Tonight').click();
  await button(host, 'Let’s start').click();
  await expect(button(host, 'Let’s start')).toBeHidden();
  await expect.poll(async () => (await tab(host, 'Tonight').boundingBox())?.y).toBeLessThan(150);
  // The guest's page folds the reply away when it turns to the evening, which would also close the
  // form in which the guest adds something below.
  await expect(guest.getByRole('button', { name: /Your reply/ })).toBeVisible();
  await tab(host, 'Food').click();
  await expect(host.getByText(/Omar/).first()).toBeVisible();
  // Six dishes take six taps, without a scroll in between, even if a guest adds something, too.
  const suggestions = host.getByRole('button', { name: /^Add .+, For / });
  const items = button(host, 'Remove item');
  for (let dish = 0; dish < 6; dish += 1) {
    if (dish > 0) await expect(suggestions.last()).toBeInViewport({ ratio: 1 });
    const listed = await items.count();
    await suggestions.first().click();
    await expect(items).toHaveCount(listed + 1);
    if (dish !== 3) continue;
    await tab(guest, 'Food').click();
    await button(guest, 'Add an item').click();
    await guest.getByLabel('What does the gathering need?').fill('Ice');
    await button(guest, 'Add to the list').click();
    await expect(items).toHaveCount(listed + 2);
  }
  // The guest's page shows the board of the evening without having been reloaded.
  await tab(guest, 'Tonight').click();
  await expect(guest.getByText("Tonight's board")).toBeVisible();
  await expectNoFlaws(root(guest));

  const player = { name: 'MOHAMMAD WAHA MOHAMMADOW', avatarId: 3 };
  const row = { kind: 'table', at: new Date().toISOString(), game: 'tarneeb', players: [player] };
  const rows = [{ ...row, scores: [-100_000], winners: [] }];
  const standings = [{ name: player.name, wins: 10, games: 12 }];
  await host.route('**/night', async (route) => {
    const night = await (await route.fetch()).json();
    await route.fulfill({ json: { ...night, rows, standings } });
  });
  await tab(host, 'Tonight').click();
  await expect(host.getByText(/100000/)).toBeVisible();
  await expectNoFlaws(root(host));
  // The "Me" tab shows the names that the host and the guest gave at the gathering.
  for (const [page, name] of [
    [host, 'Lina'],
    [guest, 'Omar'],
  ] as const) {
    await tab(page, 'Me').click();
    await expect(page.getByText(name, { exact: true })).toBeVisible();
  }
});

test('the focus is never lost while a host plans a gathering with the keyboard', async ({
  openPhone,
}) => {
  const page = await phone(openPhone, '/', { storageState: newBrowser });
  const focus = page.locator(':focus');
  /** Presses Tab until the control with this name has the focus. */
  const to = async (name: string) => {
    const wanted = page
      .getByLabel(name, { exact: true })
      .or(button(page, name))
      .or(page.getByRole('tab', { name, exact: true }));
    await expect(async () => {
      await page.keyboard.press('Tab');
      expect(await wanted.and(focus).isVisible()).toBe(true);
    }).toPass({ intervals: [0] });
  };
  const press = async (name: string) => {
    await to(name);
    // Once an answer of the service has changed the page, it ignores presses for a moment.
    await page.waitForTimeout(QUICK_MS);
    await page.keyboard.press('Enter');
  };
  const type = async (name: string, text: string) => {
    await to(name);
    await page.keyboard.type(text);
  };

  await welcome(page);
  await press('Create an account');
  await expect(page.getByLabel('Email', { exact: true })).toBeFocused();
  await page.keyboard.type(`${crypto.randomUUID()}@example.com`);
  await type('Password', 'tea at seven');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(focus).toBeVisible();

  await press('Create a gathering');
  await type('Give it a name', 'Thursday cards');
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('Your name — host')).toBeFocused();
  await page.keyboard.type('Lina');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading').and(focus)).toBeVisible();
  await type('City', 'Amsterdam');
  // In the browser's own fields, the day or the month comes first, and a clock has 12 or 24 hours.
  const year = new Date().getFullYear() + 1;
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.keyboard.type(`0505${year}`);
  await page.keyboard.press('Enter');
  await expect(button(page, `Choose date · 5/5/${year}`)).toBeFocused();
  await page.getByRole('button', { name: /^Choose time/ }).click();
  await page.keyboard.type('0909');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: /^Choose time · (09|21):09$/ })).toBeFocused();
  await press('Next');
  await press('Send the invitation');
  await expect(page.getByRole('dialog').locator(':focus')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(focus).toBeVisible();

  await press('Guests');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await press('Add an item');
  await expect(page.getByLabel('What does the gathering need?')).toBeFocused();
  await page.keyboard.type('Tea');
  await page.keyboard.press('Enter');
  await press('I’ll bring it');
  await expect(button(page, 'Cancel my claim')).toBeFocused();
});
