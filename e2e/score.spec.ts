/*
 * Drives the score book in a browser, from the names of the players through typing and recording
 * points to the result of a game. Most tests open the book, pick a game and a mode by test id,
 * type the names and open a round with board-record. The layout tests for Arabic and German write
 * a stored game into localStorage instead and resume it just before its round is recorded. Keys,
 * clicks and raw touches take turns as input, since each can count a press twice or send it to the
 * wrong place in its own way.
 */
import { expect, type Page, test } from '@playwright/test';

import { playCopy } from '@/app/home/play-copy';
import { ID } from '@/scorebook/engine/test-sheets';

import { enteredRounds, lastRound, storedRound } from './entered-rounds';
import { invitation } from './invitation';
import { fingersOn } from './taps';

// Four names leave no room for the number pad: it has to be scrolled into view.
test.use({ viewport: { width: 360, height: 640 }, locale: 'en' });

/**
 * Clicks the ids strictly in order. Each click waits until its element is there and can be
 * pressed, so one call can lead through several screens.
 */
const tap = async (page: Page, ...ids: string[]) => {
  for (const id of ids) await page.getByTestId(id).click();
};

/** Returns the position of a key on the number pad, as users press there again without looking. */
async function placeOf(page: Page, key: string) {
  // The box is measured in the window, not in the page, so a place holds only until something
  // scrolls. Callers scroll the pad into view first and measure afterwards.
  const box = await page.getByTestId(`number-pad-${key}`).boundingBox();
  return { x: box!.x + box!.width / 2, y: box!.y + box!.height / 2 };
}

async function openScoreBook(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Score Book/ }).click();
}

/**
 * There has to be a field for each name before this is called. With game-other in solo mode,
 * callers press player-add once for each name beyond two; the games of four get their names
 * without it.
 */
async function typeNames(page: Page, names = ['Rana', 'Samer', 'Abdulrahman al-Khatib', 'Lina']) {
  // Only the first field is clicked. From there on, the focus has to move by itself, or all names
  // would end up in one field.
  await page.getByRole('textbox').first().click();
  // The return key goes on to the next name.
  for (const name of names) {
    await page.keyboard.type(name);
    await page.keyboard.press('Enter');
  }
}

test('a round with four players is typed without scrolling', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-other', 'mode-solo', 'player-add', 'player-add');
  await typeNames(page);
  await tap(page, 'setup-play', 'board-record');

  const key = (name: string) => page.getByTestId(name);
  for (let player = 0; player < 4; player += 1) {
    // This stands before the clicks because a click scrolls its target into view by itself and
    // would hide that scrolling was needed.
    await expect(key('number-pad-done')).toBeInViewport({ ratio: 1 });
    await key('number-pad-1').click();
    await key('number-pad-done').click();
  }
  await expect(key('entry-save')).toBeInViewport({ ratio: 1 });
});

test('a real keyboard types on the number pad, also Arabic digits', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-other', 'mode-solo', 'player-add');
  await typeNames(page, ['Rana', 'Samer', 'Lina']);
  await tap(page, 'setup-play', 'board-record');

  const points = (player: number) => page.getByTestId(`points-${player}`);
  const keys = async (...pressed: string[]) => {
    for (const key of pressed) await page.keyboard.press(key);
  };
  // The pad goes from 1 to 15, back to 1 and on to 12. The first Enter gives 12 to the first
  // player, and the second, coming right after it, must not use up the turn of the next one.
  await keys('1', '5', 'Backspace', '2', 'Enter', 'Enter');
  await expect(points(0)).toContainText('+12');
  // The sign is typed before any digit and has to last until the digits come. If the 7 pressed
  // with Ctrl were taken as well, the result would be −730 instead of −30.
  await keys('-');
  // Ctrl and a digit belong to the browser, which opens another tab.
  await keys('Control+7');
  // The keyboard of the tests has no Arabic keys.
  for (const key of '٣٠') await page.locator('body').dispatchEvent('keydown', { key });
  // Pressed twice, Enter does not give the next player the zero of the empty pad.
  await keys('Enter', 'Enter');
  await expect(points(1)).toContainText('−30');
  // Enter comes again after a pause, so it is no longer a quick repeat. The pad is still empty,
  // and the third player must get no points from it.
  await page.waitForTimeout(600);
  await keys('Enter');
  await expect(points(2)).toContainText('Tap to type');

  // Tab ends a number like Enter, and after the last one, both lead to the record button.
  await keys('8', 'Tab');
  await expect(points(2)).toContainText('+8');
  await expect(page.getByTestId('entry-save')).toBeFocused();
  // Enter on the points of a player opens them again, and the new 5 takes the place of −30. As
  // everyone has points by now, the next Enter leads to the record button instead of another
  // player.
  await points(1).focus();
  await keys('Enter', '5', 'Enter');
  await expect(points(1)).toContainText('+5');
  await expect(page.getByTestId('entry-save')).toBeFocused();
});

for (const [device, hasTouch] of [
  ['a laptop', false],
  ['a tablet with a keyboard', true],
] as const) {
  test.describe(`on ${device}`, () => {
    test.use({ hasTouch });

    test('after taps on the number pad, Enter ends the number instead of pressing the last key again', async ({
      page,
    }) => {
      await openScoreBook(page);
      await tap(page, 'game-other', 'mode-solo', 'player-add');
      await typeNames(page, ['Rana', 'Samer', 'Lina']);
      await tap(page, 'setup-play', 'board-record');
      const points = (player: number) => page.getByTestId(`points-${player}`);

      await tap(page, 'number-pad-1', 'number-pad-2');
      // If Enter pressed the key that was clicked last, the pad would show 122 instead of handing
      // 12 to the first player.
      await page.keyboard.press('Enter');
      await expect(points(0)).toContainText('+12');
      await page.waitForTimeout(600);
      await page.keyboard.press('Enter');
      await expect(points(1)).toContainText('Tap to type');
      await tap(page, 'number-pad-7', 'number-pad-done');
      await page.waitForTimeout(600);
      // The last click was on "Done". Enter must not press it again and thereby give the third
      // player a zero.
      await page.keyboard.press('Enter');
      await expect(points(1)).toContainText('+7');
      await expect(points(2)).toContainText('Tap to type');

      // Without a mouse, each key of the pad can still be reached and pressed.
      for (const [key, press] of [
        ['4', 'Space'],
        ['5', 'Enter'],
        ['done', 'Space'],
      ]) {
        const button = page.getByTestId(`number-pad-${key}`);
        // The locator matches only when the key itself has the focus. isVisible does not wait but
        // answers at once, so Tab is pressed until the focus arrives.
        while (!(await button.and(page.locator(':focus')).isVisible()))
          await page.keyboard.press('Tab');
        // On a key reached with Tab, Enter presses that key instead of ending the number: 4 by
        // Space and 5 by Enter make 45, and only "done" hands it over.
        await page.keyboard.press(press);
      }
      await expect(points(2)).toContainText('+45');
    });
  });
}

test('one Enter too many does not leave the round that is being typed', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-other', 'mode-solo');
  await typeNames(page, ['Rana', 'Samer']);
  await tap(page, 'setup-play', 'board-record');
  // Who opened the round with a key has the focus here.
  await page.getByTestId('entry-back').focus();
  // The digits have to reach the pad although the focus is on the back button.
  await page.keyboard.type('12');
  // The first Enter hands over 12. The other two find an empty pad and must neither press the
  // focused back button, which would leave the round, nor enter a zero for Samer.
  for (let press = 0; press < 3; press += 1) {
    await page.keyboard.press('Enter');
    await page.waitForTimeout(600);
  }
  await expect(page.getByTestId('points-0')).toContainText('+12');
  await expect(page.getByTestId('points-1')).toContainText('Tap to type');
});

test('the points of a trix contract are typed and recorded with Enter alone', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-trix', 'mode-solo');
  await typeNames(page);
  await tap(page, 'setup-next', 'seat-0');
  // So far there were only clicks and typed names. After a press of Tab, the keyboard is the
  // latest input when the focus is set from code, which browsers consider when they decide whether
  // to show it.
  await page.keyboard.press('Tab');
  await page.getByTestId('setup-play').focus();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('board-record')).toBeFocused();
  await tap(page, 'board-record', 'contract-king', 'entry-typed');
  // The zeros are typed out, because Enter on an empty pad gives a player no points.
  for (const points of ['-75', '0', '0', '0']) {
    await page.keyboard.type(points);
    await page.keyboard.press('Enter');
  }
  await expect(page.getByTestId('entry-save')).toBeFocused();
  // Keeps the Enter that records the round apart from the one that ended the last number and moved
  // the focus here.
  await page.waitForTimeout(600);
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('board-undo')).toBeVisible();
  await expect(page.getByTestId('board-record')).toBeFocused();
});

test('the keys of the score book stay under the finger', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-other', 'mode-solo', 'player-add', 'player-add');
  await typeNames(page);
  await tap(page, 'setup-play', 'board-record');

  await page.getByTestId('number-pad-done').scrollIntoViewIfNeeded();
  const one = await placeOf(page, '1');
  const two = await placeOf(page, '2');
  const back = await placeOf(page, 'delete');
  // The places are measured once and used for all six clicks: 1, delete, 1, delete, 1, 2 leaves
  // 12. If the pad moved while the number grows or empties, a click would hit another key or none.
  for (const key of [one, back, one, back, one, two]) {
    await page.mouse.click(key.x, key.y);
    await page.waitForTimeout(100);
  }
  // The pad wraps its number in the invisible characters U+2066 and U+2069, which keep it left to
  // right inside Arabic text. toHaveText compares the whole text, so they belong to the expected
  // value.
  await expect(page.getByTestId('number-pad-display')).toHaveText('\u206612\u2069');
  await tap(page, 'number-pad-done', 'entry-save');
  await expect(page.getByTestId('score-sheet')).toContainText('12');
});

test.describe('with two thumbs', () => {
  test.use({ hasTouch: true });

  test('each digit counts, also if one thumb comes down before the other is up', async ({
    page,
  }) => {
    await openScoreBook(page);
    await tap(page, 'game-other', 'mode-solo');
    await typeNames(page, ['Rana', 'Samer']);
    await tap(page, 'setup-play', 'board-record');
    await page.getByTestId('number-pad-done').scrollIntoViewIfNeeded();
    const four = { id: 0, ...(await placeOf(page, '4')) };
    const nine = { id: 1, ...(await placeOf(page, '9')) };
    const touch = await fingersOn(page);
    // Waits until the tap that opened the pad is over.
    await page.waitForTimeout(1000);
    // Each call names all fingers that are down at that moment, told apart by their ids. The 4
    // goes down, the 9 joins it while the 4 is still held, and the empty list lifts both.
    for (const fingers of [[four], [four, nine], []]) await touch(...fingers);
    const display = page.getByTestId('number-pad-display');
    await expect(display).toHaveText('\u206649\u2069');
    // Two fingers on one key press it only once.
    for (const fingers of [[four], [four, { ...four, id: 1, x: four.x + 20 }], []]) {
      await touch(...fingers);
    }
    // The two fingers add a single 4 to 49; counted twice, they would make 4944.
    await expect(display).toHaveText('\u2066494\u2069');
    // "Done" counts also while the other thumb rests on a digit.
    const done = { id: 1, ...(await placeOf(page, 'done')) };
    await touch(four);
    await page.waitForTimeout(400);
    for (const fingers of [[four, done], [four], []]) await touch(...fingers);
    await expect(page.getByTestId('points-0')).toContainText('494');
    // The pad is empty for the next player. The finger that stayed on the 4 and was lifted last
    // must not type into it.
    await expect(display).toHaveText('\u20660\u2069');
  });
});

test('a button that is disabled by its own press keeps the focus', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-trix', 'mode-solo');
  await typeNames(page);
  await tap(page, 'setup-next', 'seat-0', 'setup-play', 'board-record', 'contract-diamonds');

  const plus = page.getByRole('button', { name: 'Lina +' });
  await plus.focus();
  // One player takes all 13 diamonds.
  for (let taken = 0; taken < 13; taken += 1) await page.keyboard.press('Enter');
  // Players are numbered from 0, so count-3 belongs to Lina, the fourth name.
  await expect(page.getByTestId('count-3')).toHaveText('13');
  await expect(plus).toBeDisabled();
  await expect(plus).toBeFocused();
  // Shows that the user's place is kept: going back one step from the disabled button leads to its
  // neighbour.
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByRole('button', { name: 'Lina −' })).toBeFocused();
});

test('names that were made smaller grow again in a wider window', async ({ page }) => {
  await openScoreBook(page);
  await tap(page, 'game-fortyone', 'mode-teams');
  await typeNames(page, ['Rana', 'Samer', 'Abdulrahman', 'Lina']);
  await tap(page, 'setup-next', 'teams-draw', 'setup-next', 'seat-0', 'setup-play');
  const name = page.getByTestId('score-sheet').getByText('Abdulrahman', { exact: true });
  // Makes sure that the name really is shrunk in the narrow window. Without this, a name that had
  // its full 12px all along would pass the check below.
  await expect(name).not.toHaveCSS('font-size', '12px');
  await page.setViewportSize({ width: 1000, height: 640 });
  await expect(name).toHaveCSS('font-size', '12px');
});

test('in a laptop’s window, the teams and the button that goes on are in sight', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1366, height: 640 });
  await openScoreBook(page);
  await tap(page, 'game-trix', 'mode-teams');
  await typeNames(page);
  await tap(page, 'setup-next', 'teams-draw');
  for (const id of ['team-0', 'team-1', 'setup-next']) {
    await expect(page.getByTestId(id)).toBeInViewport({ ratio: 1 });
  }
});

/** Opens a game whose current round only has to be recorded. */
async function openRound(page: Page, ...[round, lang]: Parameters<typeof storedRound>) {
  // localStorage belongs to the origin of the open page, so the page has to be loaded before the
  // game can be written. It is not loaded again afterwards; the book is opened from it directly.
  await page.goto('/');
  await page.evaluate(
    (entries) => entries.forEach(([key, text]) => localStorage.setItem(key, text)),
    storedRound(round, lang),
  );
  await page.getByRole('button', { name: playCopy[lang].openBook }).click();
  await tap(page, `open-resume-${ID}`, 'board-record');
}

for (const lang of ['ar', 'de'] as const) {
  test.describe(`in ${lang}`, () => {
    test.use({ locale: lang });

    test('once a round is entered, its points and the button that records it are in sight', async ({
      page,
    }) => {
      for (const [name, round] of Object.entries(enteredRounds)) {
        await openRound(page, round, lang);
        for (const [width, height] of [
          [1366, 640],
          [390, 664],
        ]) {
          await test.step(`${name} at ${width} × ${height}`, async () => {
            // The size changes while the round stays open, so the layout has to adapt without a
            // reload.
            await page.setViewportSize({ width, height });
            // Matches the points of teams as well as those of single seats, so the same check
            // serves both kinds of round.
            const points = page.getByTestId(/^preview-(team|seat)-\d$/);
            for (const part of [...(await points.all()), page.getByTestId('entry-save')]) {
              await expect(part).toBeInViewport({ ratio: 1 });
            }
          });
        }
      }
    });

    test('after the last round, who has won and the button that keeps the result are in sight', async ({
      page,
    }) => {
      // Each case brings its own phone size: eight players in teams are checked at 360 × 800, the
      // others at 390 × 664.
      for (const [mode, players, phone] of [
        ['solo', 2, [390, 664]],
        ['solo', 8, [390, 664]],
        ['teams', 4, [390, 664]],
        ['teams', 8, [360, 800]],
      ] as const) {
        await openRound(page, lastRound(mode, players), lang);
        // Recording the last round leads to the result, which then stays open for both window
        // sizes.
        await tap(page, 'entry-save');
        for (const [width, height] of [[1366, 640], phone]) {
          await test.step(`${mode}, ${players} players at ${width} × ${height}`, async () => {
            await page.setViewportSize({ width, height });
            for (const part of ['finish-heading', 'finish-keep']) {
              await expect(page.getByTestId(part)).toBeInViewport({ ratio: 1 });
            }
          });
        }
      }
    });
  });
}

test('a game from the home page is played by guests of the running evening, and reaches its board', async ({
  page,
  request,
}) => {
  // The evening began a minute ago, so it is already running when the game is played.
  const startsAt = new Date(Date.now() - 60_000).toISOString();
  const code = await invitation(request, { startsAt });
  await page.goto(`/s/${code}`);
  await page.getByLabel('Your name').fill('Lina');
  await page.getByRole('button', { name: 'Save my reply' }).click();
  // The reply has to be saved before the test leaves the page, since going elsewhere could cut off
  // the request.
  await expect(page.getByText('Your RSVP is saved')).toBeVisible();

  await page.goto('/');
  await page.getByRole('button', { name: playCopy.en.openBook }).click();
  await tap(page, 'game-other', 'mode-solo');
  // The host has the same name.
  await expect(page.getByRole('textbox').first()).toHaveValue('Lina 2');
  // guest-0 fills the second place with the other Lina, the host. Only the first player gets
  // points, and the round can still be recorded.
  await tap(page, 'guest-0', 'setup-play', 'board-record', 'number-pad-7', 'number-pad-done');
  await tap(page, 'entry-save', 'board-menu', 'menu-end-open', 'end-yes');
  // The wait begins before the tap and is awaited after it; started later, it could miss the
  // request.
  const result = page.waitForRequest(`**/api/nuvra/${code}/night/scorebook?*`);
  await tap(page, 'finish-keep');
  const players = (await result).postDataJSON().players;
  // The order counts too: the guest who set up the game comes first, then the player added from
  // the list.
  expect(players.map(({ name }: { name: string }) => name)).toEqual(['Lina 2', 'Lina']);
});
