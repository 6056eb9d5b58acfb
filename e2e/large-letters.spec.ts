/*
 * Checks in three languages that narrow windows, as they remain when a browser enlarges its pages,
 * cut or break no words. The widths come from dividing by 1.3: 360 leaves 277, and 340 leaves 262.
 * The tests look at the answers and tabs of an invitation, at its list of finished games and at
 * the home page, and leave the judgement to `expectWholeTexts`.
 */
import { expect, test } from '@playwright/test';

import { playCopy } from '@/app/home/play-copy';
import type { GatheringTableList } from '@/contracts/gathering-tables';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { copy } from '@/words/app/copy';

import { invitation } from './invitation';
import { expectWholeTexts } from './looks';

// What a browser that enlarges pages by 130 % leaves of a phone with a width of 360.
test.use({ viewport: { width: 277, height: 615 } });

for (const locale of ['ar', 'de', 'fr'] as const) {
  test.describe(`in "${locale}"`, () => {
    test.use({ locale });

    test('large letters take no word from an answer, and break no tab', async ({
      page,
      request,
    }) => {
      await page.goto(`/s/${await invitation(request)}`);
      for (const answer of ['yes', 'maybe', 'no'] as const) {
        // The labels come from the app's own texts, so a new wording is tested without a change
        // here.
        const button = page.getByRole('button', { name: copy[locale][answer], exact: true });
        await expectWholeTexts(button);
      }
      const tabs = page.getByRole('tablist').first().getByRole('tab');
      // `all` takes the tabs that exist at that moment, so without this check the loop could pass
      // with none.
      await expect(tabs).toHaveCount(4);
      for (const tab of await tabs.all()) await expectWholeTexts(tab);
    });

    test('the button beside a finished game breaks no word', async ({ page, request }) => {
      const expiresAt = new Date(Date.now() + 3_600_000).toISOString();
      const table = { code: '0123456789AB', phase: 'finished', playerCount: 3, expiresAt } as const;
      const games = [
        { ...table, game: 'banned' },
        { ...table, game: 'proverb', code: '0123456789AC' },
      ] as const;
      const list: GatheringTableList = { games: [...games], ended: false };
      // The list is replaced before the page opens, so the page never sees the service's own
      // answer.
      await page.route('**/api/nuvra/*/games', (route) => route.fulfill({ json: list }));
      await page.goto(`/s/${await invitation(request)}`);
      await page.getByRole('tab', { name: nuvraPageCopy[locale].slotNight, exact: true }).click();
      // Each finished game shows its three players, so this waits until both rows are drawn before
      // anything is measured.
      await expect(page.getByText(/^3\D+ · /)).toHaveCount(games.length);
      // The first width is that of the enlarged page, and the others are those of phones without
      // enlargement.
      for (const width of [277, 340, 360, 375, 390]) {
        await page.setViewportSize({ width, height: 700 });
        await expectWholeTexts(page.getByRole('main'));
      }
    });

    test('large letters break no word of the home page', async ({ page }) => {
      // The same for a phone with a width of 340.
      await page.setViewportSize({ width: 262, height: 538 });
      await page.goto('/');
      await expect(page.getByText(playCopy[locale].friends)).toBeVisible();
      await expectWholeTexts(page.getByRole('main'));
    });
  });
}
