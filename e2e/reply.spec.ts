import { expect, type Locator, test } from '@playwright/test';

import { invitation } from './invitation';

test.use({ locale: 'en' });

/** Expects that a finger in the middle of each part touches it, and nothing that lies above it. */
async function expectUncovered(...parts: Locator[]) {
  for (const part of parts) {
    await expect(part).toBeInViewport({ ratio: 1 });
    const isOnTop = () =>
      part.evaluate((element) => {
        const { x, y, width, height } = element.getBoundingClientRect();
        return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      });
    // Right after the reply is saved, the page ignores the mouse for a moment.
    await expect.poll(isOnTop).toBe(true);
  }
}

// What the browsers of two small phones leave of their screens.
for (const viewport of [
  { width: 360, height: 640 },
  { width: 390, height: 664 },
]) {
  test.describe(`in a window of ${viewport.width} × ${viewport.height}`, () => {
    test.use({ viewport, hasTouch: true });

    test('guests see who invites, the answers and the button that saves theirs', async ({
      page,
      request,
    }) => {
      await page.goto(`/s/${await invitation(request)}`);
      const button = (name: string) => page.getByRole('button', { name, exact: true });
      const save = button('Save my reply');
      const adults = page.getByLabel('Adults');
      await expect(page.getByText('An invitation from Lina')).toBeInViewport();
      await page.getByLabel('Your name').fill('Omar');
      const before = await save.boundingBox();
      await button('Can’t make it').click();
      await expectUncovered(button('I’m coming'), button('Maybe'), button('Can’t make it'), save);
      expect(await save.boundingBox()).toEqual(before);

      // The button gives way to a field for the number of people.
      await page.keyboard.press('Tab');
      await expect(adults).toBeFocused();
      await expectUncovered(adults);
      await page.keyboard.press('Tab');
      await page.keyboard.press('Tab');
      await expect(save).toBeFocused();
      await expectUncovered(save);
      await page.keyboard.press('Enter');
      await expect(page.getByText('Your RSVP is saved')).toBeInViewport({ ratio: 1 });
      await expect(page.getByText('Omar · Can’t make it')).toBeAttached();
      await expectUncovered(adults);

      // A guest who corrects their name and saves it at once has not tapped twice.
      await page.getByLabel('Your name').fill('Omar K.');
      await save.tap();
      await expect(page.getByText('Omar K. · Can’t make it')).toBeAttached();
    });
  });
}
