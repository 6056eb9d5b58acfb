/*
 * Checks in a browser how the app starts and how it recovers: its first screen, fonts, language
 * and history, and the loading of code and pictures when requests fail. The tests steer the
 * network with routes that abort, delay or replace answers, and several install Playwright's clock
 * so that a minute of waiting passes at once. Listeners for requests and loads are attached before
 * the step they observe and fill arrays, sets or counters that the assertions read later. Init
 * scripts do the same inside the page and leave what they collect on `window`.
 */
import { expect, type Page, type Request, type Route, test } from '@playwright/test';

import { invitation } from './invitation';
import { disconnect } from './phones';

test('the first screen is Arabic, right to left and in the app’s fonts', async ({ page }) => {
  await page.goto('/');
  const headline = page.getByRole('heading', { name: 'كل نوفرة' });
  await expect(headline).toBeVisible();
  await expect(headline).toHaveCSS('direction', 'rtl');
  await expect(headline).toHaveCSS('font-family', /Changa_700Bold/);
  // The computed style only names the wanted font, even while a fallback is drawn. This asks
  // whether text can be set in it without waiting for a font to load.
  expect(await page.evaluate(() => document.fonts.check('20px Changa_700Bold'))).toBe(true);

  // Waits until the overlay has left the page, so that the positions below are measured on the
  // finished screen.
  await expect(page.getByTestId('boot')).toHaveCount(0);
  const mark = await page.getByLabel('نوفرة').boundingBox();
  const language = await page.getByRole('button', { name: 'تغيير اللغة' }).boundingBox();
  // Read from the right, the mark comes before the language button, so its left edge must have the
  // larger x.
  expect(mark!.x).toBeGreaterThan(language!.x);
});

test('a headline is not torn apart where a letter carries a shadda and a vowel', async ({
  page,
}) => {
  await page.goto('/');
  const widths = await page.evaluate(async () => {
    // A canvas does not wait for a web font. Without this line the words could be measured in a
    // fallback font, and equal widths would say nothing about this one.
    await document.fonts.load('40px Changa_700Bold');
    const brush = document.createElement('canvas').getContext('2d')!;
    brush.font = '40px Changa_700Bold';
    // The words share the same three letters. The first has no marks, and the others carry a
    // shadda with a second mark on the middle letter, so a difference in width can only come from
    // the marks.
    return ['هما', 'همًّا', 'همَّا', 'همِّا'].map((word) => brush.measureText(word).width);
  });
  // Marks stand above or below their letter, so they take no space of their own.
  expect(new Set(widths).size).toBe(1);
});

test('the button for a new gathering stays where it first appears', async ({ page }) => {
  // An init script runs before the page's own scripts, so the loop is already watching when the
  // button is first put in place.
  await page.addInitScript(() => {
    const places = new Set<number>();
    const look = () => {
      const button = document.querySelector('[role="main"] button');
      // The set keeps each distinct height once, and rounding absorbs fractions of a pixel: tops
      // of 300.2 and 300.4 both count as 300, while a jump to 312 adds a second entry.
      if (button) places.add(Math.round(button.getBoundingClientRect().top));
      requestAnimationFrame(look);
    };
    look();
    Object.assign(window, { places });
  });
  await page.goto('/');
  await expect(page.getByTestId('boot')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'نوفرة جديدة' })).toBeVisible();
  // Exactly one entry also proves that the selector matched: had no button been seen, the set
  // would be empty and the test would fail.
  expect(await page.evaluate(() => [...Reflect.get(window, 'places')])).toHaveLength(1);
});

test('a link into the app loads the app’s page, and an unknown request fails', async ({
  page,
  request,
}) => {
  await page.goto('/ar/s/ABCDEFGH');
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();

  // Under this path a wrong address must give a 404 with JSON, not the app's page, which a caller
  // could mistake for an answer.
  const unknown = await request.get('/api/nothing');
  expect(unknown.status()).toBe(404);
  expect(await unknown.json()).toEqual({ error: 'not_found' });
});

test('a reload keeps the language that was chosen', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'تغيير اللغة' }).click();
  const headline = page.getByRole('heading', { name: 'Make room for' });
  await expect(headline).toHaveCSS('direction', 'ltr');
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');

  await page.reload();
  // This wait has to come first. On a page that is still empty, the count of zero below would hold
  // at once and prove nothing.
  await expect(headline).toBeVisible();
  await expect(page.getByText('كل نوفرة')).toHaveCount(0);
});

test.describe('in a browser set to German', () => {
  test.use({ locale: 'de-CH' });

  test('the page never names another language, which would be offered for translation', async ({
    page,
  }) => {
    await page.addInitScript(() => {
      const named = new Set<string>();
      const note = () => named.add(document.documentElement?.lang);
      // Watches the document with its subtree, because the root element may not exist yet when an
      // init script runs.
      new MutationObserver(note).observe(document, { attributeFilter: ['lang'], subtree: true });
      // The observer reports changes of the attribute, not the value with which the parser creates
      // the element. Reading it here catches HTML that already arrives with another language.
      document.addEventListener('DOMContentLoaded', note);
      Object.assign(window, { named });
    });
    await page.goto('/');
    await expect(page.getByRole('tab', { name: 'Spiele' })).toBeVisible();
    // A page that started as `ar` and then turned to `de` would give two entries and fail, even
    // though it ends up right.
    expect(await page.evaluate(() => [...Reflect.get(window, 'named')])).toEqual(['de']);
  });
});

test('while the fonts are loading, the overlay shows the app’s sign and says so', async ({
  page,
}) => {
  let deliver = () => {};
  // The executor runs at once, so `deliver` is already the real resolver when the route below is
  // set up.
  const delivered = new Promise<void>((resolve) => (deliver = resolve));
  // The font requests wait for one shared promise: a single `deliver()` releases those that are
  // held, and later ones pass straight through.
  await page.route(/\.ttf/, async (route) => {
    await delivered;
    await route.continue();
  });
  await page.goto('/');
  const progress = page.getByRole('progressbar', { name: 'عم نجهّزلك النوفرة…' });
  await expect(progress).toHaveAttribute('aria-valuetext', /الخطوط/);
  await expect(page.getByText('عم يحمّل:')).toBeVisible();
  const sign = page.getByTestId('boot').locator('#sign');
  // The picture is part of the style itself as a data URL, so the sign needs no request of its own
  // while other files are still on their way.
  await expect(sign).toHaveCSS('background-image', /^url\("data:image\/svg/);

  deliver();
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  await expect(page.getByTestId('boot')).toHaveCount(0);
});

test('the browser’s back key asks before it leaves a game, and leaves the app from the first screen', async ({
  page,
}) => {
  // Puts a known page before the app in the history, so that the last step back has somewhere to
  // lead and can be recognised by its address.
  await page.goto('about:blank');
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await expect(page).toHaveTitle('الألعاب · نوفرة');
  await page.getByRole('button', { name: 'إكس أو' }).first().click();
  await expect(page.getByRole('heading', { name: 'إكس أو' })).toBeFocused();

  // The first step back only opens the question. The second one, further down, closes it again and
  // stays in the game.
  await page.goBack();
  const question = page.getByRole('dialog').getByRole('heading').first();
  await expect(question).toBeVisible();
  // The dialog reacts to keys only once it has the focus.
  await expect(page.getByRole('dialog').locator(':focus')).toHaveCount(1);
  await page.goBack();
  await expect(question).toBeHidden();
  // The back key passes over entries that a page adds without being touched. This click is such a
  // touch, and it presses no button.
  await page.getByRole('heading', { name: 'إكس أو' }).click();
  await page.goBack();
  // The last button of the dialog is the one that leaves the game: the title changes back to that
  // of the list of games.
  await page.getByRole('dialog').getByRole('button').last().click();
  await expect(page).toHaveTitle('الألعاب · نوفرة');
  await expect(page.locator('[aria-modal]')).toHaveCount(0);

  await page.goBack();
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  await page.getByRole('tab', { name: 'المتجر' }).click();
  // The reload leads from the store to the first screen. A single step back must then reach the
  // blank page, so the tab's entry may not remain as an extra step.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('only touches add to the browser’s history, and no more than the back key needs', async ({
  page,
}) => {
  await page.goto('/');
  const tab = (name: string) => page.getByRole('tab', { name });
  await expect(tab('الألعاب')).toBeVisible();
  // The back key skips entries that were added before the user touched the page.
  expect(await page.evaluate(() => history.state)).toBeNull();
  const length = () => page.evaluate(() => history.length);
  const before = await length();
  for (let round = 0; round < 4; round++) {
    await tab('الألعاب').click();
    await tab('المتجر').click();
    // Two tabs were tapped, yet one step back leads to the first screen and not to the games in
    // between.
    await page.goBack();
    await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  }
  // Four rounds make eight changes of tab but only three more entries. Going back keeps the
  // entries ahead until a new one replaces them, so later rounds can reuse their places instead of
  // adding to the length.
  expect(await length()).toBe(before + 3);
});

test.describe('a page whose first script could not be loaded', () => {
  const script = '**/_expo/static/js/web/index-*.js';
  let loads: number;
  test.beforeEach(async ({ page }) => {
    // The tests of this group share the counter, so it has to start from zero before each of them.
    loads = 0;
    page.on('load', () => (loads += 1));
    // Has to come before `goto`, so that the timers which the page sets while loading run on this
    // clock.
    await page.clock.install();
  });

  test('is loaded again as soon as the service answers', async ({ page, context }) => {
    // With `times: 1` only the first request fails. The reload then gets the real script, and the
    // app can start.
    await page.route(script, (route) => route.abort(), { times: 1 });
    await page.goto('/');
    await disconnect(page);
    // A whole minute without a connection must not cause a reload, so the count stays at 1 until
    // the service can be reached again.
    await page.clock.runFor(60_000);
    expect(loads).toBe(1);
    await context.setOffline(false);
    await page.clock.runFor(5000);
    await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
    expect(loads).toBe(2);
  });

  test('is loaded again only once a minute if that does not help', async ({ page }) => {
    await page.route(script, (route) => route.abort());
    await page.goto('/');
    await page.clock.runFor(5000);
    // The clock only makes the reload due. Loading itself takes real time, hence the polling.
    await expect.poll(() => loads).toBe(2);
    // This brings the page's time to about 45 seconds, still within the minute, so the count stays
    // at 2. The next 20 seconds lead to about 65, and the third load may follow.
    await page.clock.runFor(40_000);
    expect(loads).toBe(2);
    await page.clock.runFor(20_000);
    await expect.poll(() => loads).toBe(3);
  });
});

test('a running app is never loaded again, whatever fails in its page', async ({ page }) => {
  await page.clock.install();
  let loads = 0;
  page.on('load', () => (loads += 1));
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  // Two failures that have nothing to do with the app's first script: a script that does not exist
  // and an error reported to the window.
  await page.evaluate(() => {
    document.head.append(Object.assign(document.createElement('script'), { src: '/gone.js' }));
    reportError(new Error('A browser’s extension has failed.'));
  });
  // Two minutes are twice the pause between reloads in the group above, so a reload that was still
  // planned would have happened by now.
  await page.clock.runFor(120_000);
  expect(loads).toBe(1);
});

test('a screen that could not be fetched is fetched again by the next visit', async ({ page }) => {
  const code = '**/LazyScreens-*.js';
  await page.route(code, (route) => route.abort());
  await page.goto('/');
  // Another script takes very long to load, which alone is no reason to reload the page.
  await page.route('**/slow.js', () => {});
  await page.evaluate(() => {
    document.head.append(Object.assign(document.createElement('script'), { src: '/slow.js' }));
  });
  const games = page.getByRole('tab', { name: 'الألعاب' });
  await games.click();
  await expect(page.getByText('صار خطأ بهالشاشة')).toBeVisible();

  await page.getByRole('button', { name: 'رجوع' }).click();
  await expect(page.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  // From here on the file can be had again. If the app had remembered the failed attempt, the next
  // tap would show the error once more instead of asking again.
  await page.unroute(code);
  await games.click();
  await expect(page).toHaveTitle('الألعاب · نوفرة');
});

test('at the link to a table, the code of its screen loads along with that of the app', async ({
  page,
}) => {
  const asked: string[] = [];
  page.on('request', (one) => asked.push(new URL(one.url()).pathname));
  const isAsked = () => asked.some((file) => file.includes('/LazyScreens-'));
  // Never answered, so that the app itself cannot ask for more code.
  await page.route('**/index-*.js', () => {});
  for (const [address, expected] of [
    ['/s/ABCDEFGH', false],
    ['/game/0123456789AB', true],
    ['/de/play/0123456789AB', true],
  ] as const) {
    // Empties the array in place, since the listener and `isAsked` both hold this very array.
    asked.length = 0;
    // The app's script is never answered, so the load event would not come. The test goes on as
    // soon as the browser has received the start of the page.
    await page.goto(address, { waitUntil: 'commit' });
    // A requested font shows that the page has begun to ask for its files. Without this wait, the
    // expected `false` of the first address would hold before anything was requested.
    await expect.poll(() => asked.some((file) => file.endsWith('.ttf'))).toBe(true);
    await expect.poll(isAsked).toBe(expected);
  }
});

/**
 * Answers as an updated service does: its page names another script than the one that is running.
 */
const updated = (route: Route) =>
  route.fulfill({ body: '<script src="/_expo/static/js/web/new.js"></script>' });

test('a page from before an update is reloaded when a screen’s code is gone', async ({ page }) => {
  let gone = true;
  await page.route('**/LazyScreens-*.js', (route) =>
    gone ? route.fulfill({ status: 404 }) : route.continue(),
  );
  await page.goto('/');
  // A phone's browser may also reload a page by itself when the user returns to it.
  await page.reload();
  const games = page.getByRole('tab', { name: 'الألعاب' });
  await expect(games).toBeVisible();
  await page.evaluate(() => {
    const now = performance.now.bind(performance);
    // Moves the page's own time on by an hour (3,600,000 ms), as if it had been open that long.
    // The reload brings back the browser's function, as the change lives only in this document.
    performance.now = () => now() + 3_600_000;
  });
  // The first request for the page gets the answer of an updated service and, at the same moment,
  // makes the screen's code available again. `times: 1` lets the next request through to the real
  // service, so that the app can start there.
  await page.route('/', (route) => ((gone = false), updated(route)), { times: 1 });

  // The wait begins before the tap, otherwise a quick reload could be over before anyone listened
  // for it.
  const again = page.waitForEvent('load');
  await games.click();
  await again;
  // The reload ends on the first screen, so the tab has to be tapped again.
  await games.click();
  await expect(page).toHaveTitle('الألعاب · نوفرة');
});

test('a page whose code arrives incomplete is reloaded only once for each try of the user', async ({
  page,
}) => {
  const code = '**/LazyScreens-*.js';
  // The request itself succeeds, but its text breaks off in the middle of a function. The failure
  // therefore shows only when the browser parses the code.
  await page.route(code, (route) =>
    route.fulfill({ contentType: 'text/javascript', body: '__d(function () { return (' }),
  );
  let loads = 0;
  page.on('load', () => (loads += 1));
  // After each load, this link leads to a screen that needs the incomplete file.
  await page.goto('/game/0123456789AB');
  const failure = page.getByText('صار خطأ بهالشاشة');
  await expect(failure).toBeVisible();
  // One load is the visit and one the app's own attempt to help itself. After that it shows the
  // error instead of going round in circles.
  expect(loads).toBe(2);

  // The "Back" button leads to another screen that needs the incomplete file.
  const back = page.getByRole('button', { name: 'رجوع' });
  await back.click();
  await expect.poll(() => loads).toBe(3);
  await expect(failure).toBeVisible();
  // Asked again once the error is visible: the tap was worth one more load, and no fourth has
  // followed.
  expect(loads).toBe(3);

  await page.unroute(code);
  await back.click();
  await expect(page).toHaveTitle('الطاولة · نوفرة');
});

test('games on one phone have their pictures without a connection', async ({ page, context }) => {
  // A file enters `awaited` when it is requested and leaves it when it fails or finishes. Only
  // finished files move on to `fetched`.
  const fetched = new Set<string>();
  const awaited = new Set<string>();
  const fileOf = (request: Request) => new URL(request.url()).pathname;
  page.on('request', (request) => awaited.add(fileOf(request)));
  page.on('requestfailed', (request) => awaited.delete(fileOf(request)));
  page.on('requestfinished', (request) => {
    awaited.delete(fileOf(request));
    fetched.add(fileOf(request));
  });
  await page.clock.install();
  await page.goto('/');
  // This request is made by the test and not by the page, so it does not reach the listeners above
  // or count as fetched.
  const pictures: string[] = await (await context.request.get('/pictures.json')).json();
  const games = page.getByRole('tab', { name: 'الألعاب' });
  await games.click();
  await page.getByRole('tab', { name: 'النوفرات' }).click();

  // The connection is away when the pictures are due, and breaks off again while they are loaded.
  await disconnect(page);
  // Set up before the clock moves, because the request for the list fails while those ten seconds
  // pass.
  const failure = page.waitForEvent('requestfailed', (request) =>
    request.url().endsWith('/pictures.json'),
  );
  await page.clock.runFor(10_000);
  await failure;
  await context.setOffline(false);
  // One requested picture is enough: the connection breaks off while the others are still to come.
  await page.waitForRequest((request) => pictures.includes(fileOf(request)));
  await disconnect(page);
  // Waits until no request is open, so that the connection returns only after the break has taken
  // effect.
  await expect.poll(() => [...awaited]).toEqual([]);
  await context.setOffline(false);
  const open = () => pictures.filter((picture) => !fetched.has(picture));
  await expect.poll(open, { timeout: 60_000 }).toEqual([]);

  await disconnect(page);
  const lost = await page.evaluate(async (files) => {
    // `force-cache` accepts a stored answer of whatever age. Without a connection, a file that was
    // not kept makes `fetch` reject, and the null in its place marks it as lost.
    const isKept = (file: string) => fetch(file, { cache: 'force-cache' }).catch(() => null);
    const answers = await Promise.all(files.map(isKept));
    return files.filter((_, at) => !answers[at]?.ok);
  }, pictures);
  expect(lost).toEqual([]);
  // Starts to listen only here, so the failures caused on purpose above are not counted.
  const missing: string[] = [];
  page.on('requestfailed', (request) => missing.push(fileOf(request)));
  await games.click();
  await page.getByRole('button', { name: 'دومينو' }).first().click();
  await expect(page.getByRole('heading', { name: 'دومينو' })).toBeVisible();
  await page.getByRole('button', { name: 'رجوع للألعاب' }).click();
  await page.getByRole('button', { name: 'ورق نوفرة' }).first().click();
  await page.getByTestId('shedding-start').click();
  await expect(page.getByTestId(/^shedding-table-/)).toBeVisible();
  // Other requests may fail without a connection. Only pictures matter here.
  expect(missing.filter((file) => /\.(webp|png)$/.test(file))).toEqual([]);
});

test('pictures that could not be loaded appear once there is a connection', async ({ page }) => {
  const pictures = page.getByRole('tab').locator('img');
  await page.route(/\.(webp|png)$/, (route) => route.abort());
  await page.goto('/');
  await expect(page.getByRole('tab')).toHaveCount(4);
  // Lets the attempts to load the pictures run out first. Before that, a count of zero could
  // simply mean that none had been tried.
  await page.waitForLoadState('networkidle');
  await expect(pictures).toHaveCount(0);
  // Nothing reloads the page after this, so the app itself has to try the pictures again.
  await page.unrouteAll();
  await expect(pictures).toHaveCount(4);
});

test('a browser set to save data loads no pictures in advance', async ({ page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'connection', { value: { saveData: true } });
  });
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.clock.install();
  await page.goto('/');
  // Waits until the page has got as far as asking for code in advance. Otherwise the missing
  // request for pictures could just mean that it was too early.
  await expect.poll(() => asked.some((file) => file.includes('/LazyScreens-'))).toBe(true);
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await expect(page).toHaveTitle('الألعاب · نوفرة');
  await page.clock.runFor(10_000);
  expect(asked).not.toContain('/pictures.json');
});

/** Lets time pass in small steps, so that the page can react in between. */
async function passTime(page: Page): Promise<void> {
  for (let second = 0; second < 10; second++) await page.clock.runFor(1000);
}

for (const tab of ['الألعاب', 'الليلة']) {
  test(`the pictures of the games wait until a guest has more than an invitation to answer: ${tab}`, async ({
    page,
    request,
  }) => {
    const asked: string[] = [];
    page.on('request', (one) => asked.push(new URL(one.url()).pathname));
    await page.clock.install();
    const screens = page.waitForEvent('requestfinished', (one) =>
      one.url().includes('/LazyScreens-'),
    );
    await page.goto(`/s/${await invitation(request)}`);
    // Before the other screens' code has run, no pictures would be loaded anyway.
    await screens;
    // The removed script element serves as the sign that the code has run. A finished request
    // alone would be too early for that.
    await expect(page.locator('script[src*="/LazyScreens-"]')).toHaveCount(0);
    await passTime(page);
    expect(asked).not.toContain('/pictures.json');

    await page.getByRole('tab', { name: tab }).click();
    await expect(page.getByRole('tab', { name: tab, selected: true })).toBeVisible();
    await passTime(page);
    await expect.poll(() => asked).toContain('/pictures.json');
  });
}

test('the pictures of the games do not hold up the code of the other screens', async ({
  page,
  request,
}) => {
  const asked: string[] = [];
  page.on('request', (one) => asked.push(new URL(one.url()).pathname));
  let deliver = () => {};
  const delivered = new Promise<void>((resolve) => (deliver = resolve));
  await page.route('**/LazyScreens-*.js', async (route) => {
    await delivered;
    await route.continue();
  });
  await page.clock.install();
  await page.goto(`/s/${await invitation(request)}`);
  const tonight = { name: 'الليلة' };
  await page.getByRole('tab', tonight).click();
  await expect(page.getByRole('tab', { ...tonight, selected: true })).toBeVisible();
  await passTime(page);
  expect(asked).not.toContain('/pictures.json');

  deliver();
  // Loading the released code takes real time, which the page's clock does not cover. Each attempt
  // therefore lets another ten seconds pass until the list has been requested.
  await expect(async () => {
    await passTime(page);
    expect(asked).toContain('/pictures.json');
  }).toPass();
});
