/*
 * Plays at the kit's card table in a browser, with mouse and keyboard, and checks its layout in
 * several window sizes. Each test opens the table anew with `openKit`, so none builds on another.
 * Where cards are played, the buttons named like "… of Spades" stand for the hand: 13 at first,
 * one fewer after each card. Drags start from a bounding box, as the mouse knows only coordinates.
 */
import { expect, test } from '@playwright/test';

import { openKit } from './kit';
import { expectNoFlaws } from './looks';

for (const [lang, width, height] of [
  ['ar', 360, 800],
  ['de', 340, 800],
  ['de', 1024, 768],
] as const) {
  test(`the table has no flaws in "${lang}", ${width} wide`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await openKit(page, 'table', lang);
    await expect(page.getByRole('timer')).toBeVisible();
    await expectNoFlaws(page.getByRole('main'));
  });
}

test('in a low, wide window the sign of the trump stays on the table', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 640 });
  await openKit(page, 'table', 'en');
  const sign = page.getByTestId('watermark').first();
  // Until the page has been measured, the table is higher.
  await expect(async () => {
    // `..` is the parent element. A box is null while its element is not visible; reading from it
    // then throws, and `toPass` tries again.
    const [own, table] = [await sign.boundingBox(), await sign.locator('..').boundingBox()];
    expect(own!.y).toBeGreaterThan(table!.y);
    expect(own!.y + own!.height).toBeLessThan(table!.y + table!.height);
  }).toPass();
});

test('a card is played by dragging it to the table, or with the keyboard', async ({ page }) => {
  await openKit(page, 'table', 'en');
  const main = page.getByRole('main');
  const hand = main.getByRole('button', { name: / of (Spades|Hearts|Diamonds|Clubs)$/ });
  await expect(hand).toHaveCount(13);

  const card = hand.last();
  // Read before the drag, because `hand.last()` is looked up anew at each use and would name
  // another card once this one has left.
  const name = (await card.getAttribute('aria-label'))!;
  const box = (await card.boundingBox())!;
  await page.mouse.move(box.x + 30, box.y + 40);
  await page.mouse.down();
  // From 40 pixels below the card's top edge to 60 above it, so 100 up, with moves in between
  // instead of one jump.
  await page.mouse.move(box.x + 10, box.y - 60, { steps: 8 });
  // Starts looking before the card is dropped: afterwards, a busy machine might find the trick
  // already taken.
  await Promise.all([expect(main.getByRole('img', { name })).toBeVisible(), page.mouse.up()]);
  await expect(hand).toHaveCount(12);

  // The others play, then it is this player's turn again.
  await expect(page.getByRole('timer')).toBeVisible();
  await main.getByRole('button', { name: / of /, disabled: false }).first().press('Enter');
  await expect(hand).toHaveCount(11);
});

test('a card can be dragged while text is selected, and dragging over the table selects none', async ({
  page,
}) => {
  await openKit(page, 'table', 'en');
  const hand = page.getByRole('button', { name: / of (Spades|Hearts|Diamonds|Clubs)$/ });
  await expect(hand).toHaveCount(13);
  const drag = async (from: { x: number; y: number }, across: number, down: number) => {
    await page.mouse.move(from.x, from.y);
    await page.mouse.down();
    await page.mouse.move(from.x + across, from.y + down, { steps: 8 });
    await page.mouse.up();
  };
  const selected = () => page.evaluate(() => String(getSelection()));

  // The first two drags start above the card: one goes from 40 pixels above its top edge to 100
  // below it, the other further up from 140 above.
  const { x, y } = (await hand.last().boundingBox())!;
  await drag({ x: x + 10, y: y - 40 }, -80, 140);
  await drag({ x: x + 10, y: y - 140 }, -180, -200);
  expect(await selected()).toBe('');

  // Some people's browsers let them select everything, on every page.
  await page.addStyleTag({ content: '* { user-select: text !important }' });
  await page.keyboard.press('Control+A');
  // Without a selection, the drag that follows would prove nothing.
  expect(await selected()).toContain('Samir');
  await drag({ x: x + 12, y: y + 16 }, -2, -76);
  await expect(hand).toHaveCount(12);
});

test('a card that is only nudged, or dragged aside, stays in the hand', async ({ page }) => {
  await openKit(page, 'table', 'en');
  const hand = page.getByRole('button', { name: / of (Spades|Hearts|Diamonds|Clubs)$/ });
  const box = (await hand.last().boundingBox())!;
  for (const [x, y] of [
    [0, -25],
    [-120, -20],
  ]) {
    await page.mouse.move(box.x + 30, box.y + 40);
    await page.mouse.down();
    await page.mouse.move(box.x + 30 + x, box.y + 40 + y, { steps: 8 });
    await page.waitForTimeout(200);
    await page.mouse.up();
    // `toHaveCount(13)` passes as soon as it sees 13 cards, so a card that is on its way out needs
    // this time to leave first.
    await page.waitForTimeout(400);
  }
  await expect(hand).toHaveCount(13);
});

test('no card flies when the user prefers reduced motion', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await openKit(page, 'table', 'en');
  await page.getByRole('button', { name: / of /, disabled: false }).first().press('Enter');
  // The ring of the clock still moves, as it shows the time that is left.
  const moving = () =>
    document.getAnimations().filter((animation) => {
      // An animation without a target counts as moving, since `closest` is then skipped and gives
      // undefined.
      const { target } = animation.effect as KeyframeEffect;
      return animation.playState === 'running' && !target?.closest('[data-testid="clock-ring"]');
    }).length;
  // Twenty looks, 200 ms apart, cover about four seconds; a single one could miss a short flight.
  for (let look = 0; look < 20; look += 1) {
    expect(await page.evaluate(moving)).toBe(0);
    await page.waitForTimeout(200);
  }
});
