/*
 * Puts several fingers on an invitation at once and checks which reply ends up pressed. Each list
 * passed to `touch` holds the fingers that are down at that moment, so a finger missing from the
 * next list has been lifted.
 */
import { expect, type Locator, test } from '@playwright/test';

import { invitation } from './invitation';
import { fingersOn } from './taps';

test.use({ locale: 'en', hasTouch: true });

test('a hand on the screen presses nothing, and a thumb that holds the phone lets others tap', async ({
  page,
  request,
}) => {
  await page.goto(`/s/${await invitation(request)}`);
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const fingerOn = async (id: number, control: Locator) => {
    const { x, y, width, height } = (await control.boundingBox())!;
    return { id, x: x + width / 2, y: y + height / 2 };
  };
  const maybe = await fingerOn(0, button('Maybe'));
  const no = await fingerOn(1, button('Can’t make it'));
  const tab = await fingerOn(2, page.getByRole('tab', { name: 'Food' }));
  const touch = await fingersOn(page);
  // Right after the page has opened, it ignores touches for a moment.
  await page.waitForTimeout(1000);
  // Three fingers come down one by one and leave one by one, as a resting hand does; none of them
  // may change the reply.
  for (const fingers of [[no], [no, tab], [no, tab, maybe], [tab, maybe], [maybe], []]) {
    await touch(...fingers);
  }
  await expect(button('I’m coming')).toHaveAttribute('aria-pressed', 'true');

  await touch(tab);
  await page.waitForTimeout(400);
  // While the thumb stays on the tab, two taps follow, and the later one decides the reply.
  for (const fingers of [[tab, maybe], [tab], [tab, no], [tab], []]) await touch(...fingers);
  await expect(button('Can’t make it')).toHaveAttribute('aria-pressed', 'true');
});
