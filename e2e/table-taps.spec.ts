/*
 * Checks that taps at an online table do only what the player meant, by comparing the actions that
 * the page sends with an exact list. `openTable` goes through the screens to open a table and lets
 * the others join by its code. Tests about the pace of taps install the clock before that and stop
 * it once the button is ready, so that the time between two taps is exact. The last test runs in
 * real time and sends raw touches, since its finger has to stay down while the page changes.
 */
import { expect, type Page, test } from '@playwright/test';

import { join } from './online-table';
import { fill, stopClock, tapperAt } from './taps';

test.use({ locale: 'en', hasTouch: true });

/** Collects the types of the actions that the page sends to an online table from now on. */
function sentActions(page: Page): string[] {
  // The caller gets the same array that the listener goes on filling, so it keeps growing after
  // the return. Requests sent before the call are not in it.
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

// Each row holds the button to tap, the button that then appears, the time between taps in
// milliseconds, and the actions that may be sent.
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
    // The wait and the 50 handed to `tap` add up to the gap. With 200 ms there are nine more taps,
    // at 200 to 1800, and with 900 ms there are two, at 900 and 1800.
    for (let time = gap; time < 1900; time += gap) {
      await page.clock.runFor(gap - 50);
      await tap(50);
    }
    // Leaves another second for an action that is sent late, before the list is compared.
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
  // After 450 ms the half second is not over, so the next tap sends nothing. The 60 ms that follow
  // lead to 510, and the same tap counts: an ignored one does not start the wait anew.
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
  // The other player votes first, so the tap below is the last answer awaited and the results
  // appear right after it.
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
  // The tap 600 ms after the results appeared was still ignored. Another 750 ms make 1350 in all,
  // and then the same tap leads on.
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
      // The first action, which starts the round, passes at once. Later ones are held until
      // `answer` is called, so the test decides when the page changes.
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
  // Raw touch events can leave a finger down, while Playwright's own tap always lifts it again.
  // Such a session exists only in Chromium browsers.
  const touch = await page.context().newCDPSession(page);
  const press = (...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', {
      type: touchPoints.length > 0 ? 'touchStart' : 'touchEnd',
      touchPoints,
    });
  const finger = { x: x + width / 2, y: y + height / 2 };
  await press(finger);
  await press();
  // After one complete tap the finger goes down again and stays there while the answer arrives.
  await press(finger);
  // The action is noted and `answer` is set in one go, so once the list shows it, the call below
  // releases the held request.
  await expect.poll(() => sent).toEqual(['start', 'party-ready']);
  answer();
  await expect(page.getByRole('button', { name: /^Done/ })).toBeEnabled();
  await press();
  // Leaves time for a click that the browser might still derive from lifting the finger.
  await page.waitForTimeout(300);
  expect(sent).toEqual(['start', 'party-ready']);
});
