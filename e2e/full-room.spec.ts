import { randomUUID } from 'node:crypto';

import { type APIRequestContext, expect, type Locator, type Page } from '@playwright/test';

import type { OnlineRoomMember } from '@/contracts/online-room';

import { invitation } from './invitation';
import { type OpenPhone, test } from './phones';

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

/** Lets a guest accept the invitation on a phone of their own. */
async function accept(openPhone: OpenPhone, code: string, name: string) {
  const { request } = await openPhone();
  const deviceId = randomUUID();
  const options = { headers: { 'x-device-id': deviceId } };
  const data = { deviceId, name, avatarId: 3, color: 'mint', status: 'coming' };
  const path = `/api/nuvra/${code}`;
  await expect(await request.put(`${path}/rsvp`, { ...options, data })).toBeOK();
  return {
    enter: async (zone: string) =>
      expect(await request.get(`${path}/room?after=0&tz=${zone}`, options)).toBeOK(),
    say: async (value: string) => {
      const message = { kind: 'phrase', value };
      await expect(await request.post(`${path}/room`, { ...options, data: message })).toBeOK();
    },
  };
}

/** Returns what the page says in the room from now on. */
function listen(page: Page): string[] {
  const said: string[] = [];
  page.on('request', (sent) => {
    if (sent.method() === 'POST') said.push(sent.postDataJSON().value);
  });
  return said;
}

/**
 * Keeps tapping where the button is now, also after it has moved. `before` runs before each tap,
 * whose number it gets.
 */
async function keepTapping(
  page: Page,
  button: Locator,
  taps: number,
  before?: (tap: number) => Promise<void>,
): Promise<void> {
  const { x, y, width, height } = (await button.boundingBox())!;
  let last = 0;
  for (let tap = 1; tap <= taps; tap += 1) {
    await before?.(tap);
    // On a busy machine, the tap itself takes a part of the time.
    await page.waitForTimeout(Math.max(0, last + 600 - Date.now()));
    last = Date.now();
    await page.touchscreen.tap(x + width / 2, y + height / 2);
  }
  await page.waitForTimeout(600);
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
  openPhone,
  request,
}) => {
  const code = await openRoom(request);
  const sami = await accept(openPhone, code, 'Sami');
  await enter(page, code);
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByText('Lina', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: "I'm here!" })).toBeInViewport({ ratio: 1 });

  const said = listen(page);
  const laugh = page.getByRole('button', { name: 'Laugh' });
  await laugh.scrollIntoViewIfNeeded();
  const { y } = (await laugh.boundingBox())!;
  await keepTapping(page, laugh, 6, async (tap) => {
    expect((await laugh.boundingBox())!.y).toBe(y);
    // After the second tap, a friend comes, whose time zone takes several lines, and then writes.
    if (tap === 3) await sami.enter('America/Los_Angeles');
    if (tap > 2) await sami.say('brb');
  });
  expect(said).toEqual(Array(6).fill('😂'));
  // The last text of this kind is the button's, and the one before it the newest message.
  await expect(page.getByText('😂').nth(-2)).toBeInViewport({ ratio: 1 });
  await expect(page.getByText('Pacific Standard Time')).toBeVisible();
});

test('who keeps tapping goes on saying the same while new guests come', async ({
  page,
  openPhone,
  request,
}) => {
  const code = await openRoom(request);
  for (const name of ['Sami', 'Huda']) await accept(openPhone, code, name);
  await enter(page, code);
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByText('Huda', { exact: true })).toBeVisible();

  const said = listen(page);
  const laugh = page.getByRole('button', { name: 'Laugh' });
  await laugh.scrollIntoViewIfNeeded();
  // The page reads the room again after the first tap. It shows the second row of guests, which moves
  // the buttons, only after the last one.
  await keepTapping(page, laugh, 4, async (tap) => {
    if (tap === 1) await accept(openPhone, code, 'Nadia');
  });
  expect(said).toEqual(Array(4).fill('😂'));
  await expect(page.getByText('Nadia', { exact: true })).toBeVisible();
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
  // At first, the page still scrolls to the top of the room.
  const distance = async () => (await arrived.boundingBox())!.y - 385;
  await expect(async () => {
    await page.mouse.wheel(0, await distance());
    await expect.poll(distance, { timeout: 1000 }).toBeCloseTo(0, 0);
  }).toPass();
  const said = listen(page);
  await page.route(/\/room/, (route) => route.abort());
  await keepTapping(page, arrived, 3);
  await expect(page.getByText("Couldn't reach the room")).toBeInViewport();
  expect(said).toEqual(['arrived']);
});

test('a message that comes while the user reads earlier ones leaves them there, but their own is shown', async ({
  page,
  openPhone,
  request,
}) => {
  const code = await openRoom(request);
  const sami = await accept(openPhone, code, 'Sami');
  await enter(page, code);
  await sami.say('arrived');
  for (let said = 0; said < 6; said += 1) await sami.say('missYou');
  const heard = (text: string) => page.locator('[aria-live]').getByText(text);
  await expect(heard('Missed you all')).toHaveCount(6);
  await heard("I'm here!").hover();
  await page.mouse.wheel(0, -1000);
  await expect(heard("I'm here!")).toBeInViewport({ ratio: 1 });
  const { y } = (await heard("I'm here!").boundingBox())!;

  for (let said = 0; said < 2; said += 1) await sami.say('whoReady');
  await expect(heard("Who's ready?")).toHaveCount(2);
  expect((await heard("I'm here!").boundingBox())!.y).toBe(y);

  await page.getByRole('button', { name: 'Good night, everyone' }).click();
  await expect(heard('Good night, everyone')).toBeInViewport({ ratio: 1 });
});

test('the browser’s “Back” leads from the online room to the page of the gathering', async ({
  page,
  request,
}) => {
  await enter(page, await openRoom(request));
  await expect(page.getByRole('heading', { name: 'The gathering room' })).toBeVisible();
  await page.goBack();
  const room = page.getByRole('button', { name: 'Enter the room' });
  await expect(room).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Make room for' })).toBeVisible();
});
