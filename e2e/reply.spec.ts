/*
 * Tests the page of an invitation as guests use it on a phone. One group opens it in each locale
 * and in three window sizes and checks that the form is in view and uncovered. The other group
 * replies by touch in a single small window and follows what happens to the reply: saving,
 * correcting, adding a second person and listing dishes. Each test asks for an invitation of its
 * own and opens it by its code.
 */
import { expect, type Locator, test } from '@playwright/test';

import { LOCALES } from '@/contracts/locales';
import { copy } from '@/words/app/copy';

import { invitation } from './invitation';

/** Expects that a finger in the middle of each part touches it, and nothing that lies above it. */
async function expectUncovered(...parts: Locator[]) {
  for (const part of parts) {
    // The whole part has to be in the window first: for a point outside it, elementFromPoint
    // returns null, and the check below could not succeed.
    await expect(part).toBeInViewport({ ratio: 1 });
    const isOnTop = () =>
      part.evaluate((element) => {
        const { x, y, width, height } = element.getBoundingClientRect();
        // A hit on the element itself or on something inside it, such as the text of a button,
        // counts. A bar or layer lying over its middle gives false.
        return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      });
    // Right after the page has opened, it ignores the mouse for a moment.
    await expect.poll(isOnTop).toBe(true);
  }
}

// What the browsers of small phones leave of their screens.
const windows = [
  { width: 340, height: 700 },
  { width: 360, height: 640 },
  { width: 390, height: 664 },
];

for (const locale of LOCALES) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale });

    test('guests see who invites them, and the whole form with its button', async ({
      page,
      request,
    }) => {
      const link = `/s/${await invitation(request, { name: 'Cards and cake at our new place' })}`;
      const { yes, maybe, no, saveRsvp, yourName, adults, kids } = copy[locale];
      // One invitation serves all three sizes, but the page is opened anew after each change, so
      // nothing is left scrolled from the size before.
      for (const viewport of windows) {
        await page.setViewportSize(viewport);
        await page.goto(link);
        await expectUncovered(
          page.getByText(/Lina/).first(),
          ...[yourName, adults, kids].map((name) => page.getByLabel(name, { exact: true })),
          ...[yes, maybe, no, saveRsvp].map((name) =>
            page.getByRole('button', { name, exact: true }),
          ),
        );
      }
    });
  });
}

test.describe('on a small phone', () => {
  test.use({ locale: 'en', viewport: windows[1], hasTouch: true });

  test('guests read that their reply is saved, and can correct it at once', async ({
    page,
    request,
  }) => {
    await page.goto(`/s/${await invitation(request)}`);
    const name = page.getByLabel('Your name');
    const save = page.getByRole('button', { name: 'Save my reply' });
    await name.fill('Omar');
    await page.getByRole('button', { name: 'Can’t make it' }).tap();
    await save.tap();
    // The confirmation has to be in view without scrolling, while the entry in the list only has
    // to exist.
    await expect(page.getByText('Your RSVP is saved')).toBeInViewport({ ratio: 1 });
    await expect(page.getByText('Omar · Can’t make it')).toBeAttached();

    // The longer form of the same name is saved without a question; a different name, Salma in the
    // next test, brings up the dialog.
    await name.fill('Omar K.');
    await save.tap();
    await expect(page.getByText('Omar K. · Can’t make it')).toBeAttached();
  });

  test('whoever replies for a second person is asked first, and a slow double tap answers nothing', async ({
    page,
    request,
  }) => {
    await page.goto(`/s/${await invitation(request)}`);
    const name = page.getByLabel('Your name');
    const save = page.getByRole('button', { name: 'Save my reply' });
    const question = page.getByRole('dialog', { name: /^One reply per phone/ });
    await name.fill('Omar');
    await save.tap();
    await expect(page.getByText('Omar · I’m coming')).toBeAttached();

    await name.fill('Salma');
    // The button then lies where the first answer appears.
    await page.mouse.move(180, 300);
    await page.mouse.wheel(0, 200);
    /** After a dialog has opened or closed, taps are ignored for a moment. */
    const rest = () => page.waitForTimeout(1000);
    // Both a quick second tap, after 150 ms, and a slow one, after 450 ms, have to leave the
    // question open.
    for (const gap of [150, 450]) {
      await rest();
      const { x, y, width, height } = (await save.boundingBox())!;
      // Taps go to a fixed point instead of a locator, because the second one has to land there
      // even when the dialog covers the button. A locator would wait until the button is free
      // again.
      const tapThere = () => page.touchscreen.tap(x + width / 2, y + height / 2);
      await tapThere();
      await page.waitForTimeout(gap);
      await tapThere();
      // toBeVisible succeeds as soon as it sees the dialog, so this gives a wrongly accepted
      // answer time to close it first.
      await page.waitForTimeout(500);
      await expect(question).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(question).toBeHidden();
    }
    await rest();
    await save.tap();
    await expect(question).toBeVisible();
    await rest();
    await page.getByRole('button', { name: 'Omar + Salma · 2 people' }).tap();
    await expect(page.getByText('Omar & Salma · I’m coming')).toBeAttached();
    await expect(page.getByText('2 people coming').first()).toBeAttached();
  });

  test('who adds a dish sees at once that it is not promised yet', async ({ page, request }) => {
    await page.goto(`/s/${await invitation(request)}`);
    await page.getByLabel('Your name').fill('Omar');
    await page.getByRole('button', { name: 'Save my reply' }).tap();
    await page.getByRole('tab', { name: 'Food' }).tap();
    const promise = page.getByRole('button', { name: 'I’ll bring it' });
    for (const [listed, dish] of ['Hummus', 'Salad', 'Rice', 'Tea'].entries()) {
      await page.getByRole('button', { name: 'Add an item' }).click();
      await page.getByLabel('What does the gathering need?').fill(dish);
      await page.getByRole('button', { name: 'Add to the list' }).click();
      // The index starts at 0, so after Salad, with index 1, two buttons are expected. Waiting for
      // the count also keeps the next dish from being added before this one is listed.
      await expect(promise).toHaveCount(listed + 1);
      await expect(promise.last()).toBeInViewport({ ratio: 1 });
    }
  });
});
