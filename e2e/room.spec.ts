import { expect, type Page } from '@playwright/test';

import { QUICK_MS } from '@/platform/second-tap';

import { skipIntro } from './online-table';
import { disconnect, type OpenPhone, test } from './phones';
import { fill } from './taps';

test.use({ locale: 'en', viewport: { width: 360, height: 640 } });

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function phone(openPhone: OpenPhone, path: string): Promise<Page> {
  const page = await openPhone();
  page.on('pageerror', (error) => expect(error).toBeUndefined());
  await page.goto(path);
  return page;
}

/**
 * Returns the phones of Lina, who has opened and started a table for this game, and of Omar, who
 * has joined it.
 */
async function twoAt(game: RegExp, openPhone: OpenPhone): Promise<[Page, Page]> {
  const lina = await phone(openPhone, '/');
  await lina.getByRole('tab', { name: 'Games' }).click();
  await lina.getByText('Everyone on their own phone', { exact: true }).click();
  await button(lina, game).click();
  await lina.getByLabel('Your name').fill('Lina');
  await button(lina, 'Open a table').click();
  const code = await lina.getByTestId('room-code').innerText();

  const omar = await phone(openPhone, `/en/game/${code}`);
  await omar.getByLabel('Your name').fill('Omar');
  await button(omar, 'Join the table').click();
  const start = button(lina, 'Start round');
  await expect(start).toBeEnabled();
  // If the page scrolls to this button, it ignores taps that may be meant for another one.
  await lina.waitForTimeout(QUICK_MS);
  await start.click();
  return [lina, omar];
}

test('two phones meet at a table and play until one wins', async ({ openPhone }) => {
  const [lina, omar] = await twoAt(/^Tic-tac-toe/, openPhone);
  const turn = await lina.getByRole('heading', { name: /Turn: / }).textContent();
  const [first, second, winner] = turn!.includes('Lina')
    ? [lina, omar, 'Lina']
    : [omar, lina, 'Omar'];

  await button(first, 'Square 1').click();
  // A move that is made without a connection counts as soon as the phone is online again.
  await expect(button(second, 'Square 4')).toBeEnabled();
  await disconnect(second);
  await button(second, 'Square 4').click();
  await expect(button(second, 'Try again')).toBeVisible();
  await second.context().setOffline(false);

  for (const [player, name] of [
    [first, 'Square 2'],
    [second, 'Square 9'],
    [first, 'Square 3'],
  ] as const) {
    const square = button(player, name);
    await expect(square).toBeEnabled();
    await expect(square).toBeInViewport({ ratio: 1 });
    await square.click();
  }
  for (const player of [first, second]) {
    await expect(player.getByRole('heading', { name: `Winner: ${winner}` })).toBeVisible();
  }
});

test('a second Enter after an answer does not leave the table', async ({ openPhone }) => {
  const [, omar] = await twoAt(/^Finish the proverb/, openPhone);
  const game = omar.getByRole('region');
  // The app keeps the focus in the game only for users of a keyboard. A browser recognises them by
  // their last input, so this presses a key first.
  await omar.keyboard.press('Tab');
  const answer = game.getByRole('button').first();
  await expect(answer).toBeVisible();
  // The round began by itself: what is pressed in its first moment does not count.
  await omar.waitForTimeout(400);
  await answer.press('Enter');
  await expect(game).toBeFocused();
  await omar.keyboard.press('Enter');
  await expect(game).toBeVisible();
});

for (const [game, steps] of [
  [
    'No yes or no',
    [
      [0, 'Ready — start my timer'],
      [1, 'Forbidden word spoken!'],
      [1, 'Said it — end turn'],
    ],
  ],
  [
    'Word chain',
    [
      [0, 'Ready — start my timer'],
      [0, 'Done — let the group check'],
      [1, 'Correct — add and pass'],
    ],
  ],
] as const) {
  test(`${game}: the next button is in sight on a small phone`, async ({ openPhone }) => {
    const phones = await twoAt(new RegExp(`^${game}`), openPhone);
    for (const [player, name] of steps) {
      await expect(button(phones[player], name)).toBeInViewport({ ratio: 1 });
      await fill(phones[player]);
      await button(phones[player], name).click();
    }
  });
}

test('alone against the computer, Lina gets her turn at a table filled with computer players', async ({
  openPhone,
}) => {
  const lina = await phone(openPhone, '/');
  await lina.getByRole('radio', { name: 'Farvisa' }).click();
  await button(lina, 'Play alone with the computer').click();
  await lina.getByLabel('Your name').fill('Lina');
  await button(lina, 'Play alone with the computer').click();
  await skipIntro(lina, 'en');
  // In some deals the other players begin, or Lina has to take cards first.
  const draw = button(lina, /^\W*Draw[^·]*$/);
  await expect(draw).toBeVisible({ timeout: 30_000 });
  await expect(lina.getByRole('img', { name: 'Computer player' })).toHaveCount(3);
  // The name of Lina's picture contains the number of her cards. The test waits until this changes,
  // not until the button disappears: it may be back before a busy machine looks.
  const self = lina.getByRole('img', { name: /^Lina · / });
  const before = (await self.getAttribute('aria-label'))!;
  await draw.click();
  await expect(self).not.toHaveAccessibleName(before);
});
