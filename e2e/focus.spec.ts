/*
 * Follows the keyboard focus through the app: where it goes when something opens or closes,
 * whether its ring can be seen, and whether the focused control is in view. `edgesWithoutRing`
 * judges the ring by the pixels of a screenshot, while `enter` presses a control and names the one
 * that has to be focused next. Questions that could delete something must put the focus on the
 * harmless answer. On a computer forms focus their first field, but on a phone they leave it
 * alone.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';
import sharp from 'sharp';

import { QUICK_MS } from '@/platform/second-tap';

import { newBrowser } from './device';
import { invitation } from './invitation';

test.use({ locale: 'en' });

/**
 * Colour of the focus ring, in lower case because it is compared with the output of
 * `toString('hex')`.
 */
const RING = '3de0b0';

/**
 * Returns the edges of a control at whose middle its picture shows no focus ring. Its style would
 * not tell whether something covers the ring or cuts it off.
 */
async function edgesWithoutRing(control: Locator): Promise<string[]> {
  const picture = sharp(await control.screenshot({ animations: 'disabled' }));
  // Without the alpha channel, each pixel takes three bytes, which the offsets below rely on.
  const { data, info } = await picture.removeAlpha().raw().toBuffer({ resolveWithObject: true });
  const [x, y] = [info.width >> 1, info.height >> 1];
  const isRing = (left: number, top: number) => {
    // Rows follow one another in the buffer. In a picture 200 pixels wide, the pixel at 2, 25
    // starts at byte 3 × (25 × 200 + 2) = 15006.
    const start = 3 * (top * info.width + left);
    return data.toString('hex', start, start + 3) === RING;
  };
  const edges: Record<string, (depth: number) => boolean> = {
    left: (depth) => isRing(depth, y),
    right: (depth) => isRing(info.width - 1 - depth, y),
    top: (depth) => isRing(x, depth),
    bottom: (depth) => isRing(x, info.height - 1 - depth),
  };
  // Looks at the five outermost pixels of each edge, as the ring may begin slightly inside the
  // picture. An edge is returned if none of them has the exact colour, so an empty list means a
  // whole ring.
  return Object.keys(edges).filter((edge) => ![0, 1, 2, 3, 4].some(edges[edge]!));
}

test.describe(() => {
  test.use({ storageState: newBrowser });

  test('no button has a focus ring before the first key', async ({ page }) => {
    await page.goto('/');
    const focused = page.getByRole('dialog').locator('button:focus');
    // A button of the dialog has the focus from the start, but all four edges have to be without a
    // ring.
    expect(await edgesWithoutRing(focused)).toHaveLength(4);
    await page.keyboard.press('Tab');
    // The locator is looked up anew each time, so it follows the focus to wherever Tab has moved
    // it.
    await expect.poll(() => edgesWithoutRing(focused)).toEqual([]);
  });
});

test('in the store, each set that the keyboard reaches comes into view', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Store' }).click();
  const focused = page.getByTestId('store-gallery').locator('button:focus');
  await page.getByTestId('store-gallery').getByRole('button').first().focus();
  // Goes on by two Tab presses per set and checks after each of them, which makes six buttons in a
  // row.
  for (let set = 0; set < 3; set += 1) {
    await expect(focused).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Tab');
    await expect(focused).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Tab');
  }
});

test('a focus ring is whole, also at the edge of a row, a picture or the window', async ({
  page,
}) => {
  // Moves the focus with a real key, since the ring is only there for those who use the keyboard,
  // and then waits until no edge lacks it.
  const press = async (key: string, control: Locator) => {
    await page.keyboard.press(key);
    await expect(control).toBeFocused();
    await expect.poll(() => edgesWithoutRing(control)).toEqual([]);
  };
  await page.goto('/');
  await page.getByRole('tab', { name: 'Me', exact: true }).focus();
  await press('ArrowLeft', page.getByRole('tab', { name: 'Store' }));
  await page.keyboard.press('Enter');
  const gallery = page.getByTestId('store-gallery');
  // Starts at the second button, so that Shift+Tab reaches the first one, at the edge of the row,
  // by keyboard.
  await gallery.getByRole('button').nth(1).focus();
  await press('Shift+Tab', gallery.getByRole('button').first());
  await press('Enter', page.getByRole('slider'));
  // Closing the picture has to bring the focus back to the button that opened it.
  await press('Escape', gallery.getByRole('button').first());

  await page.getByTestId('store-section-frames').focus();
  await press('ArrowLeft', page.getByTestId('store-section-backs'));

  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await button(page, 'Add your name and face').click();
  await page.getByLabel('Your name').focus();
  await press('Shift+Tab', page.getByRole('radio', { checked: true }).first());
});

/**
 * The tests above use this too. Their bodies run after the whole module has been loaded, so the
 * constant is set by then.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

async function openTableCode(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByText('Everyone on their own phone', { exact: true }).click();
  await button(page, 'Got a table code?').click();
}

/** Presses a control with Enter, and expects the keyboard to go on at `next`. */
async function enter(page: Page, control: Locator, next: Locator) {
  // Setting the focus from a script presses no key, so a Tab first shows the page that a keyboard
  // is in use.
  await page.keyboard.press('Tab');
  await control.focus();
  // The page may have changed a moment ago, and then ignores the second half of a double tap.
  await page.waitForTimeout(QUICK_MS);
  await page.keyboard.press('Enter');
  await expect(next).toBeFocused();
  // Focus alone is not enough: the next control also has to be completely visible.
  await expect(next).toBeInViewport({ ratio: 1 });
}

test('the keyboard goes on at the questions of a pack, and then returns to its card', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Store' }).click();
  await page.getByTestId('store-section-packs').click();
  const pack = button(page, 'Second generation');
  await enter(page, pack, button(page, 'Play this pack'));
  await enter(page, button(page, 'Close'), pack);
});

async function typeNames(page: Page) {
  const fields = page.getByRole('textbox');
  // `all` does not wait for fields to appear and would return an empty list on a page that is
  // still loading.
  await fields.first().waitFor();
  for (const [seat, field] of (await fields.all()).entries()) {
    await field.fill(`Player ${seat + 1}`);
  }
}

test('whoever is asked whether to discard a game keeps it with Enter', async ({ page }) => {
  const openGame = async () => {
    await page.goto('/');
    await page.getByRole('tab', { name: 'Games' }).click();
    await page.getByText('One phone on the table', { exact: true }).click();
    await button(page, /^Tic-tac-toe/).click();
  };
  await openGame();
  await typeNames(page);
  await button(page, "Let's play").click();
  await button(page, 'Square 1').click();
  // The second visit finds the game with its one move still unfinished, and so offers to discard
  // it.
  await openGame();
  // After the first Enter the focus is on keeping the game, so a hasty second one discards
  // nothing.
  await enter(page, button(page, 'Discard session'), button(page, 'Keep playing'));
});

test('a dialog asks whether to delete with the focus on the answer that keeps everything', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await page.getByText('Everyone on their own phone', { exact: true }).click();
  await button(page, /^Word chain/).click();
  await typeNames(page);
  await button(page, 'Open a table').click();
  const [end, keep] = [button(page, 'End table'), button(page, 'Keep playing')];
  await enter(page, end, keep);
  // Keeping the table closes the question and returns the focus to the button that asked it.
  await enter(page, keep, end);
  // A click has to lead to the same answer as the key did.
  await end.click();
  await expect(keep).toBeFocused();
});

test('the keyboard goes through a round of trix in the score book', async ({ page }) => {
  const part = (id: string) => page.getByTestId(id);
  await page.goto('/');
  await button(page, 'Open the Score Book').click();
  await enter(page, part('game-trix'), part('mode-solo'));
  await part('mode-solo').click();
  await typeNames(page);
  for (const id of ['setup-next', 'seat-0', 'setup-play']) await part(id).click();
  // From here on, each choice opens the next step of the entry, and the focus has to be on that
  // step's first control, until only saving is left.
  await enter(page, part('board-record'), part('contract-king'));
  await enter(page, part('contract-king'), part('seat-0'));
  await enter(page, part('seat-1'), part('entry-not-doubled'));
  await enter(page, part('entry-not-doubled'), part('entry-save'));
});

test('with a mouse, a form opens with the focus in its first field', async ({ page, request }) => {
  const field = (name: string) => page.getByLabel(name, { exact: true });
  await openTableCode(page);
  await expect(field('Table code or link')).toBeFocused();

  await page.goto('/');
  await button(page, 'Have an invite?').click();
  await expect(field('Invitation link or code')).toBeFocused();

  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await button(page, 'Sign in').click();
  await button(page, 'Create an account').click();
  await expect(field('Email')).toBeFocused();

  // A page opened by its address has no form yet; the dialog for a new item has to take the focus
  // when it opens.
  await page.goto(`/s/${await invitation(request)}`);
  await button(page, 'I’m coming').click();
  await field('Your name').fill('Omar');
  await button(page, 'Save my reply').click();
  await page.getByRole('tab', { name: 'Food' }).click();
  await button(page, 'Add an item').click();
  await expect(field('What does the gathering need?')).toBeFocused();
});

test('the first letters that are typed after a dialog was opened are in its field', async ({
  page,
  request,
}) => {
  await page.goto(`/s/${await invitation(request)}`);
  await button(page, 'I’m coming').click();
  await page.getByLabel('Your name', { exact: true }).fill('Omar');
  await button(page, 'Save my reply').click();
  await page.getByRole('tab', { name: 'Food' }).click();
  const opener = button(page, 'Add an item');
  await opener.focus();
  await page.keyboard.press('Enter');
  // Types without waiting for the dialog, on purpose: if its field got the focus too late, the
  // first letters would be missing from the value.
  await page.keyboard.type('Hummus');
  await expect(page.getByRole('dialog').getByRole('textbox').first()).toHaveValue('Hummus');
  // On a busy machine, a dialog that has just appeared may miss the first Escape.
  await expect(async () => {
    // Each attempt presses Escape again and gives the focus one second to return to the opener.
    await page.keyboard.press('Escape');
    await expect(opener).toBeFocused({ timeout: 1000 });
  }).toPass();
});

test('after a typed name, Tab leads to the next name, and otherwise to each button', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await button(page, /^Guess the number/).click();
  const name = (seat: number) => page.getByLabel(`Player ${seat}`, { exact: true });
  const face = button(page, 'Avatar · Player 2');
  await name(1).focus();
  await page.keyboard.type('Rana');
  // A name has just been typed, so this Tab skips the face of the second player and goes straight
  // to the name field.
  await page.keyboard.press('Tab');
  await page.keyboard.type('Omar');
  await expect(name(2)).toHaveValue('Omar');
  // Backwards, nothing is skipped: from the second name to the face, and from there to the first
  // name.
  for (const next of [face, name(1)]) {
    await page.keyboard.press('Shift+Tab');
    await expect(next).toBeFocused();
  }
  // Nothing has been typed since the focus came back to the first name, so Tab now stops at the
  // face.
  await page.keyboard.press('Tab');
  await expect(face).toBeFocused();
});

for (const way of ['a tap', 'a key']) {
  test(`a page does not scroll when ${way} closes a dialog over it`, async ({ page }) => {
    // In such a low window the opener and the last button of the page cannot both be in view,
    // which the checks below need.
    await page.setViewportSize({ width: 360, height: 440 });
    await page.goto('/');
    await page.getByRole('tab', { name: 'Games' }).click();
    await page.getByRole('button', { name: /^Lumora Cards/ }).click();
    const opener = page.getByTestId('shedding-rules');
    await opener.click();
    const close = page.getByTestId('shedding-rules-close');
    if (way === 'a key') {
      await expect(page.getByRole('dialog')).toBeVisible();
      // Presses Tab until the button for closing has the focus. `isVisible` does not wait, so the
      // dialog has to be there before the loop starts.
      while (!(await close.and(page.locator(':focus')).isVisible()))
        await page.keyboard.press('Tab');
    }
    // Scrolls the opener out of sight, as happens when the dialog has added something to the page.
    const last = page.getByRole('button', { name: 'Back to games' });
    await last.evaluate((button) => button.scrollIntoView());
    await expect(opener).not.toBeInViewport();
    if (way === 'a key') await page.keyboard.press('Enter');
    else await close.click();
    // Browsers usually scroll to an element that gets the focus. Here the opener has to get it
    // back while the page stays at its last button.
    await expect(opener).toBeFocused();
    await expect(last).toBeInViewport();
  });
}

test.describe('on a phone', () => {
  test.use({ hasTouch: true, isMobile: true });

  test('no form opens the keyboard by itself', async ({ page }) => {
    await openTableCode(page);
    // The focus goes to the heading, because a focused text field would open the keyboard over the
    // form.
    await expect(page.getByRole('heading', { name: 'Got a table code?' })).toBeFocused();
  });
});
