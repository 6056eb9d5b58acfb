import { expect, type Locator, type Page, test } from '@playwright/test';

import { join } from './online-table';

test.use({ locale: 'en', hasTouch: true });

const anything = /./;
const rollOrMove = /^Roll the die$|Pawn \d/;
/** Only the tiles that can be played have a description. */
const tileThatFits = (page: Page) => page.locator('[data-testid^=domino-tile][aria-description]');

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
    [/^Trix/, /^Solo/, 'Continue', /^Seat of .Lina/, "Let's play"],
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

const names = ['Lina', 'Omar', 'Nour', 'Karim'];

/** Fills in all empty text fields, so that the game can go on. */
async function fill(page: Page) {
  for (const [at, field] of (await page.getByRole('textbox').all()).entries()) {
    if ((await field.inputValue()) !== '') continue;
    const isNumber = (await field.getAttribute('inputmode')) === 'numeric';
    await field.fill(isNumber ? '12' : names[at % names.length]);
  }
}

/**
 * Returns a function that taps where the button is now, whatever the page shows there later. The
 * finger stays down for `ms`.
 */
async function tapperAt(page: Page, button: Locator) {
  await button.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await button.boundingBox())!;
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  return async (ms = 0) => {
    await send('touchStart', [{ x: x + width / 2, y: y + height / 2 }]);
    await page.clock.runFor(ms);
    await send('touchEnd', []);
  };
}

/** Returns all that the page tells a screen reader, except for the time that is left. */
const contentOf = async (page: Page) =>
  (await page.locator('body').ariaSnapshot()).replace(/timer: .*/, '');

/** Stops the page's clock `ms` from now, when no tap is ignored any more. */
async function stopClock(page: Page, ms = 3_600_000): Promise<void> {
  await page.clock.pauseAt(Date.now() + ms);
  // On a busy machine, the answer to the last click may come only now.
  await page.clock.runFor(1000);
}

/** Opens the list of games, stops the clock, and returns the name of the game's button. */
async function findGame(page: Page, game: string): Promise<RegExp> {
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  if (game === 'Quick question') await page.getByRole('tab', { name: /^Just you/ }).click();
  await stopClock(page);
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
    const tap = await tapperAt(page, buttons.first());
    await tap();
    await expect.poll(look, { message: `${name}` }).not.toBe(before);
    await page.clock.runFor(gaps[step % gaps.length]);
    const after = await look();
    await tap(60);
    expect(await look(), `${name}`).toBe(after);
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
    await tapTile(60);
    expect(await contentOf(page)).toBe(setup);
    await page.clock.runFor(1000);
    await tapTwice(page, games[game].flat(), [600]);
  });
}

/** Gives the button the focus, as if the user had reached it with the keyboard. */
async function reach(page: Page, button: Locator) {
  // A browser decides by the last input whether the keyboard is in use.
  await page.keyboard.press('Tab');
  await button.focus();
}

/** Opens the score book's list of open games, with one game in it. */
async function openScoreBookWithGame(page: Page) {
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  const [setup] = games['Score Book'] as string[][];
  for (const name of [/^Score Book/, ...setup, 'More', 'New game']) {
    await fill(page);
    await page.getByRole('button', { name, exact: true }).first().click();
  }
  await stopClock(page);
  return {
    ask: page.getByRole('button', { name: 'Delete', exact: true }),
    keep: page.getByRole('button', { name: 'Keep it', exact: true }),
  };
}

test('a second tap on the button that deletes a game of the score book only asks', async ({
  page,
}) => {
  const { ask, keep } = await openScoreBookWithGame(page);
  const tap = await tapperAt(page, ask);
  await tap();
  await expect(keep).toBeVisible();
  await page.clock.runFor(600);
  await tap(60);
  await page.clock.runFor(1000);
  await expect(keep).toBeVisible();
});

for (const [name, key] of [
  ['Enter', 'Enter'],
  ['the space key', ' '],
]) {
  test(`pressed twice or held down on the button that deletes a game, ${name} only asks`, async ({
    page,
  }) => {
    const { ask, keep } = await openScoreBookWithGame(page);
    await reach(page, ask);
    await page.keyboard.press(key);
    await expect(keep).toBeVisible();
    await page.clock.runFor(600);
    await page.keyboard.down(key);
    await page.clock.runFor(3000);
    // While a key is held down, a browser reports it again and again.
    await page.keyboard.down(key);
    await page.keyboard.up(key);
    await page.clock.runFor(1000);
    await expect(keep).toBeVisible();

    await page.keyboard.press(key);
    await expect(keep).toBeHidden();
  });
}

async function startVoting(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Who among us/ }).click();
  await fill(page);
  await page.getByRole('button', { name: "Let's play" }).click();
  await page.getByRole('button', { name: 'Start voting' }).click();
}

for (const busy of ['before it', 'from its first half on']) {
  test(`a double tap counts only once, even if the page is busy ${busy} and another tap follows`, async ({
    page,
  }) => {
    await startVoting(page);
    const ready = page.getByRole('button', { name: 'I’m ready to vote', exact: true });
    const { x, y, width, height } = (await ready.boundingBox())!;
    // Waits until the tap on "Start voting" is over, or the next one would count as its second
    // half.
    await page.waitForTimeout(1000);
    const isBusy = page.waitForEvent('console');
    await page.evaluate((early) => {
      const work = (ms: number) => {
        for (const end = performance.now() + ms; performance.now() < end;);
      };
      const begin = () => {
        console.log('busy');
        work(800);
        const steps = new MutationObserver(() => {
          steps.disconnect();
          work(400);
        });
        steps.observe(document.body, { childList: true, subtree: true });
      };
      if (early) setTimeout(begin);
      else addEventListener('click', begin, { capture: true, once: true });
    }, busy === 'before it');

    const tap = (up = 0) => page.touchscreen.tap(x + width / 2, y + height / 2 - up);
    if (busy === 'before it') await isBusy;
    const first = tap();
    await isBusy;
    await Promise.all([first, tap(), tap(250)]);
    await page.waitForTimeout(500);
    await expect(page.getByRole('button', { name: 'Omar', exact: true })).toBeVisible();
  });
}

for (const way of ['finger', 'mouse', 'keyboard']) {
  test(`two quick presses on different buttons are no double tap: ${way}`, async ({ page }) => {
    await page.clock.install();
    await startVoting(page);
    await stopClock(page);
    for (const name of ['I’m ready to vote', 'Omar', 'I’m ready to vote', 'Nour']) {
      const button = page.getByRole('button', { name, exact: true });
      await expect(button).toBeVisible();
      if (way === 'mouse') await button.click({ force: true });
      else if (way === 'keyboard') {
        await reach(page, button);
        await page.keyboard.press('Enter');
      } else await (await tapperAt(page, button))();
      await page.clock.runFor(150);
    }
    await expect(page.getByRole('button', { name: 'I’m ready to vote' })).toBeVisible();
  });
}

test('with a keyboard, each press adds a player, however quickly they follow each other', async ({
  page,
}) => {
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByRole('button', { name: /^Who among us/ }).click();
  await stopClock(page);
  const players = page.getByLabel(/^Player \d$/);
  await expect(players).toHaveCount(3);
  await reach(page, page.getByRole('button', { name: 'Add player' }));
  for (const count of [4, 5, 6, 7]) {
    await page.keyboard.press('Enter');
    await expect(players).toHaveCount(count);
    await page.clock.runFor(130);
  }
});

/** A button or a tab to press, or something else to do. */
type Step = string | RegExp | ((page: Page) => Promise<void>);

/** Opens the app, takes these steps, and then stops the clock. */
async function goTo(page: Page, way: Step[]): Promise<void> {
  // Otherwise, the row of faces may still be moving while the page is compared.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.clock.install();
  await page.goto('/');
  for (const step of way) {
    if (typeof step === 'function') {
      await step(page);
      continue;
    }
    const button = page.getByRole('button', { name: step, exact: true });
    await button
      .or(page.getByRole('tab', { name: step, exact: true }))
      .first()
      .click();
    await fill(page);
  }
  // Soon enough that no turn has run out of time.
  await stopClock(page, 5000);
}

const toRoster = ['Games', /^Score Book/, /^Another game/, /^Solo/, 'Add a player', 'Add a player'];

/** Buttons that disappear when they are pressed, each with the way to it. */
const vanishing: Record<string, Step[]> = {
  'Change game': ['Games', /^Guess the number/, /^Everyone on their phone/],
  'I have the phone': ['Games', /^Finish the proverb/, "Let's play"],
  'Draw one card': ['Games', /^Lumora Cards/, 'Start game', /reveal my hand/],
  'Remove \u2068Omar\u2069': toRoster,
};

for (const [name, way] of Object.entries(vanishing)) {
  test(`Enter presses what takes the place of a button only after a rest: ${name}`, async ({
    page,
  }) => {
    await goTo(page, way);
    const button = page.getByRole('button', { name, exact: true });
    await reach(page, button);
    await page.keyboard.press('Enter');
    await expect(button).toBeHidden();
    await expect(page.locator('button:focus, [role="radio"]:focus')).toBeVisible();
    const next = await contentOf(page);
    await page.clock.runFor(450);
    await page.keyboard.press('Enter');
    await page.clock.runFor(710);
    expect(await contentOf(page)).toBe(next);
    await page.keyboard.press('Enter');
    await expect.poll(() => contentOf(page)).not.toBe(next);
  });
}

async function signUp(page: Page): Promise<void> {
  await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
  await page.getByLabel('Password', { exact: true }).fill('tea at seven');
  await page.getByRole('button', { name: /^Create the account/ }).click();
}

/** Buttons that make way for something else, or get another name, each with the way to it. */
const replaced: Record<string, Step[]> = {
  ...vanishing,
  'All games': [],
  'Hide card': ['Games', /^Forbidden word/, "Let's play", 'I have the phone'],
  'All badges': ['Me', 'Settings', 'Sign up / Log in', 'Create an account', signUp, 'Back'],
  'Take one back': [
    'Games',
    /^Score Book/,
    ...(games['Score Book'][0] as string[]),
    /^Record round/,
    /^Trix/,
    'Lina',
  ],
};

for (const [name, way] of Object.entries(replaced)) {
  test(`a double tap does not press what has just appeared: ${name}`, async ({ page }) => {
    await goTo(page, way);
    const button = page.getByRole('button', { name: new RegExp(`^${name}`) });
    const tap = await tapperAt(page, button);
    await tap();
    await expect(button).toBeHidden();
    await page.clock.runFor(280);
    const next = await contentOf(page);
    await tap();
    await page.clock.runFor(1000);
    expect(await contentOf(page)).toBe(next);
  });
}

/** Collects the types of the actions that the page sends to an online table from now on. */
function sentActions(page: Page): string[] {
  const steps: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'PATCH') steps.push(request.postDataJSON().type);
  });
  return steps;
}

/** Opens an online table on this page, lets the others join it, and returns its code and their seats. */
async function openTable(page: Page, origin: string, game: string | RegExp, others: string[]) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByText('Everyone on their own phone', { exact: true }).click();
  await page.getByRole('button', { name: game }).click();
  await fill(page);
  await page.getByRole('button', { name: 'Open a table' }).click();
  const code = await page.getByTestId('room-code').innerText();
  return { code, seats: await join(origin, code, others) };
}

for (const [name, next, gap, steps] of [
  ['Start round', 'Omar', 200, ['start']],
  ['Remove \u2068Omar\u2069', 'Yes, remove', 200, []],
  // After 900 ms the finger has rested and can press again. It then meets nothing, as the question
  // whether to end the table appears further up.
  ['End table', 'Keep playing', 900, []],
] as const) {
  test(`at an online table, a finger that keeps tapping presses nothing new: ${name}`, async ({
    page,
    baseURL,
  }) => {
    const sent = sentActions(page);
    await page.clock.install();
    await openTable(page, baseURL!, /^Who among us/, ['Omar', 'Nour']);
    const button = page.getByRole('button', { name, exact: true });
    await expect(button).toBeEnabled();
    await stopClock(page);

    const tap = await tapperAt(page, button);
    await tap();
    await expect(page.getByRole('button', { name: next, exact: true })).toBeVisible();
    for (let time = gap; time < 1900; time += gap) {
      await page.clock.runFor(gap - 50);
      await tap(50);
    }
    await page.clock.runFor(1000);
    expect(sent).toEqual(steps);
  });
}

test('at an online table, a quick player can tap again half a second after a single tap', async ({
  page,
  baseURL,
}) => {
  const sent = sentActions(page);
  // High enough that nothing scrolls, so that "Done" appears where "Ready" was.
  await page.setViewportSize({ width: 360, height: 1400 });
  await page.clock.install();
  await openTable(page, baseURL!, 'Word chain', ['Omar']);
  await page.getByRole('button', { name: 'Start round' }).click();
  const ready = page.getByRole('button', { name: /^Ready/ });
  await expect(ready).toBeEnabled();
  await stopClock(page);

  const tap = await tapperAt(page, ready);
  await tap();
  await expect(page.getByRole('button', { name: /^Done/ })).toBeEnabled();
  await page.clock.runFor(450);
  await tap();
  expect(sent).toEqual(['start', 'party-ready']);
  await page.clock.runFor(60);
  await tap();
  await expect.poll(() => sent).toEqual(['start', 'party-ready', 'party-done']);
});

test('at an online table, a finger that taps an answer twice does not skip the results', async ({
  page,
  baseURL,
}) => {
  const sent = sentActions(page);
  await page.clock.install();
  const { code, seats } = await openTable(page, baseURL!, /^Finish the proverb/, ['Omar']);
  await page.getByRole('button', { name: 'Start round' }).click();
  const answer = page.getByRole('region').getByRole('button').nth(1);
  await expect(answer).toBeEnabled();
  await seats[0].look(code);
  await seats[0].act(code, 'vote', { choice: 0 });
  await stopClock(page);

  const tapAnswer = await tapperAt(page, answer);
  await tapAnswer();
  // Appears where the answers were.
  const next = page.getByRole('button', { name: 'Next question' });
  await expect(next).toBeEnabled();
  await page.clock.runFor(600);
  const tapNext = await tapperAt(page, next);
  await tapNext();
  await page.clock.runFor(750);
  expect(sent).toEqual(['start', 'vote']);
  await tapNext();
  await expect.poll(() => sent).toEqual(['start', 'vote', 'next']);
});

test('at an online table, a finger that is down when the page changes presses nothing on the new one', async ({
  page,
  baseURL,
}) => {
  const sent: string[] = [];
  let answer = () => {};
  await page.route('**/api/play/rooms/*', async (route) => {
    const request = route.request();
    if (request.method() === 'PATCH') {
      sent.push(request.postDataJSON().type);
      if (sent.length > 1) await new Promise<void>((resolve) => (answer = resolve));
    }
    await route.continue();
  });
  await openTable(page, baseURL!, 'Word chain', ['Omar']);
  await page.getByRole('button', { name: 'Start round' }).click();

  const ready = page.getByRole('button', { name: /^Ready/ });
  await expect(ready).toBeEnabled();
  // Waits until the tap on "Start round" is over, or the page would ignore this finger until it has
  // rested.
  await page.waitForTimeout(1000);
  const { x, y, width, height } = (await ready.boundingBox())!;
  const touch = await page.context().newCDPSession(page);
  const press = (...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', {
      type: touchPoints.length > 0 ? 'touchStart' : 'touchEnd',
      touchPoints,
    });
  const finger = { x: x + width / 2, y: y + height / 2 };
  await press(finger);
  await press();
  await press(finger);
  await expect.poll(() => sent).toEqual(['start', 'party-ready']);
  answer();
  await expect(page.getByRole('button', { name: /^Done/ })).toBeEnabled();
  await press();
  await page.waitForTimeout(300);
  expect(sent).toEqual(['start', 'party-ready']);
});

const lists: Record<string, { game: RegExp; fill: (page: Page) => Promise<void>; next: string }> = {
  'Remove Who sings?': {
    game: /^Who among us/,
    next: 'Remove Who snores?',
    fill: async (page) => {
      for (const question of ['Who sings?', 'Who snores?']) {
        await page.getByRole('textbox').first().fill(question);
        await page.getByRole('button', { name: 'Add', exact: true }).click();
      }
    },
  },
  Lina: {
    game: /^Dominoes/,
    next: 'Omar',
    fill: async (page) => {
      await page.getByRole('button', { name: /^Pairs/ }).click();
      await fill(page);
      await page.getByRole('button', { name: 'Continue', exact: true }).click();
    },
  },
};

for (const [name, list] of Object.entries(lists)) {
  test(`a double tap does not press the next entry, which moves up in the list: ${name}`, async ({
    page,
  }) => {
    await page.clock.install();
    await page.goto('/');
    await page.getByRole('tab', { name: 'Games' }).click();
    await page.getByRole('button', { name: list.game }).click();
    await list.fill(page);
    await stopClock(page);
    const button = page.getByRole('button', { name, exact: true });
    const tap = await tapperAt(page, button);
    await tap();
    await expect(button).toBeHidden();
    await tap();
    await page.clock.runFor(1000);
    await expect(page.getByRole('button', { name: list.next, exact: true })).toBeVisible();
  });
}

for (const way of ['a tap', 'a key']) {
  test(`a page does not scroll when ${way} closes a dialog over it`, async ({ page }) => {
    await page.setViewportSize({ width: 360, height: 440 });
    await page.goto('/');
    await page.getByRole('tab', { name: 'Games' }).click();
    await page.getByRole('button', { name: /^Lumora Cards/ }).click();
    const opener = page.getByTestId('shedding-rules');
    await opener.click();
    const close = page.getByTestId('shedding-rules-close');
    if (way === 'a key') {
      await expect(page.getByRole('dialog')).toBeVisible();
      while (!(await close.and(page.locator(':focus')).isVisible()))
        await page.keyboard.press('Tab');
    }
    // Scrolls the opener out of sight, as happens when the dialog has added something to the page.
    const last = page.getByRole('button', { name: 'Back to games' });
    await last.evaluate((button) => button.scrollIntoView());
    await expect(opener).not.toBeInViewport();
    if (way === 'a key') await page.keyboard.press('Enter');
    else await close.click();
    await expect(opener).toBeFocused();
    await expect(last).toBeInViewport();
  });
}
