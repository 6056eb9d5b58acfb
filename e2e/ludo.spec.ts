import { expect, test } from '@playwright/test';

test('the focus is never lost while ludo is played with the keyboard', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: 'لودو' }).first().click();
  for (const [seat, name] of ['ليلى', 'رامي'].entries()) {
    await page.getByRole('textbox').nth(seat).fill(name);
  }
  // The app keeps the focus in the game only for users of a keyboard. A browser recognises them by
  // their last input, so this presses a key first.
  await page.keyboard.press('Tab');
  await page.getByRole('button', { name: 'يلا نلعب' }).press('Enter');

  const roll = page.getByRole('button', { name: 'ارموا الزهر' });
  const pawn = page.getByRole('button', { name: /القطعة \d/ });
  const moves = roll.or(pawn);
  await expect(roll).toBeFocused();
  // Every roll is a six, so that each one brings a pawn out or lets the player choose one.
  await page.evaluate(() => (Math.random = () => 0.99));
  for (let step = 0; step < 8; step += 1) {
    await page.keyboard.press('Enter');
    await expect(moves.and(page.locator(':focus'))).toBeEnabled();
  }
  await expect(page.getByRole('img', { name: 'رامي · 1' })).toHaveAccessibleDescription(/القطعة 1/);
});
