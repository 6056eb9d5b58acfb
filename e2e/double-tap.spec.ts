/*
 * Plays the games of one phone with a stopped clock and taps each scripted button twice, to prove
 * that the second tap neither presses what has taken the button's place nor undoes the first.
 * `games` holds the scripts, `findGame` reaches the game's tile, and `tapTwice` walks through a
 * script and compares the page's content around both taps. The clock moves on by `runFor`, so the
 * gaps do not depend on the speed of the machine. One set of tests uses quick gaps, the other a
 * slow one of 600 ms.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';

import { contentOf, fill, stopClock, tapperAt, toTrixSheet } from './taps';

test.use({ locale: 'en', hasTouch: true });

const anything = /./;
const rollOrMove = /^Roll the die$|Pawn \d/;
/** Only the tiles that can be played have a description. */
const tileThatFits = (page: Page) => page.locator('[data-testid^=domino-tile][aria-description]');

/**
 * A name is looked up among the enabled buttons; a function finds its control itself, where a name
 * would not do.
 */
type Tap = string | RegExp | ((page: Page) => Locator);

/** Games that are played on one phone, each with the buttons that the test taps, in this order. */
const games: Record<string, (Tap | Tap[])[]> = {
  'Who among us?': [
    "Let's play",
    'Start voting',
    // The first text field takes a question, so `fill` gives the name Lina to no player.
    ['I’m ready to vote', 'Omar', 'I’m ready to vote', 'Nour', 'I’m ready to vote', 'Omar'],
    'Reveal the votes',
    'Next question',
  ],
  'Finish the proverb': [
    "Let's play",
    ['I have the phone', anything, 'I have the phone', anything],
    'Reveal answers',
    'Next round',
  ],
  'Guess the number': [
    "Let's play",
    'Save and pass',
    ['I have the phone', 'Lock my answer', 'I have the phone', 'Lock my answer'],
    'Reveal answers',
    'Next round',
    'Back to games',
  ],
  'Who said that?': [
    "Let's play",
    ['I have the phone', 'Lock my answer', 'I have the phone', 'Lock my answer'],
    'Back to games',
  ],
  'Forbidden word': ["Let's play", 'I have the phone', 'Forbidden word spoken!', /^Said it/],
  'Guess the film': ["Let's play", 'Save title', 'I have the phone', 'Skip', 'Next round'],
  'No yes or no': [
    "Let's play",
    ['I have the phone', 'Forbidden word spoken!', /^Said it/, 'Next round'],
    ['I have the phone', 'Forbidden word spoken!', /^Said it/, 'See results'],
  ],
  'Word chain': ["Let's play", 'I have the phone', /^Done/, /^Correct/, 'I have the phone'],
  Memory: ["Let's play", 'Back to games'],
  Ludo: ["Let's play", rollOrMove, rollOrMove, rollOrMove],
  Tawla: ["Let's play", 'Roll to start'],
  'Lumora Cards': ['Start game', /reveal my hand/, 'Draw one card', /reveal my hand/],
  Dominoes: [/keeps their own points/, "Let's play", 'I have the phone', tileThatFits, /^Left end/],
  'Quick question': ["Let's play", anything, 'Next round', anything, 'Next round'],
  'Score Book': [
    toTrixSheet,
    [/^Record round/, /^King/, 'Lina', 'No', 'Record'],
    'Undo',
    'Put it back',
  ],
  'Tic-tac-toe': [
    "Let's play",
    ['Square 5', 'Square 1', 'Square 2', 'Square 4', 'Square 8', 'New round'],
    'End session',
  ],
};

/** Opens the list of games, stops the clock, and returns the name of the game's button. */
async function findGame(page: Page, game: string): Promise<RegExp> {
  // Installed before the page loads, so that the app's timers run on this clock from the start.
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  if (game === 'Quick question') await page.getByRole('tab', { name: /^Just you/ }).click();
  await stopClock(page);
  // A bare question mark would be an operator in the pattern, so it goes into brackets. Without an
  // anchor at the end, the button's name may go on after the title.
  return new RegExp(`^${game.replace('?', '[?]')}`);
}

/** Taps each of these buttons twice, after one of the `gaps`, and expects one tap to count. */
async function tapTwice(page: Page, taps: Tap[], gaps: number[]): Promise<void> {
  const look = () => contentOf(page);
  for (const [step, name] of taps.entries()) {
    await fill(page);
    const before = await look();
    const buttons =
      typeof name === 'function'
        ? name(page)
        : page.getByRole('button', { name, exact: true, disabled: false });
    // Made before the first tap, because the button may be gone by the time of the second.
    const tap = await tapperAt(page, buttons.first());
    await tap();
    await expect.poll(look, { message: `${name}` }).not.toBe(before);
    // The gaps take turns: with 130, 200 and 280, the fourth tap is back at 130.
    await page.clock.runFor(gaps[step % gaps.length]);
    // What the first tap set off during the gap is part of `after`, so a later difference comes
    // from the second tap.
    const after = await look();
    await tap(60);
    expect(await look(), `${name}`).toBe(after);
    // Leaves enough time for the next step's first tap to count as a new one.
    await page.clock.runFor(1000);
  }
}

for (const [game, taps] of Object.entries(games)) {
  test(`a double tap counts only once: ${game}`, async ({ page }) => {
    const tile = await findGame(page, game);
    await tapTwice(page, [tile, ...taps.flat()], [130, 200, 280]);
  });
}

for (const game of [
  'Who among us?',
  'Finish the proverb',
  'Guess the number',
  'Who said that?',
  'Forbidden word',
  'Guess the film',
  'No yes or no',
  'Word chain',
  'Tic-tac-toe',
]) {
  test(`a slow second tap answers for nobody, and skips nothing: ${game}`, async ({ page }) => {
    const tile = await findGame(page, game);
    const tapTile = await tapperAt(page, page.getByRole('button', { name: tile }));
    await tapTile();
    await page.getByRole('textbox').first().waitFor();
    await page.clock.runFor(600);
    const setup = await contentOf(page);
    // The setup has replaced the tile by now, and this late tap must change nothing in it.
    await tapTile(60);
    expect(await contentOf(page)).toBe(setup);
    await page.clock.runFor(1000);
    await tapTwice(page, games[game].flat(), [600]);
  });
}
