/*
 * Sends requests through a service started for each test and checks how the HTTP layer answers
 * when something goes wrong or a proxy stands in front. Covered are broken bodies, full disks,
 * compressed answers and the origin derived from a request. The log is observed by replacing
 * `console.error`, and the hook after each test puts the real functions back. What the log has
 * already said is remembered across the tests of this file, so their order can matter.
 */
import { gunzipSync } from 'node:zlib';

import type { TransportOptions } from '@/account/request';

import { Store } from './database';
import { HOUR, plan, startEvening } from './gatherings/test-evening';
import { LiveChannel } from './tables/live';
import { PLAY, seatAt } from './tables/test-table';
import { startService } from './test-service';

type Service = Awaited<ReturnType<typeof startService>>;

afterEach(() => jest.restoreAllMocks());

test('a request that breaks off in the middle is not logged as a fault', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const { ask } = await startService();
  // The stream delivers the start of a JSON text and then fails. It states no length, so the body
  // is read part by part, and the failure becomes the refusal `invalid`, which is answered with
  // 400 and skips `logFault`.
  const body = new ReadableStream({
    start: (stream) => stream.enqueue(new TextEncoder().encode('{"title":')),
    pull: (stream) => stream.error(new Error('ECONNRESET')),
  });
  // Node accepts a stream as a request body only with `duplex: 'half'`.
  const request = { method: 'POST', body, duplex: 'half' } as RequestInit;
  expect((await ask('/api/suggestions', request)).status).toBe(400);
  expect(log).not.toHaveBeenCalled();
});

test('a full disk is logged in one line, and stored data can still be read', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const store = new Store(':memory:');
  const service = await startService({ store });
  const { code } = await seatAt(service, 'Lina').open('xo');
  // Pinning the database to its present number of pages makes SQLite report a full disk once the
  // free space within them is used up.
  const { page_count: pages } = store.get<{ page_count: number }>('PRAGMA page_count')!;
  store.get(`PRAGMA max_page_count = ${pages}`);

  let status = 200;
  // A few more tables may still fit into those pages, so this opens new ones until one fails.
  while (status === 200) ({ status } = await seatAt(service, 'Omar').open('xo'));
  expect(status).toBe(500);
  // The pause for repeated lines outlasts a test, so an earlier test that logged this line would
  // leave the list empty here.
  expect(log.mock.calls).toEqual([['The disk is full: nothing new can be kept.']]);
  expect((await service.ask(`${PLAY}/${code}`)).status).toBe(200);
});

test('on a full disk, an account that was last used days ago can still read its evening and see who is in its room', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { clock, store, host } = await startEvening();
  const startsAt = '2030-05-04T18:00:00Z';
  const { code } = await host.create({ ...plan, startsAt, placeKind: 'online' });
  clock.now = Date.parse(startsAt);
  // Replaced only after the evening exists, because creating it has to write. The error needs no
  // message: a full disk is recognised by its `code`.
  jest.spyOn(store, 'run').mockImplementation(() => {
    throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
  });
  expect((await host.get(code)).event).toMatchObject({ isHost: true });
  expect(await host.room(code, 0, 'UTC')).toMatchObject({ members: [{ presence: 'here' }] });
});

test('on a full disk, a table and a profile can still be read, and a move is refused', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const clock = { now: Date.parse('2030-05-04T18:00:00Z') };
  const store = new Store(':memory:');
  const service = await startService({ store, now: () => clock.now, random: () => 0 });
  const account = service.phone();
  await account.signUp('lina@example.org', 'tea at seven');
  const [lina, omar] = [seatAt(service, 'Lina', account), seatAt(service, 'Omar')];
  const { code } = await lina.open('ludo');
  await omar.join(code);
  await lina.act(code, 'bot-fill');
  // This is the last revision that gets stored before writing fails, so each look below must still
  // return it.
  const { revision } = await lina.act(code, 'roll');

  const disk = jest.spyOn(store, 'run').mockImplementation(() => {
    throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
  });
  // By then the table should live longer, Omar is absent, and the computer plays for him.
  for (let minute = 0; minute < 90; minute += 1) {
    // Ninety steps of one minute let an hour and a half pass for the table.
    clock.now += 60_000;
    expect(await lina.look(code)).toMatchObject({ status: 200, revision });
  }
  expect(await lina.act(code, 'table-next')).toMatchObject({ status: 500 });
  for (const page of ['', '/weekly']) {
    const answer = await lina.send('GET', `/api/account/progression${page}`);
    expect(answer.status).toBe(200);
  }

  // Only the disk works again; the log stays silenced. The move that was refused now succeeds, so
  // its failure has not spoiled the table.
  disk.mockRestore();
  expect(await lina.act(code, 'table-next')).toMatchObject({ status: 200, table: { turn: 1 } });
});

test('long answers are compressed if the phone accepts that, but a session token never is', async () => {
  const service = await startService();
  const seat = seatAt(service, 'Lina');
  const { code } = await seat.open('tarneeb');
  const look = (encoding: string) =>
    service.ask(`${PLAY}/${code}`, {
      headers: { 'x-player-token': seat.token, 'accept-encoding': encoding },
    });
  const packed = await look('zstd, br, gzip');
  expect(packed.headers.get('content-encoding')).toBe('gzip');
  expect(packed.headers.get('vary')).toBe('accept-encoding');
  // Nothing unpacks the answer on the way, so the test has to do it.
  const view = `${gunzipSync(Buffer.from(await packed.arrayBuffer()))}`;
  expect(JSON.parse(view)).toMatchObject({ code });
  // No encoding, only a different one, and gzip ruled out by `q=0` must each give plain text.
  for (const encoding of ['', 'br', 'gzip;q=0, br']) {
    const plain = await look(encoding);
    // Comparing the pair makes a failure show which encoding it was.
    expect([encoding, plain.headers.get('content-encoding')]).toEqual([encoding, null]);
    expect(await plain.json()).toMatchObject({ code });
  }

  // This address has 64 + 1 + 3 × 61 + 3 = 251 characters. Even with it, the reply that carries
  // the token must stay under the 500 characters from which answers are compressed.
  const longest = `${'a'.repeat(64)}@${`${'b'.repeat(60)}.`.repeat(3)}com`;
  const session = await service.ask('/api/account/signup', {
    method: 'POST',
    headers: { 'accept-encoding': 'gzip' },
    body: JSON.stringify({ email: longest, password: 'a long password' }),
  });
  // Parsing would fail on gzip bytes, so this also proves that the reply came uncompressed.
  expect(await session.json()).toMatchObject({ email: longest, token: expect.any(String) });
});

test.each([
  ['http://lumora.example.com', 'wss://lumora.example.com'],
  ['http://localhost:8787', 'ws://localhost:8787'],
])('behind a proxy that tells nothing but the host, %s leads phones to %s', async (asked, live) => {
  const { transport } = await startService({ live: new LiveChannel() });
  // Puts the host before each path and adds no forwarding headers, so the service can tell https
  // only from the host name.
  const ask = (path: string, request = {}) => transport(asked + path, request as TransportOptions);
  const seat = seatAt({ ask: ask as Service['ask'] }, 'Lina');
  const { code } = await seat.open('xo');
  const ticket = await seat.send('GET', `${PLAY}/${code}/realtime`);
  expect(ticket).toMatchObject({ url: `${live}/api/play/live` });
});

test('the log tells once a day if a proxy does not say for whom it asks', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const clock = jest.spyOn(performance, 'now');
  const { fetch } = await startService();
  // The third argument plays the machine at the other end of the connection, by default a proxy on
  // this one.
  const ask = (address: string, headers = {}, remoteAddress = '127.0.0.1') =>
    fetch(new Request(`${address}/api/account/session`, { headers }), {
      incoming: { socket: { remoteAddress } },
    });
  const [here, domain] = ['http://localhost:8787', 'http://lumora.example.com'];
  // None of these three may warn: the first asks for this machine itself, the second names the
  // sender, and the third does not come from a proxy.
  await ask(here);
  await ask(domain, { 'x-forwarded-for': '192.0.2.7' });
  await ask(domain, {}, '192.0.2.7');
  expect(log).not.toHaveBeenCalled();

  // Some proxies do not pass on the host either, but browsers name it.
  const browser = { origin: 'https://lumora.example.com' };
  // The first line comes at hour 0 and silences the rest of that day. At hour 24 the pause is just
  // over, so the second comes from the browser's origin, although the host is now local.
  for (let hour = 0; hour < 48; hour += 1) {
    clock.mockReturnValue(hour * HOUR);
    await (hour < 24 ? ask(domain) : ask(here, browser));
  }
  const line = [expect.stringContaining('X-Forwarded-For')];
  expect(log.mock.calls).toEqual([line, line]);
});
