/*
 * Checks that a quick second tap or key press does not trigger whatever has just taken the place
 * of a button. Each test walks to a screen, stops the page's clock, presses once, lets a chosen
 * number of milliseconds pass and presses again. Most of them then compare the content of the page
 * before and after the second press, or look for a button that must still be there. The tables of
 * names and steps produce one test for each entry. The clock has to be installed before the page
 * loads and stopped only at the end of the way.
 */
import { expect, type Page, test } from '@playwright/test';

import { contentOf, fill, reach, stopClock, tapperAt, toTrixSheet } from './taps';

test.use({ locale: 'en', hasTouch: true });

/** Opens the score book's list of open games, with one game in it. */
async function openScoreBookWithGame(page: Page) {
  // Installed before the page is opened, so that the app's timers use this clock from the start.
  // It runs on by itself until it is stopped below; from then on, only runFor moves it.
  await page.clock.install();
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  for (const name of [/^Score Book/, ...toTrixSheet, 'More', 'New game']) {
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
  // Made once, while the Delete button is still there, and used again after the question has
  // appeared, so that both taps go to the same place.
  const tap = await tapperAt(page, ask);
  await tap();
  await expect(keep).toBeVisible();
  await page.clock.runFor(600);
  await tap(60);
  // Leaves time for a delayed reaction: without it, the check below could pass before the second
  // tap had done anything.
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
    // By now, 600 + 3000 = 3600 ms have passed since the question appeared. Waiting alone must
    // therefore not make a held key count as an answer.
    await page.clock.runFor(3000);
    // While a key is held down, a browser reports it again and again.
    await page.keyboard.down(key);
    await page.keyboard.up(key);
    await page.clock.runFor(1000);
    await expect(keep).toBeVisible();

    // The key has been up for 1000 ms, so this is a new press and has to work. It shows that the
    // keyboard is held back only for a while.
    await page.keyboard.press(key);
    await expect(keep).toBeHidden();
  });
}

/** A button or a tab to press, or something else to do. */
type Step = string | RegExp | ((page: Page) => Promise<void>);

/** Opens the app, takes these steps, and then stops the clock. */
async function goTo(page: Page, way: Step[]): Promise<void> {
  // Otherwise, the row of faces may still be moving while the page is compared.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // As above, the clock must be in place before the app starts its first timers.
  await page.clock.install();
  await page.goto('/');
  for (const step of way) {
    // A function does its work on the page itself, so it skips both the search for a button and
    // the filling of fields.
    if (typeof step === 'function') {
      await step(page);
      continue;
    }
    // "exact" matters only for names given as strings; Playwright ignores it for regular
    // expressions, which is why those start with "^" where the beginning of a name counts.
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
    // Something that can be pressed must have the focus now. Otherwise, the next Enter would meet
    // nothing, and the test would pass without proving anything.
    await expect(page.locator('button:focus, [role="radio"]:focus')).toBeVisible();
    const next = await contentOf(page);
    // The second Enter comes 450 ms after the first and must do nothing. The third comes at 450 +
    // 710 = 1160 ms, which is 710 ms after the second, and must work.
    await page.clock.runFor(450);
    await page.keyboard.press('Enter');
    await page.clock.runFor(710);
    expect(await contentOf(page)).toBe(next);
    await page.keyboard.press('Enter');
    // The third press must change the page: this rules out that the earlier one was ignored only
    // because the button does nothing.
    await expect.poll(() => contentOf(page)).not.toBe(next);
  });
}

async function signUp(page: Page): Promise<void> {
  // The random address makes sure that the account does not exist yet, also when the test is
  // repeated.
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
  'Take one back': ['Games', /^Score Book/, ...toTrixSheet, /^Record round/, /^Trix/, 'Lina'],
};

for (const [name, way] of Object.entries(replaced)) {
  test(`a double tap does not press what has just appeared: ${name}`, async ({ page }) => {
    await goTo(page, way);
    // Only the beginning of the name has to match, so a label may go on after it. The key becomes
    // part of a pattern: a character such as "?" or "(" in it would have to be escaped.
    const button = page.getByRole('button', { name: new RegExp(`^${name}`) });
    const tap = await tapperAt(page, button);
    await tap();
    await expect(button).toBeHidden();
    await page.clock.runFor(280);
    // Read after the first tap has taken effect, so the comparison notices only what the second
    // tap changes.
    const next = await contentOf(page);
    await tap();
    await page.clock.runFor(1000);
    expect(await contentOf(page)).toBe(next);
  });
}

/**
 * The key names the button that is tapped and "next" the entry after it. "fill" has to create at
 * least these two, as otherwise nothing could move up.
 */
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
    // The clock has not moved since the first tap, so for the page both taps fall at the same
    // time. Had the second one counted, "next" would be gone from the list too.
    await tap();
    await page.clock.runFor(1000);
    await expect(page.getByRole('button', { name: list.next, exact: true })).toBeVisible();
  });
}

test('a double tap opens the field for an invitation, and does not close it again', async ({
  page,
}) => {
  await goTo(page, []);
  const tap = await tapperAt(page, page.getByRole('button', { name: 'Have an invite?' }));
  const field = page.getByLabel('Invitation link or code', { exact: true });
  await tap();
  await expect(field).toBeVisible();
  await tap();
  await page.clock.runFor(1000);
  await expect(field).toBeVisible();
});
