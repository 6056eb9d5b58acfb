/*
 * Checks that a reply can be found again in the same browser context once local storage is empty.
 * One page saves the reply and has its storage cleared; a second page of that context then opens
 * the same invitation at the time the gathering starts.
 */
import { expect, type Page } from '@playwright/test';

import { invitation } from './invitation';
import { test } from './phones';

test.use({ locale: 'en' });

const DAY = 24 * 3_600_000;

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const nameIn = (page: Page) => page.getByLabel('Your name', { exact: true });

// After a week without a visit, Safari deletes what scripts have stored, but keeps the cookies that
// the service has set.
test('a guest who replied two weeks ago still sees the reply and the address on the evening', async ({
  openPhone,
  request,
}) => {
  const startsAt = new Date(Date.now() + 14 * DAY).toISOString();
  const code = await invitation(request, { startsAt, address: 'Voldersgracht 1' });
  const early = await openPhone();
  await early.goto(`/s/${code}`);
  await tap(early, 'I’m coming');
  await nameIn(early).fill('Omar');
  await tap(early, 'Save my reply');
  await expect(early.getByText('Your RSVP is saved')).toBeVisible();
  await early.evaluate(() => localStorage.clear());
  const context = early.context();
  await early.close();

  // Installed on the context before the new page exists, so that its scripts see the later date
  // from the start. Only the browser's clock moves, by 14 days, not that of the service.
  await context.clock.install({ time: Date.parse(startsAt) });
  const page = await context.newPage();
  await page.goto(`/s/${code}`);
  await page.getByRole('button', { name: /Your reply/ }).click();
  await expect(nameIn(page)).toHaveValue('Omar');
  await page.getByRole('tab', { name: 'Details', exact: true }).click();
  await expect(page.getByText('Voldersgracht 1')).toBeVisible();
});
