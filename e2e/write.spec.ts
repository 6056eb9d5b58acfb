/*
 * Two browser tests play the write game with eight players up to the point where a player has
 * matched the answers with their writers. In the first, one device goes from player to player; in
 * the second, the page belongs to one player and the seats from sitDown act for the table. An
 * answer is "جواب" followed by its writer's name, so the tests can tell from the text who wrote
 * it. While matching, the answer and the seven names must be on the screen together.
 */
import { expect, type Page, test } from '@playwright/test';

import { writeCopy } from '@/games/write/copy';
import { partyCopy } from '@/words/party';
import { roomCopy } from '@/words/room';

import { sitDown } from './online-table';

const players = ['ليلى', 'رامي', 'سلمى', 'عمر', 'هبة', 'زياد', 'نور', 'كريم'];
const words = partyCopy.ar;
/**
 * Playwright refuses to click when a locator finds several elements, so the last button of that
 * name is taken.
 */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last().click();

/**
 * Clicks without scrolling. While a button does not react yet, Playwright's own click would scroll
 * the page.
 */
async function pressThere(page: Page, name: string) {
  // The position is read after the pause has ended, as a mouse click at a point hits whatever is
  // there at that moment and does not wait for the button.
  await expect(page.locator('[data-pause]')).toHaveCount(0);
  const { x, y, width, height } = (await page
    .getByRole('button', { name, exact: true })
    .boundingBox())!;
  await page.mouse.click(x + width / 2, y + height / 2);
}

test('eight players match answers with writers without scrolling the page', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: writeCopy.ar.title }).first().click();
  // Adds seats 3 to 7, which is five taps for eight players. The form must therefore begin with
  // three name fields.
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

  // The first player is the one who matches now, so their own answer and name are left out.
  const others = players.slice(1);
  for (const name of others) {
    const answer = page.getByRole('button', { name: `جواب ${name}`, exact: true });
    await answer.click();
    const faces = others.map((other) => page.getByRole('button', { name: other, exact: true }));
    // At least 90% of an element's area must be visible. The check itself does not scroll.
    for (const shown of [answer, ...faces]) await expect(shown).toBeInViewport({ ratio: 0.9 });
    await press(page, name);
  }
  await press(page, words.submit);
  await expect(page.getByTestId('write-handoff-player')).toHaveText(players[1]);
});

test('at an online table, players on small phones match answers without scrolling, too', async ({
  page,
  baseURL,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const [me, ...others] = players;
  const { code, seats } = await sitDown(page, baseURL!, 'write', players);
  await seats[0].act(code, 'start');
  for (const seat of seats) {
    await seat.look(code);
    await seat.act(code, 'answer', { text: `جواب ${seat.name}` });
  }
  await page.getByLabel(writeCopy.ar.answer).fill(`جواب ${me}`);
  await press(page, words.submit);

  // The page has scrolled to the beginning of the form.
  const title = page.getByRole('heading', { name: writeCopy.ar.match });
  // The box is measured from the top of the window and read once per call, so it is polled until
  // the scrolling has come to rest.
  await expect.poll(async () => (await title.boundingBox())!.y).toBeLessThan(20);
  for (const [at, name] of others.entries()) {
    // Answers are found by their number here: the first name goes to "1:", the seventh to "7:".
    // Whether a match is right does not matter for what is expected below.
    const answer = page.getByRole('button', { name: new RegExp(`^${at + 1}:`) });
    const faces = others.map((other) => page.getByRole('button', { name: other, exact: true }));
    for (const shown of [answer, ...faces]) await expect(shown).toBeInViewport({ ratio: 0.9 });
    await pressThere(page, name);
  }
  await press(page, words.submit);
  await expect(page.getByText(roomCopy.ar.sealed).first()).toBeVisible();
});
