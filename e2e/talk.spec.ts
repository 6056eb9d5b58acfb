/*
 * Writes the lines of the computer players, one after another, into a speech bubble of the kit's
 * table and collects those that are too high for it. This is done once per locale, with sample
 * values in the slots of the lines.
 */
import { expect, test } from '@playwright/test';

import { samples } from '@/app/kit/table-samples';
import { LOCALES } from '@/contracts/locales';
import { keepMarks } from '@/packages/ui/text';
import { COLOR_NAMES, SLOT, TALK_LINES } from '@/table/talk/lines';

import { openKit } from './kit';

for (const lang of LOCALES) {
  test(`what computer players say fits into their bubbles in "${lang}"`, async ({ page }) => {
    // The margins on this page are larger than in the app. At this width, its table is as wide as
    // the app's is on a phone 360 pixels wide.
    await page.setViewportSize({ width: 376, height: 800 });
    await openKit(page, 'table', lang);

    // The longest name comes first, so `colors[0]` is the color that needs the most letters.
    const colors = Object.values(COLOR_NAMES[lang]).sort((a, b) => b.length - a.length);
    const values: Record<string, string> = {
      name: lang === 'ar' ? 'أبو محمد' : 'Mohammed',
      n: '10',
      bid: '5',
      short: '3',
      pts: '150',
      color: colors[0]!,
    };
    const lines = Object.values(TALK_LINES[lang])
      .flatMap((kind) => Object.values(kind).flat(2))
      .map((line) => line.replace(SLOT, (_, plus, slot) => `\u2068${plus}${values[slot]}\u2069`))
      .map(keepMarks);

    const bubble = page.getByLabel(samples[lang].said, { exact: true });
    // Runs in the page and reuses one bubble. A line that wraps too often makes `scrollHeight`
    // exceed `clientHeight`; returning the lines themselves lets a failure show which ones are
    // cut.
    const cut = await bubble.evaluate((text, texts) => {
      const directionMark = text.textContent[0];
      return texts.filter((line) => {
        text.textContent = directionMark + line;
        return text.scrollHeight > text.clientHeight;
      });
    }, lines);
    expect(cut).toEqual([]);
  });
}
