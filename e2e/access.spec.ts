/*
 * Walks through the app in Arabic and German and checks the screens on the way with axe and a
 * contrast measurement. The screens are checked by `expectAccess`, which enlarges the window for
 * the check and then sets it to 360 by 800, so that a test can go on from the same page. Steps
 * find controls by the words of the language under test, by test id or by position, so they depend
 * on the order of some controls. In the last walk, the host's invitation link leads a second phone
 * to the same evening. Single pieces follow, in Arabic only.
 */
import { expect, type Page } from '@playwright/test';
import axe from 'axe-core';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { playCopy } from '@/app/home/play-copy';
import { TEMPLATES } from '@/contracts/locales';
import { xoCopy } from '@/games/xo/copy';
import { bringCopy } from '@/gatherings/bring/copy';
import { gatheringFilterCopy } from '@/gatherings/copy/filter';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { createStepsCopy, invitationCopy } from '@/gatherings/create/copy';
import { placeCopy } from '@/gatherings/place/copy';
import { levelWords } from '@/progression/level-copy';
import { copy } from '@/words/app/copy';
import { lobbyCopy } from '@/words/lobby';
import { partyCopy } from '@/words/party';
import { roomCopy } from '@/words/room';
import { tableWords } from '@/words/trick-words';

import { expectContrast } from './contrast';
import { browserWith, entryName, newBrowser } from './device';
import { openKit } from './kit';
import { skipIntro } from './online-table';
import { test } from './phones';

const XO = { ar: 'إكس أو', de: 'Drei gewinnt' };

/**
 * Makes the window higher, so that less content is scrolled out of view: only visible parts can be
 * checked.
 */
async function growToContent(page: Page) {
  const hidden = await page.evaluate(() => {
    const areas = Array.from(document.querySelectorAll('*')).filter((area) =>
      /auto|scroll/.test(getComputedStyle(area).overflowY),
    );
    // The largest hidden height is enough, not the sum, since areas grow together with the window.
    // The 0 covers a page without scrolling areas, for which `Math.max` would return -Infinity.
    return Math.max(0, ...areas.map((area) => area.scrollHeight - area.clientHeight));
  });
  // An area that hides 500 pixels gives a window 1300 high, and none gets higher than 6800. The
  // sum starts from 800, the height that `expectAccess` restores.
  if (hidden > 0) await page.setViewportSize({ width: 360, height: 800 + Math.min(hidden, 6000) });
}

/** Expects the page to work with a screen reader, and to be readable with poor eyesight. */
async function expectAccess(page: Page) {
  await growToContent(page);
  // Defines `axe` on the page's `window`. Loading another page discards it, so it is added anew
  // for each check.
  await page.evaluate(axe.source);
  const violations = () =>
    page.evaluate(async () => {
      // This function runs in the browser, where the import above does not exist; only its type is
      // used here.
      const { violations: found } = await (window as unknown as { axe: typeof axe }).axe.run({
        runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
        rules: {
          // A button may show "EN" and have the whole words "Change language" as its name.
          'label-content-name-mismatch': { enabled: false },
          // `expectContrast` measures this instead, also on gradients and pictures.
          'color-contrast': { enabled: false },
        },
      });
      // Plain strings can leave the browser, and a failed poll then prints the broken rule with
      // the HTML concerned.
      return found.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join(' | ')}`);
    });
  // Polls, because a dialog is marked as such only once it has faded in.
  await expect.poll(violations).toEqual([]);
  // Has to come before the window shrinks again, or content further down would be out of view.
  await expectContrast(page);
  await page.setViewportSize({ width: 360, height: 800 });
}

/**
 * Playwright ignores `exact` for a regular expression, so a name from `starting` may go on after
 * the text.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

for (const lang of ['ar', 'de'] as const) {
  test.describe(`accessible in "${lang}"`, () => {
    test.use({ locale: lang, deviceScaleFactor: 2 });

    const words = copy[lang];
    // Allows signs or an icon before the text. The text becomes part of the pattern as it is, so
    // it must not contain characters with a special meaning there.
    const starting = (text: string) => new RegExp(`^\\W*${text}`);

    test('the tabs, the settings and a game', async ({ page }) => {
      await page.goto('/');
      const tabs = page.getByRole('tablist').last().getByRole('tab');
      // `all()` below does not wait, so the tabs must be there before it lists them.
      await expect(tabs).toHaveCount(4);
      for (const one of await tabs.all()) {
        await one.click();
        // Without this wait, the check could still see the tab before.
        await expect(one).toHaveAttribute('aria-selected', 'true');
        await expectAccess(page);
      }
      await button(page, levelWords(lang).settings).first().click();
      await expectAccess(page);

      await tabs.nth(1).click();
      await button(page, starting(XO[lang])).first().click();
      for (const [seat, name] of ['Lina', 'Omar'].entries()) {
        await page.getByLabel(`${partyCopy[lang].player} ${seat + 1}`, { exact: true }).fill(name);
      }
      await expectAccess(page);
      await button(page, partyCopy[lang].start).click();
      await expect(page.getByRole('heading', { name: xoCopy[lang].turn })).toBeVisible();
      await expectAccess(page);
    });

    // `place` is the position of the game's radio button on the first page, so this list must keep
    // the order of those buttons.
    for (const [place, game] of ['trix', 'tarneeb', 'colour cards'].entries()) {
      test(`a table of ${game}, from the lobby on`, async ({ page }) => {
        await page.goto('/');
        await page.getByRole('radio').nth(place).click();
        await button(page, lobbyCopy[lang].solo).click();
        await page.getByRole('textbox').first().fill('Lina');
        await expectAccess(page);
        // The same words name two buttons in turn: the first click leads to the field for the
        // name, this one goes on with the name filled in.
        await button(page, lobbyCopy[lang].solo).click();
        await skipIntro(page, lang);
        await expectAccess(page);
        await button(page, tableWords[lang].menu).click();
        // Otherwise the check could pass on the table alone, before the menu is open.
        await expect(page.getByRole('dialog')).toBeVisible();
        await expectAccess(page);
      });
    }

    test('the score book', async ({ page }) => {
      await page.goto('/');
      await button(page, playCopy[lang].openBook).click();
      await expectAccess(page);
      for (const id of ['game-other', 'mode-solo', 'player-add'])
        await page.getByTestId(id).click();
      // The names go into the first three text boxes by position, so `player-add` has to be
      // clicked before.
      for (const [seat, name] of ['Lina', 'Omar', 'Rami'].entries()) {
        await page.getByRole('textbox').nth(seat).fill(name);
      }
      await expectAccess(page);
      await page.getByTestId('setup-play').click();
      await expectAccess(page);
      await page.getByTestId('board-record').click();
      await expectAccess(page);
    });

    test('a lobby', async ({ page }) => {
      await page.goto('/');
      await button(page, playCopy[lang].friends).click();
      await page.getByRole('textbox').first().fill('Lina');
      await expectAccess(page);
      await button(page, roomCopy[lang].create).click();
      await expect(page.getByTestId('card-lobby')).toBeVisible();
      await expectAccess(page);
      for (const sheet of ['lobby-settings', 'lobby-invite']) {
        await page.getByTestId(sheet).click();
        await expect(page.getByRole('dialog')).toBeVisible();
        await expectAccess(page);
        await page.keyboard.press('Escape');
        // A sheet that is still closing would count as the next one's dialog, and the check would
        // run too early.
        await expect(page.getByRole('dialog')).toBeHidden();
      }
    });

    test('gatherings of all occasions, each on its picture', async ({
      openPhone,
      request,
      baseURL,
    }) => {
      // A random address lets the test run again on the same service without meeting an account
      // that exists.
      const host = { email: `${crypto.randomUUID()}@example.com`, password: 'tea at seven' };
      const { token } = await (await request.post('/api/account/signup', { data: host })).json();
      // Shared by the gatherings of all templates. 90,000,000 ms are 25 hours, so they lie in the
      // future.
      const evening = {
        name: 'Cards at ours',
        // So long that it reaches the brightest part of the picture.
        city: 'Llanfairpwllgwyngyll gogerychwyrndrobwll',
        locale: lang,
        hostName: 'Lina',
        startsAt: new Date(Date.now() + 90_000_000).toISOString(),
      };
      const headers = { authorization: `Bearer ${token}` };
      for (const template of TEMPLATES) {
        const data = { ...evening, template };
        // Stops here if the service refuses a gathering, rather than later at a wrong number of
        // buttons.
        expect((await request.post('/api/nuvra', { data, headers })).ok()).toBe(true);
      }
      // The token from the signup is in storage before the app opens, so the test needs no login
      // form to see the gatherings of this account.
      const page = await openPhone({
        storageState: browserWith(baseURL!, {
          [entryName('web-account', 'web-account-gate.v1')]: '1',
          [entryName('web-account', 'web-account.token.v1')]: token,
        }),
      });
      await page.goto('/');
      await button(page, starting(gatheringFilterCopy[lang].viewAll)).click();
      // Waits until the whole list is drawn, so that no template escapes the check.
      await expect(button(page, words.viewGathering)).toHaveCount(TEMPLATES.length);
      await expectAccess(page);
    });

    test('an evening, for its host and a guest', async ({ openPhone }) => {
      // Triples the time limit, because two phones go through many screens here.
      test.slow();
      const host = await openPhone({ storageState: newBrowser });
      await host.goto('/');
      await button(host, accountScreenCopy[lang].createAccount).click();
      await expectAccess(host);
      const account = accountCopy[lang];
      await host
        .getByLabel(account.email, { exact: true })
        .fill(`${crypto.randomUUID()}@example.com`);
      await host.getByLabel(account.password, { exact: true }).fill('tea at seven');
      await button(host, account.submitSignup).click();

      await button(host, words.create).click();
      const steps = createStepsCopy[lang];
      await host.getByRole('radio', { name: words.cards, exact: true }).click();
      await host.getByLabel(words.name, { exact: true }).fill('Lumora');
      await host.getByLabel(invitationCopy[lang].hostName).fill('Lina');
      await expectAccess(host);
      await button(host, steps.next).click();
      await host.getByLabel(words.city, { exact: true }).fill('Amsterdam');
      await host.getByLabel(placeCopy[lang].address).fill('Keizersgracht 12');
      await expectAccess(host);
      await button(host, steps.next).click();
      await expectAccess(host);
      await button(host, steps.send).click();

      const link = host.getByText(/\/s\/[A-Z0-9]{8}$/).first();
      // The pattern above ends in exactly eight characters, so a text ending in "/s/AB12CD34"
      // gives "AB12CD34". It is read before Escape closes the view.
      const code = (await link.textContent())!.slice(-8);
      await expectAccess(host);
      await host.keyboard.press('Escape');

      const page = nuvraPageCopy[lang];
      const guest = await openPhone();
      await guest.goto(`/s/${code}`);
      await expectAccess(guest);
      await button(guest, words.yes).click();
      await guest.getByLabel(words.yourName, { exact: true }).fill('Omar');
      await expectAccess(guest);
      await button(guest, words.saveRsvp).click();
      await expect(guest.getByText(words.saved).first()).toBeVisible();

      const slots = [page.slotGuests, page.slotFood, page.slotNight, page.slotDetails];
      // Host and guest open the same four tabs, but may see different things there, so both are
      // checked.
      for (const phone of [host, guest]) {
        for (const slot of slots) {
          await tab(phone, slot).click();
          await expectAccess(phone);
        }
      }
      // The loop has left the host on `slotDetails`, where this step begins.
      await button(host, page.edit).click();
      await expectAccess(host);
      await tab(host, page.slotFood).click();
      await button(host, bringCopy[lang].add).click();
      await expectAccess(host);
    });
  });
}

// These tests stand outside the loop over languages, so the language is passed to `openKit`.
for (const part of ['ui', 'games', 'share', 'levels', 'progression', 'table']) {
  test(`the pieces of "${part}" are accessible`, async ({ page }) => {
    await openKit(page, part, 'ar');
    await expectAccess(page);
  });
}
