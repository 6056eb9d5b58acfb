import { expect, type Page, test } from '@playwright/test';
import axe from 'axe-core';

import { copy } from '@/app/copy/copy';
import { partyCopy } from '@/games/party/copy';
import { xoCopy } from '@/games/xo/copy';

import { openKit } from './kit';

const words = copy.en;

async function expectAccess(page: Page) {
  await page.evaluate(axe.source);
  const violations = await page.evaluate(async () => {
    const { violations: found } = await (window as unknown as { axe: typeof axe }).axe.run({
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
      // Spoken names say the same in whole words: "Change language" for "EN".
      rules: { 'label-content-name-mismatch': { enabled: false } },
    });
    return found.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join(' | ')}`);
  });
  expect(violations).toEqual([]);
}

test.use({ locale: 'en' });

test('tabs and a game can be used without sight', async ({ page }) => {
  await page.goto('/');
  const tabs = page.getByRole('tablist').last().getByRole('tab');
  await expect(tabs).toHaveCount(4);
  for (const tab of await tabs.all()) {
    await tab.click();
    await expect(tab).toHaveAttribute('aria-selected', 'true');
    await expectAccess(page);
  }
  await tabs.nth(1).click();
  await page
    .getByRole('button', { name: /^Tic-tac-toe/ })
    .first()
    .click();
  for (const [seat, name] of ['Lina', 'Omar'].entries()) {
    await page.getByLabel(`${partyCopy.en.player} ${seat + 1}`, { exact: true }).fill(name);
  }
  await expectAccess(page);
  await page.getByRole('button', { name: partyCopy.en.start, exact: true }).click();
  await expect(page.getByRole('heading', { name: `${xoCopy.en.turn}: Lina` })).toBeVisible();
  await expectAccess(page);
});

test('the card table can be used without sight', async ({ page }) => {
  await openKit(page, 'table', 'en');
  await expect(page.getByRole('timer')).toBeVisible();
  await expectAccess(page);
});

test.describe('with an account', () => {
  test.use({ storageState: { cookies: [], origins: [] } });

  test('a gathering can be planned without sight', async ({ page }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Create an account', exact: true }).click();
    await expectAccess(page);
    await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
    await page.getByLabel('Password', { exact: true }).fill('tea at seven');
    await page.getByRole('button', { name: 'Create the account and continue' }).click();
    await page.getByRole('button', { name: words.create, exact: true }).click();
    await expect(page.getByLabel('Give it a name')).toBeVisible();
    await expectAccess(page);
  });
});
