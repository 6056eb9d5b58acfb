import { expect, type Page, test } from '@playwright/test';

import { partyCopy } from '@/games/party/copy';
import { writeCopy } from '@/games/write/copy';

const players = ['ليلى', 'رامي', 'سلمى', 'عمر', 'هبة', 'زياد', 'نور', 'كريم'];
const words = partyCopy.ar;
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last().click();

test('eight players find the writers without moving the page', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: writeCopy.ar.title }).first().click();
  for (let seat = 3; seat < players.length; seat++) await press(page, words.add);
  for (const [seat, name] of players.entries()) {
    await page.getByRole('textbox').nth(seat).fill(name);
  }
  await press(page, words.start);
  for (const name of players) {
    await expect(page.getByTestId('write-handoff-player')).toHaveText(name);
    await press(page, words.ready);
    await page.getByLabel(writeCopy.ar.answer).fill(`جواب ${name}`);
    await press(page, words.submit);
  }
  await press(page, words.ready);

  const others = players.slice(1);
  for (const name of others) {
    const answer = page.getByRole('button', { name: `جواب ${name}`, exact: true });
    await answer.click();
    const faces = others.map((other) => page.getByRole('button', { name: other, exact: true }));
    for (const shown of [answer, ...faces]) await expect(shown).toBeInViewport({ ratio: 0.9 });
    await press(page, name);
  }
  await press(page, words.submit);
  await expect(page.getByTestId('write-handoff-player')).toHaveText(players[1]);
});
