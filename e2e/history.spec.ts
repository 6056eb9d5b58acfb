import { expect, test } from '@playwright/test';

import type { GameResult } from '@/contracts/results';
import { historyCopy } from '@/games/history/copy';
import { shareCopy } from '@/games/share/copy';

import { browserWith, browserWithoutAccount, entryName } from './device';
import { expectNoFlaws } from './looks';

const words = historyCopy.ar;
const names = ['ليلى', 'Grandfather Maximilian', 'سلمى', 'Omar', 'نور'];
const player = (place: number) => `a0000000-0000-4000-8000-00000000000${place}`;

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

test('a finished game is found in the hall of fame, and gone once it is cleared', async ({
  page,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const enter = async () => {
    await page.goto('/');
    await page.getByRole('tab', { name: 'أنا' }).click();
    await button('الإعدادات').first().click();
    await button(words.title).click();
  };
  await enter();
  await expect(button(words.details)).toBeVisible();
  await expectNoFlaws(page.locator('#root'));

  await button(words.details).click();
  await expect(page.getByText('Grandfather Maximilian')).toBeVisible();
  await expect(button(shareCopy.ar.results)).toBeVisible();
  await expectNoFlaws(page.locator('#root'));

  await button(words.back).click();
  await button(words.clear).click();
  await expect(page.getByText(words.confirm)).toBeVisible();
  await button(words.clear).click();
  await expect(page.getByText(words.empty)).toBeVisible();
  await enter();
  await expect(page.getByText(words.empty)).toBeVisible();
});
