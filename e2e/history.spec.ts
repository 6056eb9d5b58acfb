/*
 * Tests the list of finished games in a browser whose local storage already holds one. The first
 * test opens that game, clears the list and loads the page again to see that it stays empty. The
 * second uses two pages of one context, which share their storage, and accounts created directly
 * through the service, whose history it reads back there.
 */
import { type APIRequestContext, expect, type Page, test } from '@playwright/test';

import type { GameResult } from '@/contracts/results';
import { historyCopy } from '@/games/history/copy';
import { shareCopy } from '@/games/share/copy';

import { browserWith, browserWithoutAccount, entryName } from './device';
import { expectNoFlaws } from './looks';

const words = historyCopy.ar;
const names = ['ليلى', 'Grandfather Maximilian', 'سلمى', 'Omar', 'نور'];
/**
 * The place fills the last digit, so the id keeps the length of a UUID only for places 0 to 9.
 */
const player = (place: number) => `a0000000-0000-4000-8000-00000000000${place}`;

/**
 * Scores fall with the place: the player at place 3 gets avatar 6 and score 37, and the user, at
 * place 0, has the highest, 40.
 */
const ludo: GameResult = {
  id: '0123456789AB',
  game: 'ludo',
  finishedAt: '2026-03-05T19:30:00.000Z',
  selfId: player(0),
  players: names.map((name, place) => ({
    id: player(place),
    name,
    avatarId: place + 3,
    score: 40 - place,
  })),
};

test.use({
  storageState: async ({ baseURL }, provide) => {
    const { name, value } = browserWithoutAccount(baseURL!).origins[0].localStorage[0];
    const kept = (key: string) => entryName(`game-history:${baseURL}`, key);
    const history = {
      [kept('index.v1')]: JSON.stringify([ludo.id]),
      [kept(`result.${ludo.id}`)]: JSON.stringify(ludo),
    };
    await provide(browserWith(baseURL!, { [name]: value, ...history }));
  },
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function openSettings(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'أنا' }).click();
  await button(page, 'الإعدادات').first().click();
}

async function enter(page: Page) {
  await openSettings(page);
  await button(page, words.title).click();
}

/**
 * The same label is clicked twice, first to ask and then to confirm. Without the wait in between,
 * the second click could come before the question.
 */
async function clear(page: Page) {
  await button(page, words.clear).click();
  await expect(page.getByText(words.confirm)).toBeVisible();
  await button(page, words.clear).click();
}

test('a finished game is found in the hall of fame, and gone once it is cleared', async ({
  page,
}) => {
  await enter(page);
  await expect(button(page, words.details)).toBeVisible();
  await expectNoFlaws(page.locator('#root'));

  await button(page, words.details).click();
  await expect(page.getByText('Grandfather Maximilian')).toBeVisible();
  await expect(button(page, shareCopy.ar.results)).toBeVisible();
  await expectNoFlaws(page.locator('#root'));

  await button(page, words.back).click();
  await clear(page);
  await expect(page.getByText(words.empty)).toBeVisible();
  await enter(page);
  await expect(page.getByText(words.empty)).toBeVisible();
});

const password = 'tea at seven';

/** Creates an account that has won a game of xo, and returns its address and its session. */
async function winner(request: APIRequestContext) {
  const email = `${crypto.randomUUID()}@example.com`;
  const signUp = await request.post('/api/account/signup', { data: { email, password } });
  const headers = { authorization: `Bearer ${(await signUp.json()).token}` };
  // Another id and game keep this result distinct from the one in local storage.
  const data = { ...ludo, id: 'FEDCBA987654', game: 'xo' };
  expect((await request.put('/api/account/history', { data, headers })).ok()).toBe(true);
  return { email, headers };
}

async function logIn(page: Page, email: string) {
  await button(page, 'حساب جديد / تسجيل الدخول').click();
  await button(page, 'تسجيل الدخول').click();
  await page.getByLabel('الإيميل', { exact: true }).fill(email);
  await page.getByLabel('كلمة السر', { exact: true }).fill(password);
  await button(page, 'مندخل ومنكمّل').click();
  await expect(page.getByText(email)).toBeVisible();
}

test('a user who has logged in in another tab keeps their history when this tab clears that of the user before', async ({
  page,
  context,
  request,
}) => {
  const [lina, omar] = [await winner(request), await winner(request)];
  const other = await context.newPage();
  await openSettings(other);
  await logIn(other, lina.email);
  await enter(page);
  // Two games: ludo from local storage and xo from the account.
  await expect(button(page, words.details)).toHaveCount(2);

  // The first page is not loaded again while the user changes, so it was opened under one account
  // and clears under another.
  await button(other, 'تسجيل الخروج').click();
  await logIn(other, omar.email);
  await clear(page);
  await expect(page.getByText(words.confirm)).toBeHidden();
  // Asks with the second user's own token, so the answer does not depend on what either page
  // shows.
  const history = await request.get('/api/account/history', { headers: omar.headers });
  expect((await history.json()).results).toHaveLength(1);
  await expect(button(page, words.details)).toHaveCount(2);
});
