/*
 * Checks when an open page asks whether the service has a newer version, and when it offers to
 * load it. The tests intercept `/` and let navigations through, so that only the page's own
 * questions get altered answers, while a real reload gets the real page. `returnAfter` moves the
 * page's clock to make hours pass, which needs `page.clock.install()` beforehand. The variables
 * beside a route are read at each request, so a test can switch the answer midway.
 */
import { expect, type Page, type Route, test } from '@playwright/test';

import { newBrowser } from './device';

/** Lets the user come back to the page after some hours. */
async function returnAfter(page: Page, hours: number) {
  const setVisibility = (visibility: string) =>
    page.evaluate((value) => {
      // Defined on the document itself, this hides the browser's own value. It must be
      // configurable, or the second call, for 'visible', would throw.
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, visibility);
  await setVisibility('hidden');
  await page.clock.fastForward(hours * 3_600_000);
  await setVisibility('visible');
}

/** Answers with the page of an updated service, which names another script. */
async function answerUpdated(route: Route) {
  const page = await (await route.fetch()).text();
  // With a string as its pattern, `replace` changes only the first match.
  return route.fulfill({ body: page.replace('/index-', '/new-') });
}

test('an open page is updated once the service has another one, but not during a game', async ({
  page,
}) => {
  let answer: 'same page' | 'nothing' | 'login page' | 'other page' = 'same page';
  let asked = 0;
  await page.route('/', async (route) => {
    // Navigations are neither counted nor changed, so `asked` holds just the questions that the
    // open page sends by itself.
    if (route.request().isNavigationRequest()) return route.continue();
    asked += 1;
    if (answer === 'nothing') return route.abort();
    if (answer === 'login page') return route.fulfill({ body: '<form>Hotel</form>' });
    const body = await (await route.fetch()).text();
    return route.fulfill({
      body: answer === 'same page' ? body : body.replace('/index-', '/new-'),
    });
  });
  // What the service says about its Android app does not concern a browser.
  const android = { json: { version: '9999.1.1', build: 9_999_999 } };
  await page.route('**/download/*.json', (route) => route.fulfill(android));
  await page.clock.install();
  await page.goto('/');

  const version = /^النسخة .\d+\.\d+\.\d+\.\d+/;
  const current = page.getByRole('img', { name: version });
  const outdated = page.getByRole('button', { name: version });
  const updateNow = page.getByRole('button', { name: 'حدّث هلّق' });
  await expect(current).toBeVisible();
  // Five hours are too few for a question. The next two make seven since the page was loaded, and
  // then it asks once.
  await returnAfter(page, 5);
  expect(asked).toBe(0);
  await returnAfter(page, 2);
  await expect.poll(() => asked).toBe(1);
  await expect(current).toBeVisible();

  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: 'إكس أو' }).first().click();
  await expect(page.getByRole('heading', { name: 'إكس أو' })).toBeVisible();
  // The new version is found during a game, so the question is sent, but the offer has to wait
  // until the game is left.
  answer = 'other page';
  await returnAfter(page, 7);
  await expect.poll(() => asked).toBe(2);
  await expect(page.getByRole('heading', { name: 'إكس أو' })).toBeVisible();
  await expect(updateNow).toBeHidden();

  await page.goBack();
  // Going back opens a dialog first, and its last button leaves the game.
  await page.getByRole('dialog').getByRole('button').last().click();
  await expect(updateNow).toBeVisible();
  await expect(page.getByText('Google Play')).toHaveCount(0);
  await page.getByRole('button', { name: 'بعدين' }).last().click();
  await expect(updateNow).toBeHidden();
  await page.getByRole('tab', { name: 'النوفرات' }).click();
  // After the offer has been put off, the version is a button instead of a picture, and so leads
  // back to the update.
  await expect(outdated).toBeVisible();
  // The loop assigns to the outer `answer`, which the route reads. Neither a failed request nor a
  // strange page may undo what the page already knows.
  for (answer of ['nothing', 'login page'] as const) {
    const before = asked;
    await returnAfter(page, 7);
    await expect.poll(() => asked).toBe(before + 1);
    await expect(outdated).toBeVisible();
  }

  answer = 'other page';
  await outdated.click();
  // Waiting starts before the click, as the load event could otherwise be over before anyone
  // listens.
  const again = page.waitForEvent('load');
  await updateNow.click();
  await again;
  await expect(current).toBeVisible();
});

test('neither a script of an extension nor a login page makes an open page outdated', async ({
  page,
}) => {
  let isLogin = false;
  let asked = 0;
  await page.route('/', (route) => {
    if (route.request().isNavigationRequest()) return route.continue();
    asked += 1;
    // Like the app's own page, it was made with React.
    const body = '<div id="root"></div><script src="/login.js"></script>';
    return isLogin ? route.fulfill({ body }) : route.continue();
  });
  /** Comes back until the page asks once more, which it does only after it has read the last answer. */
  const returnUntilAsked = async (hours: number) => {
    // Taken once, outside the retries: a request that arrives late still counts in the next
    // attempt, though the page has then been away once more.
    const before = asked;
    await expect(async () => {
      await returnAfter(page, hours);
      expect(asked).toBeGreaterThan(before);
    }).toPass();
  };
  await page.clock.install();
  await page.goto('/');
  const current = page.getByRole('img', { name: /^النسخة / });
  await expect(current).toBeVisible();
  await page.evaluate(() => {
    // Now the document has a script that the service's page does not name, which must not look
    // like another version.
    document.body.append(Object.assign(document.createElement('script'), { src: '/extension.js' }));
  });
  await returnUntilAsked(7);
  isLogin = true;
  await returnUntilAsked(7);
  await expect(current).toBeVisible();
  // The login page was no answer, so the next one does not have to wait for hours.
  await returnUntilAsked(0);
  await expect(current).toBeVisible();
});

test.describe('a host who plans a gathering', () => {
  test.use({ locale: 'en', storageState: newBrowser });

  test('is offered the update only after that, as it would empty the form', async ({ page }) => {
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await page.clock.install();
    await page.goto('/');
    await button('Create an account').click();
    await page.getByLabel('Email', { exact: true }).fill(`${crypto.randomUUID()}@example.com`);
    await page.getByLabel('Password', { exact: true }).fill('tea at seven');
    await button('Create the account and continue').click();
    await button('Create a gathering').click();
    await page.getByLabel('Give it a name').fill('Thursday cards');

    // Set only now, so the page has started normally and the form is filled in before a newer
    // version turns up.
    await page.route('/', (route) =>
      route.request().isNavigationRequest() ? route.continue() : answerUpdated(route),
    );
    await returnAfter(page, 7);
    const badge = page.getByRole('button', { name: /A newer one is out/ });
    // While the form is open, only the badge tells of the new version; the offer itself comes when
    // the host changes to another tab.
    await expect(badge).toBeVisible();
    await expect(button('Update now')).toBeHidden();
    await page.getByRole('tab', { name: 'Gatherings' }).click();
    await button('Later').last().click();

    // A host who asks for it gets it, but is warned that what they have typed may be lost.
    await button('Create a gathering').first().click();
    await page.getByLabel('Give it a name').fill('Friday cards');
    await badge.click();
    // This Chromium has no windows, and so does not show the warning.
    await page.evaluate(() => {
      // `defaultPrevented` is read at `pagehide`, after the other `beforeunload` listeners have
      // had their turn. Session storage outlives the reload, so the result can be read on the new
      // page.
      const note = (event: Event) => sessionStorage.setItem('warned', `${event.defaultPrevented}`);
      addEventListener('beforeunload', (event) => addEventListener('pagehide', () => note(event)));
    });
    const again = page.waitForEvent('load');
    await button('Update now').click();
    await again;
    expect(await page.evaluate(() => sessionStorage.getItem('warned'))).toBe('true');
  });
});

test('a page that the browser has kept for its back button asks at once whether it is outdated', async ({
  page,
}) => {
  await page.goto('/');
  // The tabs show that the app has started; a page left earlier might have nothing running to wake
  // up again.
  await expect(page.getByRole('tab')).toHaveCount(4);
  await page.goto('/ar/privacy');
  // Set after leaving, so the first visit got the real page and only a question asked on return
  // hears of another version.
  await page.route('/', (route) =>
    route.request().isNavigationRequest() ? route.continue() : answerUpdated(route),
  );
  await page.goBack();
  await expect(page.getByRole('button', { name: 'حدّث هلّق' })).toBeVisible();
});
