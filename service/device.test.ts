/*
 * Tests how the service recognises a device by its cookie when the app's own data is missing.
 * `invite` sets up a gathering and a simulated browser, whose tabs share one cookie but start with
 * empty storage unless a test passes some in. A fresh tab that is still recognised therefore owes
 * this to the cookie. The tests often take `address` as evidence, because guests see it while
 * strangers get null. The last two send raw requests to inspect the headers.
 */
import { randomUUID } from 'node:crypto';

import { InvitationClient } from '@/account/gatherings/client';
import type { Transport } from '@/account/request';
import { MemoryStore } from '@/platform/memory-store';

import { plan, reply, startEvening } from './gatherings/test-evening';
import { PLAY, seatAt } from './tables/test-table';

const address = 'Voldersgracht 1';

type Evening = Awaited<ReturnType<typeof startEvening>>;

/** A guest's browser. It keeps its cookies, even if the data that the app has stored is lost. */
function browserAt({ origin, ask }: Evening) {
  // `cookie` is what the browser sends next. `told` collects the full `Set-Cookie` headers, so
  // that tests can also check their attributes.
  const browser = { cookie: '', told: [] as string[] };
  const transport: Transport = async (url, { method, headers, body }) => {
    const { cookie } = browser;
    const sent = { ...headers, ...(cookie && { cookie }) };
    const answer = await ask(url.slice(origin.length), { method, headers: sent, body });
    for (const told of answer.headers.getSetCookie()) {
      browser.told.push(told);
      // Keeps only the name and value, because browsers send no attributes back. Each new cookie
      // replaces the whole string, so this browser can hold just one.
      browser.cookie = told.split(';')[0]!;
    }
    return answer;
  };
  /** Opens the app in a new tab. `kept` is the data that the app has stored. */
  const open = (kept = new MemoryStore()) =>
    new InvitationClient(origin, origin, kept, randomUUID, transport);
  // Must extend this same object: `transport` reads its cookie at each request, and would not
  // notice a test emptying the cookie of a copy.
  return Object.assign(browser, { open });
}

async function invite() {
  const evening = await startEvening();
  const { code } = await evening.host.create({ ...plan, address });
  return { ...evening, code, browser: browserAt(evening) };
}

test('a guest is still recognised after the browser has deleted what the app had stored', async () => {
  const { host, code, browser } = await invite();
  const { myGuestId } = (await browser.open().rsvp(code, reply('Omar'))).event!;
  expect((await browser.open().get(code)).event).toMatchObject({ address, myGuestId });
  await browser.open().rsvp(code, reply('Omar', 'maybe'));
  await host.closeRsvp(code, true);
  const { guests } = (await browser.open().get(code)).event!;
  // A reply that was not recognised would have added a third guest instead of changing Omar's.
  expect(guests.map(({ name, status }) => [name, status])).toEqual([
    ['Lina', 'coming'],
    ['Omar', 'maybe'],
  ]);
});

test('a guest who replied before there were cookies gets one by reading the gathering', async () => {
  const { code, browser } = await invite();
  const kept = new MemoryStore();
  await browser.open(kept).rsvp(code, reply('Omar'));
  // `kept` still holds the device id, so the next read is recognised without a cookie, and its
  // answer brings one.
  browser.cookie = '';
  await browser.open(kept).get(code);
  expect((await browser.open().get(code)).event).toMatchObject({ address });
});

test('a phone whose newer app sends no cookie goes on as the same guest', async () => {
  const { code, gatherings, browser } = await invite();
  const kept = new MemoryStore();
  const { myGuestId } = (await browser.open(kept).rsvp(code, reply('Omar'))).event!;
  const phone = gatherings(undefined, kept);
  expect((await phone.get(code)).event).toMatchObject({ address, myGuestId });
  expect((await phone.rsvp(code, reply('Omar', 'maybe'))).event!.guests).toHaveLength(2);
});

test('replies from several tabs of one browser count as one guest, even without stored data', async () => {
  const { code, browser } = await invite();
  const tabs = Array.from({ length: 3 }, () => browser.open());
  await Promise.all(tabs.map((tab) => tab.get(code)));
  // One after the other, so that the cookie from the first answer goes along with the later
  // replies and takes precedence over the ids of their tabs. Sent together, all three would leave
  // without a cookie.
  for (const tab of tabs) await tab.rsvp(code, reply('Omar'));
  expect((await tabs[0]!.get(code)).event!.guests).toHaveLength(2);
});

test('a phone can check in only one account at a table, even after its stored data is lost', async () => {
  const { browser, code: evening, signUp, ...service } = await invite();
  await browser.open().rsvp(evening, reply('Omar'));
  // Read only now, because the reply above is what brings the cookie.
  const { cookie } = browser;
  const [omar, salma] = [
    seatAt(service, 'Omar', await signUp('omar')),
    seatAt(service, 'Salma', await signUp('salma')),
  ];
  const { code: roomCode } = await omar.open('xo');
  await salma.join(roomCode);
  const checkIn = async ({ token, send }: typeof omar) => {
    await send('POST', `${PLAY}/${roomCode}/account`, { action: 'claim', token });
    // A new id each time stands for lost storage, which leaves the cookie as the link between the
    // two check-ins.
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
  // 400 days are 400 × 24 × 60 × 60 = 34560000 seconds.
  const lasting = `lumora-device=${device}; Max-Age=34560000; Path=/api; HttpOnly;`;
  expect(first.get('set-cookie')).toBe(`${lasting} Secure; SameSite=Strict`);
  expect(first.get('cache-control')).toBe('no-store');
  expect((await look({ 'x-device-id': device })).get('set-cookie')).toBe(
    `${lasting} SameSite=Strict`,
  );

  // An unknown device gets no cookie, which could replace that of a tab that has just replied.
  expect((await look({ 'x-device-id': randomUUID() })).get('set-cookie')).toBeNull();

  // Open pages ask every few seconds, so the cookie is not set again each time.
  const { cookie } = browser;
  expect((await look({ cookie })).get('set-cookie')).toBeNull();
  browser.told = [];
  await browser.open().rsvp(code, reply('Omar', 'maybe'));
  // A reply is not a reading request, so it renews the same cookie for its full lifetime, exactly
  // once.
  expect(browser.told).toEqual([expect.stringContaining(`${cookie}; Max-Age=34560000`)]);
});

test('the cookie is ignored in requests from other services on the same domain', async () => {
  const { ask, code, browser } = await invite();
  await browser.open().rsvp(code, reply('Omar'));
  const { cookie } = browser;
  const from = async (site: string) => {
    // The random id belongs to no guest, so the address can be seen only if the cookie counts.
    const headers = { cookie, 'sec-fetch-site': site, 'x-device-id': randomUUID() };
    const answer = await ask(`/api/nuvra/${code}`, { headers });
    return [(await answer.json()).address, answer.headers.get('set-cookie')];
  };
  expect(await from('same-origin')).toEqual([address, null]);
  expect(await from('same-site')).toEqual([null, null]);
});
