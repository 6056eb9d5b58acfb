/*
 * Checks what leaves the app when a user shares an invitation: a picture, or a copied link. The
 * tests of pictures open the share page of the kit, take the picture as a download or from a fake
 * `navigator.share`, and examine its size, its QR code and its content. The tests of links take
 * the sharing functions away from the browser before the app loads, then go through real screens
 * and paste what was copied. The stubs have to be in place before the page opens, as init scripts
 * run only when a page loads.
 */
import { expect, type Page, test } from '@playwright/test';
import sharp from 'sharp';

import { playCopy } from '@/app/home/play-copy';
import { challengeCopy } from '@/games/challenge/copy';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';
import { shareFailed } from '@/words/share-failed';

import { openKit } from './kit';
import { readQr } from './read-qr';

async function sharedPicture(page: Page): Promise<string> {
  const share = page.getByRole('button', { name: 'شارك الصورة' });
  await expect(share).toBeEnabled();
  // The wait for the download starts before the click, since a download that began earlier would
  // be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), share.click()]);
  await expect(page.getByText('الصورة جاهزة.')).toBeVisible();
  return download.path();
}

/** Returns the text on the clipboard by pasting it, as a user would. */
async function pasted(page: Page): Promise<string> {
  // A second page of the same context has the same clipboard, and leaves the first page's dialog
  // and focus as they were.
  const other = await page.context().newPage();
  await other.setContent('<textarea></textarea>');
  await other.locator('textarea').press('Control+V');
  return other.locator('textarea').inputValue();
}

test('an invitation is shared as a picture with a QR code of its link', async ({ page }) => {
  await openKit(page, 'share', 'ar');
  // Tools that translate a page may add a style sheet that scripts cannot read.
  const foreign = 'https://translator.test/style.css';
  // The route is set before the tag is added, so the request is answered here and never reaches a
  // network. As the sheet comes from another origin, reading its `cssRules` throws.
  await page.route(foreign, (route) => route.fulfill({ contentType: 'text/css', body: 'p {}' }));
  await page.addStyleTag({ url: foreign });
  await page.getByRole('button', { name: 'Share invite' }).click();

  // A name that was cut off in the middle of an emoji, with an invisible character after it.
  const name = page.getByRole('dialog').getByText('سهرة ورق عند بيت أبو عمر');
  // Half an emoji makes `encodeURIComponent` throw, and XML 1.0 allows neither of these two
  // characters. The picture has to come out in spite of them.
  await name.evaluate((text) => text.append('\ud83c\u0007'));

  const story = await sharedPicture(page);
  expect(await sharp(story).metadata()).toMatchObject({ width: 1080, height: 1920 });
  // The part of the picture that holds the QR code. It has to lie within the picture: 790 + 230 =
  // 1020 of 1080 across, and 1600 + 260 = 1860 of 1920 down.
  const corner = { left: 790, top: 1600, width: 230, height: 260 };
  expect(await readQr(story, corner)).toBe('http://localhost:8787/s/ABCD2345');
  const friends = sharp(story).extract({ left: 0, top: 1000, width: 1080, height: 500 });
  // A strip of one plain colour has an entropy of 0, so a value above 5 shows that something
  // detailed was drawn there.
  expect((await friends.stats()).entropy).toBeGreaterThan(5);

  await page.getByRole('button', { name: 'مربع' }).click();
  const square = await sharedPicture(page);
  expect(await sharp(square).metadata()).toMatchObject({ width: 1080, height: 1080 });
  const place = { left: 760, top: 720, width: 230, height: 230 };
  expect(await readQr(square, place)).toBe('http://localhost:8787/s/ABCD2345');
});

test('a picture goes to the app that the user chooses, and is downloaded only if that fails', async ({
  page,
}) => {
  type Sharing = Window & typeof globalThis & { shared: string[]; refusal: string };
  await page.addInitScript(() => {
    // `refusal` is the name of the error that the fake throws. While it is empty, the fake
    // resolves, as if the user had really shared the file.
    const sharing = Object.assign(window as Sharing, { shared: [], refusal: '' });
    const share = async ({ files }: ShareData) => {
      sharing.shared.push(`${files![0].name}, ${files![0].type}`);
      if (sharing.refusal) throw new DOMException('', sharing.refusal);
    };
    Object.defineProperty(navigator, 'share', { value: share });
  });
  let downloads = 0;
  page.on('download', () => (downloads += 1));
  await openKit(page, 'share', 'ar');
  await page.getByRole('button', { name: 'Share invite' }).click();
  const share = page.getByRole('button', { name: 'شارك الصورة' });
  await expect(share).toBeEnabled();
  // Drawing takes too long for a tap, so nothing may be left to load by now.
  await page.unrouteAll();
  await page.route('**/*', (route) => route.abort());

  const refuse = (name: string) =>
    page.evaluate((refusal) => Object.assign(window, { refusal }), name);
  // Browsers throw an `AbortError` when the user closes the share sheet. That is a choice and not
  // a failure, so no download may follow.
  await refuse('AbortError');
  await share.click();
  await expect(page.getByText('الصورة جاهزة.')).toBeVisible();
  expect(downloads).toBe(0);
  await refuse('NotAllowedError');
  await sharedPicture(page);
  // Once it is really shared, the sheet gives way to the button that sends the link.
  await refuse('');
  await share.click();
  await expect(share).toBeHidden();
  const shared = await page.evaluate(() => (window as Sharing).shared);
  // Each of the three clicks handed over the file: the one that was cancelled, the one that was
  // refused and the one that worked. Only the refused one led to a download.
  expect(shared).toEqual(Array(3).fill('lumora.png, image/png'));
  expect(downloads).toBe(1);
});

for (const [width, height] of [
  [360, 640],
  [375, 548],
]) {
  test(`the poster leaves room for the button that shares it at ${width} × ${height}`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height });
    await openKit(page, 'share', 'de');
    await page.getByRole('button', { name: 'Share invite' }).click();
    const dialog = page.getByRole('dialog');
    for (const format of ['Story', 'Quadrat']) {
      await dialog.getByRole('button', { name: format }).click();
      const share = dialog.getByRole('button', { name: 'Bild teilen' });
      await expect(share).toBeEnabled();
      // A ratio of 1 asks for the whole button. `toBeVisible` would also accept one that lies
      // below the edge of the screen.
      await expect(share).toBeInViewport({ ratio: 1 });
    }
  });
}

test.describe('in a browser inside another app', () => {
  // Such a browser has no menu for sharing, and copies only text that is selected in a field.
  test.beforeEach(async ({ page }) => {
    await page.addInitScript(() => {
      // Both properties live on the prototype. Deleting them from `navigator` itself would change
      // nothing.
      Reflect.deleteProperty(Navigator.prototype, 'share');
      Reflect.deleteProperty(Navigator.prototype, 'clipboard');
    });
    await page.goto('/');
  });
  const press = (page: Page, name: string) =>
    page.getByRole('button', { name, exact: true }).first().click();

  test('a link is copied also while a dialog is open', async ({ page }) => {
    await press(page, playCopy.ar.friends);
    await page.getByRole('textbox').first().fill('ليلى');
    await press(page, roomCopy.ar.create);
    await page.getByTestId('lobby-invite').click();
    const dialog = page.getByRole('dialog');
    const share = dialog.getByRole('button', { name: lobbyCopy.ar.inviteAnyone });
    // On a busy machine, a dialog that has just appeared may miss the first press.
    await expect(async () => {
      await share.press('Enter');
      await expect(dialog.getByText(roomCopy.ar.copied)).toBeVisible({ timeout: 1000 });
    }).toPass();
    // Copying from a selected field moves the focus there, so it has to be given back to the
    // button.
    await expect(share).toBeFocused();
    const code = await dialog.getByTestId('invite-code').textContent();
    expect(await pasted(page)).toContain(`/game/${code}`);
  });

  test('a link that was not copied is not called copied', async ({ page }) => {
    // `execCommand` returns false when a browser refuses to copy. The stub is set after loading
    // and lasts because the steps below only click and never load the page again.
    await page.evaluate(() => {
      document.execCommand = () => false;
    });
    const words = challengeCopy.ar;
    await page.getByRole('tab', { name: 'الألعاب' }).click();
    await page.getByRole('button', { name: words.title }).first().click();
    await press(page, words.remote);
    await page.getByLabel(words.name, { exact: true }).fill('ليلى');
    await press(page, words.create);
    await press(page, words.copy);
    await expect(page.getByText(shareFailed.ar)).toBeVisible();
    await expect(page.getByText(words.copied, { exact: true })).toBeHidden();
  });
});
