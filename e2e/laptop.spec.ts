/*
 * Plays through planning, setups, whole games and online tables, and checks that the button for
 * the next step is in sight without scrolling. The windows are those of two laptops and a phone,
 * and most checks go through `expectInSight` or `placesOf`, which want the whole button inside the
 * window. `openGame` leads from the home page to a setup, and `fill` supplies whatever a game asks
 * for, so one loop can play many different games to their end. Some tests store a game in the
 * browser before opening it, which spares them the playing.
 */
import { expect, type Locator, type Page } from '@playwright/test';

import { createMemory } from '@/games/memory/rules';

import { newBrowser } from './device';
import { finishedLudo, finishedTawla, playedDomino, playedWrite } from './finished-games';
import { invitation } from './invitation';
import { join, sitDown } from './online-table';
import { test } from './phones';

const laptop = { width: 1280, height: 720 };
const lowLaptop = { width: 1366, height: 640 };
const phone = { width: 390, height: 664 };
test.use({ locale: 'en', viewport: laptop });

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const expectInSight = (page: Page, name: string | RegExp) =>
  expect(button(page, name)).toBeInViewport({ ratio: 1 });

/** Returns where the button stands in each of these windows, in which it has to be in sight. */
async function placesOf(next: Locator, windows: (typeof phone)[]) {
  const places = [];
  for (const size of windows) {
    // The window keeps the last of these sizes after the call, so the order of `windows` matters
    // to whatever follows.
    await next.page().setViewportSize(size);
    await expect(next).toBeInViewport({ ratio: 1 });
    places.push((await next.boundingBox())!);
  }
  // The places are in the order of `windows`, so the results of two calls with the same windows
  // can be compared by their index.
  return places;
}

test('a host reaches each next step of planning without scrolling', async ({ openPhone }) => {
  const page = await openPhone({ storageState: newBrowser, viewport: laptop, locale: 'en' });
  await page.goto('/');
  await button(page, 'Create an account').click();
  await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
  await page.getByLabel('Password', { exact: true }).fill('tea at seven');
  await button(page, 'Create the account and continue').click();
  await button(page, 'Create a gathering').click();
  await expectInSight(page, 'Next');
  await page.getByLabel('Give it a name').fill('Thursday cards');
  await button(page, 'Next').click();
  await page.getByLabel('City', { exact: true }).fill('Amsterdam');
  await button(page, 'Next').click();
  await expectInSight(page, 'Send the invitation');
});

test('the home page shows the next gathering without scrolling', async ({ page, request }) => {
  await page.setViewportSize(lowLaptop);
  await page.goto(`/s/${await invitation(request)}`);
  const name = page.getByText('Cards at ours', { exact: true });
  // The gathering belongs to a new host, so this browser learns of it only from this visit. The
  // invitation has to be shown before the page leaves it.
  await expect(name).toBeVisible();
  await page.goto('/');
  await expect(name).toBeInViewport({ ratio: 1 });
});

const together = 'One phone on the table';

async function openGame(page: Page, game: string | RegExp, group = together) {
  // Loading the home page first makes this work from any screen, so a loop can open one game after
  // another. What is only in the page's memory is lost, but what is stored in the browser stays.
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByText(group, { exact: true }).click();
  await button(page, game).click();
  // The game is loaded first. Until then, there are no fields to fill.
  await expect(button(page, game)).toBeHidden();
}

test.describe('on a low laptop', () => {
  test.use({ viewport: lowLaptop });

  test('all names and the button that starts the game are in sight together', async ({ page }) => {
    for (const [game, players] of [
      ['Guess the film', 2],
      ['Forbidden word', 2],
      ['No yes or no', 8],
      ['Who said that?', 8],
      ['Who among us?', 5],
      ['This or that', 5],
      ['Guess the number', 8],
      ['Word chain', 8],
      ['Ludo', 4],
      ['Tawla', 2],
    ] as const) {
      await test.step(game, async () => {
        await openGame(page, game);
        const names = page.getByLabel(/^(Player|Team) \d$/);
        // `count` does not wait. Without this line, the loop could find no fields yet and add
        // players too early.
        await names.first().waitFor();
        while ((await names.count()) < players) await button(page, 'Add player').click();
        await names.last().fill('Omar');
        // Typing may have scrolled the page, so this measures from its top.
        const bottom = await button(page, /^Let.s play$/).evaluate(
          (start) => start.getBoundingClientRect().bottom + start.closest('main')!.scrollTop,
        );
        // This is the height of `lowLaptop`. A button that ends at 500 after the page has scrolled
        // by 100 counts as 600 and passes, while one at 560 would count as 660 and fail.
        expect(bottom).toBeLessThanOrEqual(640);
      });
    }
  });

  test('a match of tawla against the computer starts without scrolling', async ({ page }) => {
    await openGame(page, 'Tawla', 'Just you and the computer');
    await expectInSight(page, /^Let.s play$/);
  });

  test('a sheet of trix starts without scrolling once its players have their seats', async ({
    page,
  }) => {
    await openGame(page, /^Score Book/);
    for (const id of ['game-trix', 'mode-solo']) await page.getByTestId(id).click();
    for (const [seat, name] of ['Lina', 'Omar', 'Salma', 'Rami'].entries()) {
      await page.getByRole('textbox').nth(seat).fill(name);
    }
    // The button is judged only after a seat has been chosen, since that choice is the last step
    // before the start.
    for (const id of ['setup-next', 'seat-0']) await page.getByTestId(id).click();
    await expect(page.getByTestId('setup-play')).toBeInViewport({ ratio: 1 });
  });

  test('the button that keeps the result of a score sheet is in sight', async ({ page }) => {
    const tap = async (...ids: string[]) => {
      for (const id of ids) await page.getByTestId(id).click();
    };
    await openGame(page, /^Score Book/);
    // The two taps on `player-add` make room for the four names below.
    await tap('game-other', 'mode-solo', 'player-add', 'player-add');
    const names = ['Lina', 'Omar', 'Salma', 'Rami'];
    for (const [seat, name] of names.entries()) {
      await page.getByRole('textbox').nth(seat).fill(name);
    }
    await tap('setup-play', 'board-record');
    // This makes eight taps, two for each of the four names: a 1, and then the key that finishes
    // the number.
    await tap(...names.flatMap(() => ['number-pad-1', 'number-pad-done']));
    await tap('entry-save');
    await tap('board-menu', 'menu-end-open', 'end-yes');
    await expect(page.getByTestId('finish-keep')).toBeInViewport({ ratio: 1 });
  });

  test('the button that saves a finished game or goes on with it is in sight', async ({ page }) => {
    const save = 'Finish and save result';
    // Each entry holds the name and text of a stored game and the button that it must lead to.
    // Dominoes comes twice: with 51 the result can be saved, and with 201 there is another hand to
    // play.
    for (const [game, [name, text], next] of [
      ['Ludo', finishedLudo(), save],
      ['Tawla', finishedTawla(), save],
      ['Dominoes', playedDomino(51), save],
      ['Dominoes', playedDomino(201), 'Next hand'],
    ] as const) {
      await test.step(`${game}: ${next}`, async () => {
        // `localStorage` belongs to the site that is open, so the page has to be there before
        // anything is stored. `openGame` then loads it again, and the game starts with the stored
        // entry.
        await page.goto('/');
        await page.evaluate(([key, value]) => localStorage.setItem(key, value), [name, text]);
        await openGame(page, game);
        // Dominoes asks whether to resume, while the other two games show their button right after
        // opening.
        if (game === 'Dominoes') await page.getByTestId('domino-resume').click();
        await placesOf(button(page, next), [phone, lowLaptop]);
      });
    }
  });
});

const family = [
  'Lina',
  'Maximilian Hohenfels',
  'Salma',
  'Rami',
  'Heba',
  'Ziad',
  'Nour',
  'Karim',
  // Some setups have a further text field.
  'Omar',
  'Huda',
];

/** Fills in all empty text fields, so that the game can go on. */
async function fill(page: Page) {
  // The index counts all fields, even those that are skipped, so each name is used at most once.
  // If the first field is already filled, the second still gets “Maximilian Hohenfels”. A text
  // field after the tenth would have no name, so `family` must be at least as long as the longest
  // setup.
  for (const [at, field] of (await page.getByRole('textbox').all()).entries()) {
    if ((await field.inputValue()) !== '') continue;
    await field.fill((await field.getAttribute('inputmode')) === 'numeric' ? '12' : family[at]);
  }
}

/**
 * Both this and `afterGame` match whole labels, because the loop below decides by them whether a
 * round or the entire game has ended.
 */
const toNextRound = /^(Next (round|question)|See (the )?results)$/;
const afterGame = /^(Play again|Play another round|Finish and save result)$/;
/**
 * `source` takes over both patterns with their anchors. The last part has no end anchor, so it
 * also matches labels that go on, such as with a player's name. The dots stand for an apostrophe
 * of either kind.
 */
const onwards = new RegExp(
  `${toNextRound.source}|${afterGame.source}|^(Let.s play|Resume|Start voting|I.m ready to vote|I have the phone|Reveal .*|Save (and pass|title)|Lock my answer|Done .*|Said it .*)`,
);

for (const [game, players] of [
  ['Who among us?', 8],
  ['This or that', 8],
  ['Finish the proverb', 8],
  ['Guess the number', 8],
  ['Who said that?', 8],
  ['No yes or no', 8],
  ['Word chain', 8],
  ['Guess the film', 2],
  ['Forbidden word', 2],
  ['Proverb challenge', 2],
  ['Quick question', 1],
] as const) {
  test(`each result and the button that goes on are in sight together: ${game}`, async ({
    page,
  }) => {
    // Without animations, a button is measured where it stays, and not on its way there.
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await page.goto('/');
    if (game === 'Who said that?') {
      // This game starts from a stored state with the first eight names of `family`. It has to be
      // stored before `openGame` loads the page again.
      const [name, text] = playedWrite(family.slice(0, players));
      await page.evaluate(([key, value]) => localStorage.setItem(key, value), [name, text]);
    }
    await openGame(page, game, players === 1 ? 'Just you and the computer' : together);
    // Where no field is labelled like this, the count stays at 0 and only the missing button ends
    // the loop. Otherwise, it stops as soon as there are enough players.
    while ((await page.getByLabel(/^Player \d$/).count()) < players) {
      if (!(await button(page, 'Add player').isVisible())) break;
      await button(page, 'Add player').click();
    }
    // On a phone, one scrolls through the answers while reading them aloud.
    const windows = game === 'Who said that?' ? [lowLaptop] : [lowLaptop, phone];
    let before: Awaited<ReturnType<typeof placesOf>> = [];
    // Each turn fills the empty fields, finds the button to press and presses it. Only a button
    // that matches `afterGame` ends the loop, so a game with a new label for its last button needs
    // that label in the pattern.
    for (;;) {
      await fill(page);
      const next = button(page, onwards).last();
      // What else the players press is an answer. The last button leaves the game.
      const pressed = (await next.isVisible()) ? next : page.getByRole('button').nth(-2);
      const name = await pressed.innerText();
      if (afterGame.test(name)) {
        // A second tap must not start another game before anybody has seen the result.
        for (const [at, { x, y, width, height }] of (await placesOf(next, windows)).entries()) {
          // This is where the button for the next round or the results stood in the same window. A
          // game that never showed such a button has nothing to compare.
          const last = before.at(at);
          if (!last) continue;
          const isApart = last.x >= x + width || last.x + last.width <= x;
          // Two buttons are apart if one ends before the other begins, either sideways or
          // vertically. If the earlier one reached from 500 to 550, one that begins at 550 passes,
          // but one at 540 in the same column fails.
          expect(isApart || last.y >= y + height || last.y + last.height <= y).toBe(true);
        }
        break;
      }
      // Each round overwrites the places, so at the end they are those of the last such button,
      // the one a second tap would hit.
      if (toNextRound.test(name)) before = await placesOf(next, windows);
      // As from a screen reader, without the waiting of a real click: eight players press often.
      await pressed.dispatchEvent('click');
    }
    // This game was resumed, so its setup does not know the players.
    if (game === 'Who said that?') return;
    // Everything is still filled in, so the next game can start at once.
    await page.setViewportSize(phone);
    await button(page, afterGame).dispatchEvent('click');
    await expect(button(page, /^Let.s play$/)).toBeInViewport({ ratio: 1 });
  });
}

test('on a phone, a long name of the winner fits beside the face', async ({ page }) => {
  // Otherwise, the name grows to its full size in a moment.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.setViewportSize({ width: 340, height: 700 });
  await openGame(page, 'Guess the number');
  const press = (name: string | RegExp) => button(page, name).dispatchEvent('click');
  // This name goes in before `fill`, which leaves filled fields alone and gives the other players
  // theirs.
  await page.getByRole('textbox').first().fill('Muhammad Hammoudah');
  await fill(page);
  await press(/^Let.s play$/);
  for (let round = 0; round < 3; round += 1) {
    await fill(page);
    await press('Save and pass');
    // `fill` types 12 into an empty numeric field, so the first guess equals such a number, and
    // the second is 78 away from it.
    for (const guess of ['12', '90']) {
      await press('I have the phone');
      await page.getByRole('textbox').fill(guess);
      await press('Lock my answer');
    }
    await press('Reveal answers');
    await press(toNextRound);
  }
  const winner = page.getByText('Muhammad Hammoudah', { exact: true }).first();
  await expect(winner).toBeInViewport({ ratio: 1 });
});

test('the end of a round of tic-tac-toe and the button for the next one are in sight', async ({
  page,
}) => {
  await openGame(page, 'Tic-tac-toe');
  await fill(page);
  await button(page, /^Let.s play$/).click();
  // The players take turns, so the first gets 1, 2 and 3, and the second 4 and 5. The fifth tap
  // completes a row and ends the round.
  for (const cell of [1, 4, 2, 5, 3]) {
    await page.getByRole('button', { name: `Square ${cell}`, exact: true }).click();
  }
  await placesOf(button(page, 'New round'), [lowLaptop, phone]);
});

test('a game of memory for two and its result are in sight without scrolling', async ({ page }) => {
  // The page shuffles with this constant instead of chance. It has to be in place before the
  // page's scripts run.
  await page.addInitScript(() => (Math.random = () => 0.4));
  await page.setViewportSize(lowLaptop);
  await openGame(page, 'Memory');
  await fill(page);
  await button(page, '10 · pairs').click();
  await button(page, /^Let.s play$/).click();
  await expectInSight(page, /^20$/);
  // The same rules with the same constant and the options chosen above give the same order of
  // cards as on the page, so the test knows where each pair lies. If the options differed from the
  // setup, the taps would miss the pairs.
  const { cards } = createMemory(() => 0.4, { duel: true, deck: 'faces', pairs: 10 });
  // The set names each picture once, and the inner loop taps the two cards that show it, so ten
  // pairs take twenty taps.
  for (const picture of new Set(cards)) {
    for (const [position, other] of cards.entries()) {
      // Positions count from 0 and the buttons from 1. The anchors keep card 1 from also matching
      // 10 to 19.
      if (other === picture) await button(page, new RegExp(`^${position + 1}$`)).click();
    }
  }
  await placesOf(button(page, 'Play again'), [lowLaptop, phone]);
});

test('the host of eight players starts the game and goes on to the next question without scrolling', async ({
  page,
  baseURL,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByText('Everyone on their own phone', { exact: true }).click();
  await button(page, /^Quick question/).click();
  await page.getByLabel('Your name').fill('Lina');
  await button(page, 'Open a table').click();
  const code = await page.getByTestId('room-code').innerText();
  const names = ['Omar', 'Salma', 'Rami', 'Heba', 'Ziad', 'Nour', 'Karim'];
  const seats = await join(baseURL!, code, names);
  // Once the last of the seven guests is shown, the list has its full height, and only then does
  // the check of the button below mean anything.
  await expect(page.getByText(names.at(-1)!, { exact: true }).first()).toBeVisible();
  await expectInSight(page, 'Start round');
  await button(page, 'Start round').click();

  // The host answers on the page, and the other seven send their votes straight to the service.
  await page.getByRole('region').getByRole('button').first().click();
  for (const seat of seats) {
    await seat.look(code);
    // A refused vote fails here, instead of showing up later as a missing button.
    expect((await seat.act(code, 'vote', { choice: 0 })).status).toBe(200);
  }
  await expectInSight(page, 'Next question');
});

test.describe('in Arabic', () => {
  test.use({ locale: 'ar' });

  test('at a table of memory, all cards and both scores are in sight', async ({
    page,
    baseURL,
  }) => {
    const { code, seats } = await sitDown(page, baseURL!, 'memory', ['Lina', 'Omar']);
    await seats[0].act(code, 'start');
    const cards = page.getByRole('button', { name: /^البطاقة/ });
    // This waits for the whole deck. `all` below does not wait, and would accept a table with only
    // some of its cards.
    await expect(cards).toHaveCount(20);
    for (const part of [
      ...(await cards.all()),
      page.getByText(/Lina.* · 0/),
      page.getByText(/Omar.* · 0/),
    ]) {
      await expect(part).toBeInViewport({ ratio: 1 });
    }
  });
});
