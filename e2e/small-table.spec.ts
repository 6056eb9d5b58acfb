/*
 * Plays real tables with several players and checks that the page's own player can see and reach
 * what matters on small screens. `sitDown` seats the player of the page along with others, whose
 * seats the tests use to start the game and to move it on until it is the right player's turn.
 * `lyingOver` then measures in the page what overlaps a given part, and an empty list means that
 * nothing does. The later tests turn the phone and load the table again.
 */
import { expect, type Locator, test } from '@playwright/test';

import { tapOf } from '@/service/tables/test-player';
import { suitNames } from '@/table/cards/names';
import { scoreCopy } from '@/words/score/score-copy';

import { sitDown, skipIntro } from './online-table';

/** Returns the texts and buttons that overlap a part of the page. */
const lyingOver = (part: Locator) =>
  part.evaluate((element) => {
    const own = element.getBoundingClientRect();
    const range = document.createRange();
    return Array.from(document.querySelectorAll('#root *')).flatMap((other) => {
      // Only elements without children count as text. A container would otherwise be reported for
      // words that belong to something inside it.
      const isText = other.childElementCount === 0 && other.textContent!.trim() !== '';
      if (!isText && !other.matches('[role="button"], button')) return [];
      // What is inside the part, or around it, overlaps it by nature. Things hidden from screen
      // readers are left out, too.
      if (element.contains(other) || other.contains(element) || other.closest('[aria-hidden]')) {
        return [];
      }
      // The box of a text element may be far wider than its words, so text is measured by its
      // contents and a button by its whole box.
      range.selectNodeContents(other);
      const { left, right, top, bottom } = (isText ? range : other).getBoundingClientRect();
      // The width that both share, negative if they lie apart. If the part reaches from 100 to 160
      // and the other from 158 to 200, it is 160 - 158 = 2, which is still tolerated. From 150 on
      // it would be 10, which counts if they also share more than 2 in height.
      const across = Math.min(right, own.right) - Math.max(left, own.left);
      const down = Math.min(bottom, own.bottom) - Math.max(top, own.top);
      return across > 2 && down > 2 ? [other.getAttribute('aria-label') ?? other.textContent] : [];
    });
  });

for (const [game, width, height] of [
  ['tarneeb', 360, 592],
  ['tarneeb', 700, 340],
  ['color-cards', 360, 592],
  ['color-cards', 844, 390],
  ['shedding', 360, 592],
] as const) {
  test(`${game} on ${width} × ${height}: nothing covers the player's own clock and buttons`, async ({
    page,
    baseURL,
  }) => {
    await page.setViewportSize({ width, height });
    const players = ['ليلى', 'عبد الرحمن', 'سلمى', 'عمر'];
    const { code, seats } = await sitDown(page, baseURL!, game, players);
    await seats[0].act(code, 'start');
    if (game === 'shedding') {
      const felt = page.getByTestId(/^shedding-table-/);
      await expect(felt).toBeVisible();
      expect(await lyingOver(felt)).toEqual([]);
      return;
    }
    await skipIntro(page);
    // The others play until it is the turn of this page's player.
    await expect(async () => {
      for (const seat of seats) {
        // A seat for which `tapOf` finds nothing is passed over. If it is still another player's
        // turn after this round, the check below throws and `toPass` starts the next round.
        const tap = tapOf(await seat.look(code), () => 0);
        if (tap) await seat.act(code, tap.type, tap);
      }
      const { colorCards, tarneeb, players: seated } = await seats[0].look(code);
      // `??` and not `||`, since a turn of 0 is a valid place and must not fall through to
      // `tarneeb`.
      const turn = colorCards?.round.turn ?? tarneeb!.turn;
      expect(seated[turn].name).toBe(players[0]);
    }).toPass();
    // The parent of the player's picture, which also holds the clock.
    const ownSeat = page.getByRole('img', { name: players[0] }).locator('..');
    await expect.poll(() => lyingOver(ownSeat.getByRole('timer'))).toEqual([]);
    if (game === 'tarneeb') {
      await expect(page.getByRole('button', { name: /^1 — / })).toBeInViewport({ ratio: 1 });
    }
  });
}

test('on small phones, the numbers for bidding do not cover the dealer’s mark', async ({
  page,
  baseURL,
}) => {
  // The first player at the table deals.
  const { code, seats } = await sitDown(
    page,
    baseURL!,
    'tarneeb',
    ['ليلى', 'سلمى'],
    ['عمر', 'ريما'],
  );
  await seats[0].act(code, 'start');
  await skipIntro(page);
  await expect(async () => {
    const { tarneeb, players } = await seats[0].look(code);
    // The seats belong to the players after the first, so place 0 is "سلمى". On the turn of
    // "ليلى", whose seat is the page itself, nothing is found and the loop ends.
    const next = seats.find(
      (_, place) => ['سلمى', 'عمر', 'ريما'][place] === players[tarneeb!.turn].name,
    );
    await next?.act(code, 'tarneeb-bid', { choice: 0 });
    // Fails after each bid made for another player, so that the table is looked at afresh before
    // the next one.
    expect(next).toBeUndefined();
  }).toPass();
  await expect(page.getByRole('button', { name: /^1 — / })).toBeVisible();
  const dealer = page.getByText(scoreCopy.ar.dealerPill, { exact: true });
  for (const [width, height] of [
    [375, 629],
    [375, 553],
    [360, 560],
  ]) {
    await page.setViewportSize({ width, height });
    await expect.poll(() => lyingOver(dealer)).toEqual([]);
  }
});

test('the player’s cards stay in sight when the phone is turned, unless the player has scrolled away', async ({
  page,
  baseURL,
}) => {
  const { code, seats } = await sitDown(page, baseURL!, 'tarneeb', ['ليلى', 'سلمى', 'عمر', 'ريما']);
  await seats[0].act(code, 'start');
  await skipIntro(page);
  const suits = Object.values(suitNames.ar).join('|');
  // The names of the cards end with their suit, which tells them from the other buttons.
  const card = page.getByRole('button', { name: new RegExp(`(${suits})$`) }).first();
  for (const [width, height] of [
    [360, 800],
    [800, 360],
    [360, 800],
    [800, 360],
    [800, 300],
  ]) {
    await page.setViewportSize({ width, height });
    await expect(card).toBeInViewport({ ratio: 0.9 });
  }

  // Just after a turn, the page does not take a scroll for the player's.
  await page.waitForTimeout(500);
  const area = page.getByRole('main');
  await area.evaluate((element) => {
    // Listens before it scrolls, and waits so that the page has heard of the scroll before its
    // size changes. The event comes only if the position really changes, so the area must not be
    // at the top already.
    const scrolled = new Promise((resolve) => element.addEventListener('scroll', resolve));
    element.scrollTop = 0;
    return scrolled;
  });
  // Only the height changes here, from 300 to 340. The page must not take the player back to the
  // cards.
  await page.setViewportSize({ width: 800, height: 340 });
  await page.waitForTimeout(500);
  expect(await area.evaluate(({ scrollTop }) => scrollTop)).toBe(0);

  await page.setViewportSize({ width: 360, height: 800 });
  await expect(card).toBeInViewport({ ratio: 0.9 });
  // Turned, turned back at once, and turned again.
  for (const [width, height] of [
    [800, 360],
    [360, 800],
    [800, 360],
  ]) {
    // Nothing is awaited between the sizes but the change itself, so the next turn may come while
    // the page still deals with the last.
    await page.setViewportSize({ width, height });
  }
  await expect(card).toBeInViewport({ ratio: 0.9 });
});

test('a table that is loaded again shows no focus ring to players without a keyboard', async ({
  page,
  baseURL,
}) => {
  const { code, seats } = await sitDown(page, baseURL!, 'tarneeb', ['ليلى', 'سلمى', 'عمر', 'ريما']);
  await seats[0].act(code, 'start');
  await skipIntro(page);
  await page.reload();
  // Waits for the table to be drawn, as a page that is still empty has no focus ring either.
  await expect(page.getByRole('img', { name: /^ليلى/ })).toBeVisible();
  await expect(page.locator(':focus-visible')).toHaveCount(0);
});
