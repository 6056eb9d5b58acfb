/*
 * Checks that boards and the buttons needed to go on stay in sight, and that boards keep their
 * place while a game proceeds. In the online tests, players act through their `Seat` objects while
 * the page shows what comes of it, and `finishRound` brings a game to the end of a round. The last
 * group plays on one device, with a predictable `Math.random` in place of chance. Positions are
 * compared as bounding boxes, which is why the online tests first let the page come to rest.
 */
import { expect, type Page, test } from '@playwright/test';

import { dominoCopy } from '@/games/domino/copy';
import { boardCopy } from '@/rooms/panels/board-copy';
import { play } from '@/service/tables/test-player';
import type { Seat } from '@/service/tables/test-table';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';

import { hostGame, sitDown } from './online-table';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('memory: the page does not move when two cards do not match', async ({ page, baseURL }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const { code, seats } = await sitDown(page, baseURL!, 'memory', ['ليلى', 'سلمى']);
  const [host] = seats;
  await host.act(code, 'start');
  const cards = button(page, /^البطاقة/);
  await expect(cards).toHaveCount(20);
  await expect(cards.last()).toBeInViewport({ ratio: 1 });
  // The page has come to rest.
  await page.waitForTimeout(500);
  const place = await cards.last().boundingBox();

  // The number of open cards comes from the board that each move returns, so the loop turns card
  // after card until two lie open together.
  for (let card = 0, open = 0; open < 2; card += 1) {
    const { board } = await host.act(code, 'move', { choice: card });
    open = board!.open!.length;
  }
  await expect(button(page, boardCopy.ar.goOn)).toBeInViewport({ ratio: 1 });
  await page.waitForTimeout(500);
  // Equal boxes mean that neither the open cards nor the button to go on has pushed the last card
  // away or resized it.
  expect(await cards.last().boundingBox()).toEqual(place);
});

test('memory: every card can be tapped while others lie open', async ({ page, baseURL }) => {
  const { code, seats } = await sitDown(page, baseURL!, 'memory', ['ليلى', 'سلمى']);
  const [host] = seats;
  await host.act(code, 'start');
  // Repeats the host's play until the turn has passed to 1, as one call may leave it where it was.
  await expect(async () => {
    await play(host, code);
    expect((await host.look(code)).board!.turn).toBe(1);
  }).toPass();

  // A closed card's name ends with its number, while an open card's goes on after a dot. A card
  // that is turned therefore leaves this locator and joins `open`.
  const closed = button(page, /^البطاقة \d+$/);
  await closed.last().click();
  const open = button(page, /^البطاقة \d+ · /);
  await expect(open.last()).toBeVisible();
  const left = await closed.count();
  for (const [width, height] of [
    [360, 640],
    [390, 844],
    [1280, 720],
  ]) {
    await page.setViewportSize({ width, height });
    for (let card = 0; card < left; card += 1) {
      // A trial click checks that the card is visible, at rest and not covered by something else,
      // but does not press it. No card opens, so `left` stays right for all three window sizes.
      await closed.nth(card).click({ trial: true, timeout: 5000 });
    }
  }
  await closed.last().click();
  await expect(closed).toHaveCount(left - 1);
});

/**
 * Lets the players act until the game is over, or waits for the host to continue it. Between two
 * actions they `rest`.
 */
async function finishRound(seats: readonly Seat[], code: string, rest = async () => {}) {
  // A round can end in two ways: by the `phase` of the table itself, or by the `result` phase of a
  // team game. The state is fetched anew at each call.
  const isOver = async () => {
    const { phase, teamGame } = await seats[0].look(code);
    return ['reveal', 'finished'].includes(phase) || teamGame?.phase === 'result';
  };
  while (!(await isOver())) {
    for (const seat of seats) {
      // Checked before each player too, because the action of the one before may have ended the
      // round.
      if (await isOver()) break;
      await play(seat, code);
      await rest();
    }
  }
}

const players = ['ليلى', 'سلمى', 'عمر', 'ريما'];

for (const [game, options, next, width, height] of [
  ['domino', { dominoRules: 'levantine' }, dominoCopy.ar.nextHand, 1280, 720],
  ['charades', {}, teamCopy.ar.next, 360, 640],
  ['banned', {}, teamCopy.ar.next, 360, 640],
] as const) {
  test(`${game}: the host always has the button to continue in sight`, async ({
    page,
    baseURL,
  }) => {
    await page.setViewportSize({ width, height });
    const { code, seats } = await hostGame(page, baseURL!, game, players, options);
    // In a team game, the page scrolls with each step of a turn, which takes people longer than that.
    const rest = () => page.waitForTimeout(game === 'domino' ? 0 : 600);
    // The second round shows that the button also comes back into sight after it has been used
    // once.
    for (let round = 0; round < 2; round += 1) {
      await finishRound(seats, code, rest);
      await expect(button(page, next)).toBeVisible();
      // The page has come to rest.
      await page.waitForTimeout(1000);
      await expect(button(page, next)).toBeInViewport({ ratio: 1 });
      await button(page, next).click();
      await expect(button(page, next)).toBeHidden();
    }
  });
}

test('domino: at the end, the results come into view', async ({ page, baseURL }) => {
  await page.setViewportSize({ width: 360, height: 592 });
  const { code, seats } = await hostGame(page, baseURL!, 'domino', players.slice(0, 2));
  await finishRound(seats, code);
  await expect(page.getByText(roomCopy.ar.results, { exact: true })).toBeVisible();
  await page.waitForTimeout(1000);
  for (const name of players.slice(0, 2)) {
    await expect(page.getByText(name, { exact: true }).last()).toBeInViewport({ ratio: 1 });
  }
});

test.describe('on one device', () => {
  test.use({ locale: 'en' });

  // `least` is the width in pixels that the board must exceed; at 1440 × 900, that is 600 for
  // Tawla and 460 for Ludo.
  for (const [game, first, next, width, height, least] of [
    ['Tawla', /^Roll to/, 'Roll', 1366, 640, 400],
    ['Tawla', /^Roll to/, 'Roll', 1440, 900, 600],
    ['Ludo', 'Roll the die', /^Pawn 4 · In/, 1440, 900, 460],
    ['Ludo', 'Roll the die', /^Pawn 4 · In/, 820, 1180, 700],
  ] as const) {
    test(`${game} fills a window of ${width} × ${height}, with each button in sight`, async ({
      page,
    }) => {
      await page.setViewportSize({ width, height });
      await page.goto('/');
      await page.getByRole('tab', { name: 'Games' }).click();
      await button(page, game).click();
      for (const [seat, name] of ['Lina', 'Omar'].entries()) {
        await page.getByRole('textbox').nth(seat).fill(name);
      }
      // The dot in the pattern accepts a straight or a curly apostrophe.
      await button(page, /^Let.s play$/).click();
      const board = page.getByRole('group', { name: / board$/ });
      const place = await board.boundingBox();
      expect(place!.width).toBeGreaterThan(least);
      const roll = button(page, first);
      await expect(roll).toBeInViewport({ ratio: 1 });
      // Each die that shows a six is followed by one that shows a one.
      await page.evaluate(() => {
        // Starting from 0, the calls return 0.9, 0, 0.9, 0 and so on. Multiplied by six, rounded
        // down and raised by one, these give 6, 1, 6, 1.
        let value = 0;
        Math.random = () => (value = 0.9 - value);
      });
      await expect(async () => {
        // The roll button may be gone after a successful roll, so a retry clicks it only if it is
        // still there.
        if (await roll.isVisible()) await roll.click();
        await expect(button(page, next)).toBeInViewport({ ratio: 1, timeout: 1000 });
      }).toPass();
      // The board must keep its size and place after the roll, when other buttons may have
      // appeared around it.
      expect(await board.boundingBox()).toEqual(place);
    });
  }
});
