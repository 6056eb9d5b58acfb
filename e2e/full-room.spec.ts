import { randomUUID } from 'node:crypto';

import { type APIRequestContext, expect, type Page } from '@playwright/test';

import type { OnlineRoomMember } from '@/contracts/online-room';

import { invitation } from './invitation';
import { test } from './phones';

test.use({ locale: 'en', hasTouch: true });

/** Returns the code of an online gathering whose room is open. */
const openRoom = (request: APIRequestContext) =>
  invitation(request, {
    placeKind: 'online',
    startsAt: new Date(Date.now() + 600_000).toISOString(),
  });

async function enter(page: Page, code: string): Promise<void> {
  await page.goto(`/s/${code}`);
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await tap('I’m coming');
  await page.getByLabel('Your name', { exact: true }).fill('Omar');
  await tap('Save my reply');
  await tap('Enter the room');
}

test('an online room full of people is laid out only when something happens, and names always fit', async ({
  page,
  request,
}) => {
  const code = await openRoom(request);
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

  await enter(page, code);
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
    await page.getByRole('button', { name: 'Heart' }).click();
    await expect(page.getByText(name, { exact: true })).toHaveCSS('font-size', size);
  }
});

test('quick taps in the online room all say the same, also the first ones, and while others come and write', async ({
  page,
  request,
}) => {
  const code = await openRoom(request);
  await enter(page, code);
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByText('Lina', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: "I'm here!" })).toBeInViewport({ ratio: 1 });

  const said: string[] = [];
  page.on('request', (sent) => {
    if (sent.method() === 'POST') said.push(sent.postDataJSON().value);
  });
  const laugh = page.getByRole('button', { name: 'Laugh' });
  await laugh.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await laugh.boundingBox())!;
  for (let taps = 0; taps < 6; taps += 1) {
    // The host comes after the second tap, and then writes.
    if (taps === 2) await request.get(`/api/nuvra/${code}/room?after=0&tz=Asia/Amman`);
    if (taps > 1) {
      await request.post(`/api/nuvra/${code}/room`, { data: { kind: 'phrase', value: 'brb' } });
    }
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.waitForTimeout(600);
  }
  expect(said).toEqual(Array(6).fill('😂'));
  // The last text of this kind is the button's, and the one before it the newest message.
  await expect(page.getByText('😂').nth(-2)).toBeInViewport({ ratio: 1 });
  expect((await laugh.boundingBox())!.y).toBe(y);
});

test('who keeps tapping says nothing else when new guests move the buttons', async ({
  page,
  openPhone,
  request,
}) => {
  const code = await openRoom(request);
  const replyAs = async (name: string) => {
    const phone = await openPhone();
    const data = { deviceId: randomUUID(), name, avatarId: 3, color: 'mint', status: 'coming' };
    const headers = { 'x-device-id': data.deviceId };
    const path = `/api/nuvra/${code}/rsvp`;
    expect((await phone.request.put(path, { data, headers })).ok()).toBe(true);
  };
  for (const name of ['Sami', 'Huda']) await replyAs(name);
  await enter(page, code);
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByText('Huda', { exact: true })).toBeVisible();

  const said: string[] = [];
  page.on('request', (sent) => {
    if (sent.method() === 'POST') said.push(sent.postDataJSON().value);
  });
  const laugh = page.getByRole('button', { name: 'Laugh' });
  await laugh.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await laugh.boundingBox())!;
  await replyAs('Nadia');
  // The page reads the room again after the first tap, and shows a second row of guests.
  for (let taps = 0; taps < 4; taps += 1) {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.waitForTimeout(600);
  }
  await expect(page.getByText('Nadia', { exact: true })).toBeVisible();
  expect(said).toEqual(['😂']);
});

test('who keeps tapping says nothing else when a message about the connection moves the buttons', async ({
  page,
  request,
}) => {
  await enter(page, await openRoom(request));
  await page.setViewportSize({ width: 360, height: 640 });
  const arrived = page.getByRole('button', { name: "I'm here!" });
  // The message then appears below the visible part of the page, which scrolls to it.
  await page.mouse.move(180, 300);
  await page.mouse.wheel(0, (await arrived.boundingBox())!.y - 385);
  await expect.poll(async () => (await arrived.boundingBox())!.y).toBeCloseTo(385, 0);
  const said: string[] = [];
  await page.route('**/room', (route) => {
    said.push(route.request().postDataJSON().value);
    return route.abort();
  });
  const { x, y, width, height } = (await arrived.boundingBox())!;
  for (let taps = 0; taps < 3; taps += 1) {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.waitForTimeout(600);
  }
  await expect(page.getByText("Couldn't reach the room")).toBeInViewport();
  expect(said).toEqual(['arrived']);
});
