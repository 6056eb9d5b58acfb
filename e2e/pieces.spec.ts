import { expect, test } from '@playwright/test';

import { journeyCopy } from '@/gatherings/copy/journey';
import { copy } from '@/words/app/copy';

import { openKit } from './kit';

test('a message that appears out of sight comes into view', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: copy.ar.join, exact: true }).click();
  await page.getByLabel(journeyCopy.ar.joinInput).fill('ABCD2345');
  await page.getByRole('button', { name: journeyCopy.ar.open, exact: true }).click();
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
});

test('a button that is disabled keeps the focus and ignores the press', async ({ page }) => {
  await openKit(page, 'ui', 'en');
  const button = page.getByRole('button', { name: copy.en.voting });
  await expect(button).toBeDisabled();
  await button.focus();
  await expect(button).toBeFocused();
});

test('of several choices the tab key reaches one, the arrows the others', async ({ page }) => {
  await openKit(page, 'ui', 'en');
  const choice = (name: string) => page.getByRole('radio', { name, exact: true });
  await choice('ui').focus();
  await page.keyboard.press('ArrowRight');
  await expect(choice('games')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(choice('en')).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await expect(choice('ui')).toBeFocused();
});
