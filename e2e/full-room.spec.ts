import { randomUUID } from 'node:crypto';

import { expect, test } from '@playwright/test';

import type { OnlineRoomMember } from '@/contracts/online-room';

import { invitation } from './invitation';

test.use({ locale: 'en' });

test('an online room full of people is laid out only when something happens, and names always fit', async ({
  page,
  request,
}) => {
  const startsAt = new Date(Date.now() + 600_000).toISOString();
  const code = await invitation(request, { placeKind: 'online', startsAt });
  const others = Array.from({ length: 59 }, (_, number): OnlineRoomMember => ({
    guestId: randomUUID(),
    name: `${number % 2 ? 'Abdulrahman Al-Khatib' : 'Nour'} ${number}`,
    avatarId: 1 + (number % 42),
    color: 'mint',
    isHost: false,
    status: 'coming',
    presence: 'here',
    timeZone: 'Asia/Amman',
  }));
  await page.route('**/room?*', async (route) => {
    const response = await route.fetch();
    const room = await response.json();
    await route.fulfill({ response, json: { ...room, members: [...room.members, ...others] } });
  });

  await page.goto(`/s/${code}`);
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await tap('I’m coming');
  await page.getByLabel('Your name', { exact: true }).fill('Omar');
  await tap('Save my reply');
  await tap('Enter the room');
  await expect(page.getByText('Nour 58', { exact: true })).toBeVisible();

  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable');
  const countLayouts = async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    return metrics.find((metric) => metric.name === 'LayoutCount')!.value;
  };
  const nextReading = () => page.waitForResponse(/\/room\?/);
  await nextReading();
  const before = await countLayouts();
  await nextReading();
  expect((await countLayouts()) - before).toBeLessThan(50);

  for (const [name, size] of [
    ['Maximiliane Schmidt-Hoffmann', '9.75px'],
    ['Lubna', '13px'],
  ]) {
    others[0].name = name;
    // After a message, the page reads the room at once.
    await tap('Heart');
    await expect(page.getByText(name, { exact: true })).toHaveCSS('font-size', size);
  }
});
