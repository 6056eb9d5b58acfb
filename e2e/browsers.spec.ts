/*
 * Checks that the web app copes with older browsers and with those that forbid storage. One test
 * reads the built scripts from `dist/web`, so a build has to exist before it runs, and searches
 * each module with `faultsOf`. Others change the browser by an init script before the page loads:
 * they remove functions or make `localStorage` throw. The search and the removal share the list
 * `missing`, so an entry added there affects both.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { expect, test } from '@playwright/test';
import { parse } from 'acorn';
import sharp from 'sharp';

import { localSessionCopy } from '@/games/session/copy';
import { sheddingDurableCopy } from '@/games/shedding/saved-copy';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';

import { invitation } from './invitation';

// Nothing is stored, as for a guest who sees the app for the first time through an invitation.
test.use({ locale: 'en', storageState: { cookies: [], origins: [] } });

/**
 * Functions that Safari 15.4, Firefox 104 or Chrome 97 lacks. A few, such as the `union` of sets,
 * are left out: other objects have functions of the same name, and the search cannot tell them
 * apart.
 */
const missing = `
  structuredClone requestIdleCallback Response.json Promise.try Promise.withResolvers
  URL.canParse URL.parse AbortSignal.any AbortSignal.timeout AbortSignal.prototype.throwIfAborted
  Array.fromAsync Array.prototype.toReversed Array.prototype.toSorted Array.prototype.toSpliced
  Array.prototype.with Iterator.from Map.groupBy Map.prototype.getOrInsert Object.groupBy
  Set.prototype.difference Set.prototype.isSubsetOf Set.prototype.isSupersetOf
  String.prototype.isWellFormed String.prototype.toWellFormed RegExp.escape
  Error.captureStackTrace Error.isError Intl.DurationFormat Intl.Segmenter Intl.supportedValuesOf
  CanvasRenderingContext2D.prototype.roundRect Element.prototype.checkVisibility
  Headers.prototype.getSetCookie
`
  .trim()
  .split(/\s+/);

/**
 * Look-behind in regular expressions, static blocks in classes, and the newer methods of iterators.
 */
const tooNew = [/\(\?<[=!]/, /\bstatic\s*\{/, /\.(?:values|keys|entries)\(\)\.(?!next\b)\w+/];

/**
 * Yields the features in a module that older browsers lack. The module may call a missing function
 * if it also checks whether the function exists.
 */
function* faultsOf(module: string) {
  // `exec` returns null without a match, which yields nothing. The patterns have no capturing
  // groups, so a match yields just the text that was found.
  for (const pattern of tooNew) yield* pattern.exec(module) ?? [];
  for (const path of missing) {
    // For a method, only the part after `prototype` is kept, as the object before it can have any
    // name: `Array.prototype.toSorted` becomes `\.toSorted`. A static function keeps its owner, as
    // in `URL\.canParse`.
    const name = path.replace(/^.*\.prototype/, '').replaceAll('.', '\\.');
    const uses = module.match(new RegExp(`${name}\\b\\(?`, 'g')) ?? [];
    // A use without a bracket after it, such as `typeof structuredClone`, counts as the check for
    // existence. Only a module in which every use is a call is reported.
    if (uses.length > 0 && uses.every((use) => use.endsWith('('))) yield path;
  }
}

test('the scripts use no features that older browsers lack', () => {
  const folder = 'dist/web/_expo/static/js/web';
  const scripts = readdirSync(folder)
    .filter((name) => name.endsWith('.js'))
    .map((name) => readFileSync(join(folder, name), 'utf8'));
  // With no scripts, the checks below would pass without having looked at anything.
  expect(scripts).not.toEqual([]);
  // `parse` throws on syntax newer than ES2022, which fails the test.
  for (const script of scripts) parse(script, { ecmaVersion: 2022 });
  // Each module of the bundle starts with `__d(` on a new line. Searching them one by one keeps a
  // check in one module from excusing a call in another.
  const modules = scripts.flatMap((script) => script.split(/^__d\(/m));
  expect(modules.flatMap((module) => [...faultsOf(module)])).toEqual([]);
});

test('in a browser that is too old, the page says so and what helps, instead of showing the app', async ({
  page,
}) => {
  // Lacking this one function is enough for the page to count the browser as too old.
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'findLast'));
  await page.goto('/s/ABCDEFGH', { waitUntil: 'commit' });
  await expect(page.getByText('المتصفح قديم')).toBeVisible();
  await expect(page.getByText('This browser is too old')).toBeVisible();
  // `__r` is the bundle's function for loading modules, so its absence shows that the app's
  // scripts have not run.
  expect(await page.evaluate(() => '__r' in window)).toBe(false);
});

test('an iPhone’s home screen gets the app’s icon, also from an invitation', async ({
  page,
  request,
}) => {
  await page.goto('/de/s/ABCDEFGH', { waitUntil: 'commit' });
  const icon = await page.locator('link[rel="apple-touch-icon"]').getAttribute('href');
  // The address of the icon may be relative, so it is resolved against that of the page.
  const { width, height, hasAlpha } = await sharp(
    await (await request.get(new URL(icon!, page.url()).href)).body(),
  ).metadata();
  // An iPhone would fill transparent parts with black.
  expect({ width, height, hasAlpha }).toEqual({ width: 180, height: 180, hasAlpha: false });
});

/**
 * Runs in the page, so it can use nothing from this module and gets the list as an argument.
 * `Set.prototype.difference` is split into the owner `Set.prototype` and the name `difference`;
 * for `structuredClone`, the owner is `window`. An owner that the browser lacks gives undefined
 * and is skipped.
 */
const takeAway = (paths: string[]) => {
  for (const path of paths) {
    const names = path.split('.');
    const name = names.pop()!;
    const owner = names.reduce<object | undefined>(
      (from, key) => from && Reflect.get(from, key),
      window,
    );
    if (owner) Reflect.deleteProperty(owner, name);
  }
};
const forbidStorage = () => {
  const get = () => {
    throw new DOMException('Cookies are blocked', 'SecurityError');
  };
  // Merely reading `window.localStorage` throws, before any of its methods can be called, so code
  // that guards only `getItem` or `setItem` would still fail.
  Object.defineProperty(window, 'localStorage', { get });
};

for (const [kind, prepare] of [
  ['lacks what is newer', takeAway],
  ['forbids storage', forbidStorage],
] as const) {
  test(`a browser that ${kind} opens an invitation and keeps the answer`, async ({
    page,
    request,
  }) => {
    // Both kinds share this call; `forbidStorage` takes no parameter and ignores the list.
    await page.addInitScript(prepare, missing);
    await page.goto(`/s/${await invitation(request)}`);
    const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
    await tap('I’m coming');
    await page.getByLabel('Your name', { exact: true }).fill('Omar');
    await tap('Save my reply');
    await expect(page.getByText('Your RSVP is saved')).toBeVisible();
    // Leaves the tab and returns to it, so the reply must come from what the app has kept and not
    // from the form just sent.
    await page.getByRole('tab', { name: 'Games', exact: true }).click();
    await page.getByRole('tab', { name: 'Gatherings', exact: true }).click();
    await expect(page.getByText('Your reply: I’m coming')).toBeVisible();
  });
}

test('where storage is forbidden, no game says that it is saved', async ({ page }) => {
  await page.addInitScript(forbidStorage);
  const words = scoreCopy.en;
  const isUnsaved = () => expect(page.getByText(words.unsaved)).toBeVisible();
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  // Starts from the first page for each game and has to continue as a guest again, since that
  // choice could not be stored.
  const open = async (game: RegExp, notice: string) => {
    await page.goto('/');
    await tap('Continue as guest');
    await page.getByRole('tab', { name: 'Games' }).click();
    await tap(game);
    await expect(page.getByText(notice)).toBeVisible();
    await tap(words.playUnsaved);
  };

  await open(/^Score Book/, words.unavailable);
  await isUnsaved();
  await open(/^Lumora Cards/, sheddingDurableCopy.en.unavailable);
  await isUnsaved();
  await open(/^Tic-tac-toe/, localSessionCopy.en.unavailable);
  await page.getByLabel('Player 1', { exact: true }).fill('Lina');
  await page.getByLabel('Player 2', { exact: true }).fill('Omar');
  await tap(partyCopy.en.start);
  await isUnsaved();
});
