import { randomUUID } from 'node:crypto';

import { InvitationClient } from '@/account/gatherings/client';
import type { Transport } from '@/account/request';
import { MemoryStore } from '@/platform/memory-store';

import { plan, reply, startEvening } from './gatherings/test-evening';
import { PLAY, seatAt } from './tables/test-table';

const address = 'Voldersgracht 1';

type Evening = Awaited<ReturnType<typeof startEvening>>;

/** A guest's browser: scripts may lose what they keep, and the browser itself keeps its cookies. */
function browserAt({ origin, ask }: Evening) {
  const browser = { cookie: '', told: [] as string[] };
  const transport: Transport = async (url, { method, headers, body }) => {
    const { cookie } = browser;
    const sent = { ...headers, ...(cookie && { cookie }) };
    const answer = await ask(url.slice(origin.length), { method, headers: sent, body });
    for (const told of answer.headers.getSetCookie()) {
      browser.told.push(told);
      browser.cookie = told.split(';')[0]!;
    }
    return answer;
  };
  /** The app in a new tab, with what its scripts have kept. */
  const open = (kept = new MemoryStore()) =>
    new InvitationClient(origin, origin, kept, randomUUID, transport);
  return Object.assign(browser, { open });
}

async function invite() {
  const evening = await startEvening();
  const { code } = await evening.host.create({ ...plan, address });
  return { ...evening, code, browser: browserAt(evening) };
}

test('a browser that has forgotten what scripts keep is still the same guest', async () => {
  const { host, code, browser } = await invite();
  const { myGuestId } = (await browser.open().rsvp(code, reply('Omar'))).event!;
  expect((await browser.open().get(code)).event).toMatchObject({ address, myGuestId });
  await browser.open().rsvp(code, reply('Omar', 'maybe'));
  await host.closeRsvp(code, true);
  const { guests } = (await browser.open().get(code)).event!;
  expect(guests.map(({ name, status }) => [name, status])).toEqual([
    ['Lina', 'coming'],
    ['Omar', 'maybe'],
  ]);
});

test('one look is enough to keep a reply from before there were cookies', async () => {
  const { code, browser } = await invite();
  const kept = new MemoryStore();
  await browser.open(kept).rsvp(code, reply('Omar'));
  browser.cookie = '';
  await browser.open(kept).get(code);
  expect((await browser.open().get(code)).event).toMatchObject({ address });
});

test('tabs that a forgetful browser opens at once are one guest', async () => {
  const { code, browser } = await invite();
  const tabs = Array.from({ length: 3 }, () => browser.open());
  await Promise.all(tabs.map((tab) => tab.get(code)));
  for (const tab of tabs) await tab.rsvp(code, reply('Omar'));
  expect((await tabs[0]!.get(code)).event!.guests).toHaveLength(2);
});

test('one phone checks in at a table for one account only, also once it has forgotten', async () => {
  const { browser, code: evening, signUp, ...service } = await invite();
  await browser.open().rsvp(evening, reply('Omar'));
  const { cookie } = browser;
  const [omar, salma] = [
    seatAt(service, 'Omar', await signUp('omar')),
    seatAt(service, 'Salma', await signUp('salma')),
  ];
  const { code: roomCode } = await omar.open('xo');
  await salma.join(roomCode);
  const checkIn = async ({ token, send }: typeof omar) => {
    await send('POST', `${PLAY}/${roomCode}/account`, { action: 'claim', token });
    const body = { roomCode, token, deviceId: randomUUID() };
    return send('POST', '/api/account/progression/check-in', body, { cookie });
  };
  expect(await checkIn(omar)).toMatchObject({ checkedIn: true });
  expect(await checkIn(salma)).toMatchObject({ error: 'not_allowed' });
});

test('the cookie is for this service alone, and lasts as long as browsers allow', async () => {
  const { ask, code, browser } = await invite();
  const app = browser.open();
  await app.rsvp(code, reply('Omar'));
  const device = await app.device();
  const look = async (headers: Record<string, string>) =>
    (await ask(`/api/nuvra/${code}`, { headers })).headers;
  const first = await look({ 'x-device-id': device, 'x-forwarded-proto': 'https' });
  const lasting = `lumora-device=${device}; Max-Age=34560000; Path=/api; HttpOnly;`;
  expect(first.get('set-cookie')).toBe(`${lasting} Secure; SameSite=Strict`);
  expect(first.get('cache-control')).toBe('no-store');
  expect((await look({ 'x-device-id': device })).get('set-cookie')).toBe(
    `${lasting} SameSite=Strict`,
  );

  // Another tab may have replied before the answer to this one comes.
  expect((await look({ 'x-device-id': randomUUID() })).get('set-cookie')).toBeNull();

  // Open pages ask every few seconds, and need not hear it each time.
  const { cookie } = browser;
  expect((await look({ cookie })).get('set-cookie')).toBeNull();
  browser.told = [];
  await browser.open().rsvp(code, reply('Omar', 'maybe'));
  expect(browser.told).toEqual([expect.stringContaining(`${cookie}; Max-Age=34560000`)]);
});

test('a page of the same domain’s other services does not speak for the guest', async () => {
  const { ask, code, browser } = await invite();
  await browser.open().rsvp(code, reply('Omar'));
  const { cookie } = browser;
  const from = async (site: string) => {
    const headers = { cookie, 'sec-fetch-site': site, 'x-device-id': randomUUID() };
    const answer = await ask(`/api/nuvra/${code}`, { headers });
    return [(await answer.json()).address, answer.headers.get('set-cookie')];
  };
  expect(await from('same-origin')).toEqual([address, null]);
  expect(await from('same-site')).toEqual([null, null]);
});
