/*
 * Checks that buttons keep their place, or keep clear of each other's, when the state of a screen
 * changes under the user's finger. Each test intercepts an answer of the service to hold the page
 * in a first state, measures a button, lets the change through and measures again. The first two
 * rewrite the room in its answers, and the last holds back the answer about the session.
 */
import { expect, type Locator, test } from '@playwright/test';

import { colorCardsCopy } from '@/rooms/colors/copy';

import { entryName } from './device';
import { sitDown, skipIntro } from './online-table';

/** Returns how far a button stands below the page's title, however far the page has scrolled. */
const placeOf = (button: Locator) =>
  button.evaluate((element) => {
    // Scrolling moves both by the same amount, so it cancels out: a title at -100 and a button at
    // 300 give 400, just like 0 and 400.
    const title = document.querySelector('[role="heading"], h1, h2')!;
    return element.getBoundingClientRect().top - title.getBoundingClientRect().top;
  });

test('the answers of a quick question stay in place when they open', async ({ page, baseURL }) => {
  let untilOpen = 60_000;
  await page.route('**/api/play/rooms/*', async (route) => {
    const response = await route.fetch();
    const room = await response.json();
    // The opening time is counted from the service's clock in the same answer, so the clock of the
    // test does not matter. `untilOpen` is read at each request: 60,000 keeps the question closed
    // for another minute, and 0 opens it with the next answer.
    if (room.speed) room.speed.opensAt = room.speed.serverNow + untilOpen;
    await route.fulfill({ response, json: room });
  });
  const { code, seats } = await sitDown(page, baseURL!, 'speed', ['ليلى', 'سلمى']);
  const { question } = await seats[0].act(code, 'start');
  const answer = page.getByRole('button', { name: question!.options!.at(-1), exact: true });
  await expect(answer).toBeDisabled();
  const before = await placeOf(answer);
  untilOpen = 0;
  await expect(answer).toBeEnabled();
  expect(await placeOf(answer)).toBe(before);
});

test('“Draw” never stands where “One left!” has been', async ({ page, baseURL }) => {
  const { one, draw } = colorCardsCopy.ar;
  let canDeclare = true;
  // These values are laid over the round in each answer, so the cards that happen to be dealt do
  // not decide which buttons appear. Only `canDeclare` changes during the test.
  const turn = { canDraw: true, canPass: false, canChallenge: false, pendingDraw: 0 };
  await page.route('**/api/play/rooms/*', async (route) => {
    const response = await route.fetch();
    const room = await response.json();
    if (room.colorCards) Object.assign(room.colorCards.round, { canDeclare, ...turn });
    await route.fulfill({ response, json: room });
  });
  const { code, seats } = await sitDown(page, baseURL!, 'color-cards', ['ليلى', 'سلمى']);
  await seats[0].act(code, 'start');
  await skipIntro(page);
  const call = page.getByRole('button', { name: one });
  // The place has to be measured now, because the button is gone once `canDeclare` is false.
  const place = (await call.boundingBox())!;
  canDeclare = false;
  await expect(call).toHaveCount(0);
  // The name has to match exactly, including the invisible right-to-left mark before the word.
  const other = page.getByRole('button', { name: `\u200f${draw}`, exact: true });
  const { x, width } = (await other.boundingBox({ timeout: 15_000 }))!;
  // Only the horizontal distance counts. If the first button reached from 40 to 140, “Draw” would
  // have to end at 40 or earlier, or begin at 140 or later.
  expect(x + width <= place.x || place.x + place.width <= x).toBe(true);
});

test.describe(() => {
  test.use({ locale: 'en' });

  test('“Open a table” stays in place when it is known who is signed in', async ({
    page,
    request,
  }) => {
    const account = { email: `${crypto.randomUUID()}@example.com`, password: 'tea at seven' };
    const signUp = await request.post('/api/account/signup', { data: account });
    const session = [entryName('web-account', 'web-account.token.v1'), (await signUp.json()).token];
    // The token is stored before any script of the page runs, so the page finds it at its very
    // first start.
    await page.addInitScript(([name, token]) => localStorage.setItem(name!, token), session);
    // The promise below replaces this with its `resolve` at once. Until `answer` is called, the
    // request for the session hangs, which keeps the button disabled long enough to measure it.
    let answer = () => {};
    const answered = new Promise<void>((resolve) => (answer = resolve));
    await page.route('**/api/account/session', async (route) => {
      await answered;
      await route.continue();
    });
    await page.goto('/');
    await page.getByRole('tab', { name: 'Games' }).click();
    await page.getByText('Everyone on their own phone', { exact: true }).click();
    await page.getByRole('button', { name: /^Tarneeb/ }).click();
    await page.getByLabel('Your name').fill('Lina');
    const open = page.getByRole('button', { name: 'Open a table' });
    await expect(open).toBeDisabled();
    const before = await placeOf(open);
    answer();
    await expect(open).toBeEnabled();
    expect(await placeOf(open)).toBe(before);
  });
});
