/*
 * Follows one suggestion for a game from a refused first attempt to its confirmation. `open` loads
 * the page afresh each time, so whatever is still there afterwards has outlived a full load.
 */
import { expect, test } from '@playwright/test';

import { suggestionCopy } from '@/games/suggest/copy';

import { expectNoFlaws } from './looks';

const words = suggestionCopy.ar;

test('a suggestion is kept as a draft until it is sent, and its confirmation stays', async ({
  page,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const open = async () => {
    await page.goto('/');
    await page.getByRole('tab', { name: 'الألعاب' }).click();
    await page.getByRole('button', { name: words.title }).first().click();
  };
  await open();
  await page.getByLabel(words.name, { exact: true }).fill('سبع حجار');
  // Only the name is filled in, so sending is refused with an alert and the entry stays a draft.
  await button(words.send).click();
  await expect(page.getByRole('alert')).toHaveText(words.invalid);
  await button(words.back).click();

  await open();
  await expect(page.getByLabel(words.name, { exact: true })).toHaveValue('سبع حجار');
  await expectNoFlaws(page.locator('#root'));
  await page.getByLabel(words.rules, { exact: true }).fill('فريقان وطابة وسبع حجار فوق بعض.');
  // A space ticks the box by keyboard, as a browser does for a focused checkbox.
  await page.getByRole('checkbox', { name: words.groups[2] }).press(' ');
  await button(words.send).click();
  await expect(page.getByRole('heading', { name: words.success })).toBeVisible();

  await open();
  await expect(page.getByText(words.reference)).toBeVisible();
});
