/*
 * Checks that texts still change on a page whose text nodes have been swapped for `font` elements.
 * `translate` is installed before each test and runs inside the page ahead of its own scripts.
 * From then on, an observer repeats the swap after changes to the document, while the tests change
 * a value and wait for the new text.
 */
import { expect, test } from '@playwright/test';

import { audioCopy } from '@/audio/copy';
import { signedNumber } from '@/packages/ui/numbers';

import { openKit } from './kit';
import { sitDown, skipIntro } from './online-table';

/**
 * Replaces each text of the page by new elements, also when texts change later, as browsers do that
 * translate a page.
 */
function translate() {
  const font = () => document.createElement('font');
  // Text inside a `font` has been replaced already. Skipping it also ends the cycle, as the
  // observer is called again for the elements that `replace` itself inserts.
  const isNew = (text: Node) =>
    text.nodeValue!.trim() !== '' && !text.parentElement?.closest('font, style, script');
  const replace = () => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    // Collected first, because replacing a node during the walk would take the walker's current
    // node out of the document.
    const found: Text[] = [];
    while (texts.nextNode()) if (isNew(texts.currentNode)) found.push(texts.currentNode as Text);
    for (const text of found) {
      const [outer, inner] = [font(), font()];
      inner.textContent = text.nodeValue;
      outer.append(inner);
      // The old node leaves the document, so whatever is written to it later is no longer seen.
      text.replaceWith(outer);
    }
  };
  const watch = { childList: true, characterData: true, subtree: true };
  // An init script runs before the document has a body to observe.
  addEventListener('DOMContentLoaded', () =>
    new MutationObserver(replace).observe(document.body, watch),
  );
}

test.beforeEach(({ page }) => page.addInitScript(translate));

test('on a translated page, the points of trix stay up to date below and above zero', async ({
  page,
  baseURL,
}) => {
  let scores = [5, 0, 0, 0];
  // The handler reads `scores` at each request, so assigning to it changes what the next answer
  // says.
  await page.route('**/api/play/rooms/*', async (route) => {
    const response = await route.fetch();
    const view = await response.json();
    if (view.trix) view.trix.scores = scores;
    await route.fulfill({ response, json: view });
  });
  const { code, seats } = await sitDown(page, baseURL!, 'trix', ['ليلى', 'سلمى', 'عمر', 'ريما']);
  await seats[0].act(code, 'start');
  await skipIntro(page);
  for (const points of [-75, 120, -40]) {
    scores = [points, 0, 0, 0];
    await expect(page.getByText(signedNumber(points), { exact: true })).toBeVisible();
  }
});

test('on a translated page, a number changes with the setting that it shows', async ({ page }) => {
  await openKit(page, 'sound', 'en');
  const { louder, musicVolume } = audioCopy.en;
  await expect(page.locator('font', { hasText: musicVolume }).first()).toBeVisible();
  await page.getByRole('button', { name: `${louder}: ${musicVolume}` }).dblclick();
  await expect(page.getByText('60%', { exact: true })).toBeVisible();
});
