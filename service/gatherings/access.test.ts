/*
 * Checks over HTTP who may read or change a gathering, and how much one account or address may do.
 * A table of requests, with the status that each kind of visitor should get, drives the first
 * test, which sends them in order to one gathering. The tests after it cover forged replies, ended
 * sessions and secrets in answers. The last three use up limits of the service, then show who is
 * refused and who still gets through.
 */
import { randomUUID } from 'node:crypto';

import type { NightResult } from '@/contracts/night';

import { plan, reply, startEvening } from './test-evening';

type Role = 'stranger' | 'old session' | 'guest' | 'host';
type Answers = Record<Role, number>;

/**
 * An ended session must open no more than no session at all, so it shares the stranger's status.
 */
const answers = (stranger: number, guest: number, host: number): Answers => ({
  stranger,
  'old session': stranger,
  guest,
  host,
});
const EVERYBODY = answers(200, 200, 200);
const WHO_COMES = answers(403, 200, 200);
const ONLY_HOST = answers(403, 403, 200);
/**
 * The guest gets 401 here, too, because they replied with only a device and have no account.
 */
const ACCOUNTS = answers(401, 401, 200);

const DEVICE = randomUUID();
/**
 * The host posts the sheet with this id before the requests run, so that the one for approval has
 * something to approve.
 */
const RESULT = '0123456789AB';
const players = ['Lina', 'Omar'].map((name) => ({ id: DEVICE, name, avatarId: 1, score: 0 }));
const sheet: NightResult = {
  id: RESULT,
  game: 'trix',
  finishedAt: '2030-05-01T12:00:00Z',
  players,
};

/** Requests about a gathering. The one that deletes it comes last. */
const endpoints: [method: string, path: string, expected: Answers, body?: object][] = [
  ['GET', '', EVERYBODY],
  ['GET', '/bring', EVERYBODY],
  ['GET', '/games', EVERYBODY],
  ['GET', '/room', WHO_COMES],
  ['GET', '/night', WHO_COMES],
  ['POST', '/room', WHO_COMES, { kind: 'emoji', value: '☕' }],
  ['POST', '/bring', WHO_COMES, { label: 'Tea', mode: 'open', icon: 'coffee' }],
  ['PUT', '/bring/ITEM/claim', WHO_COMES],
  ['DELETE', '/bring/ITEM/claim', WHO_COMES],
  ['POST', '/night/scorebook', WHO_COMES, { ...sheet, id: 'BA9876543210' }],
  ['POST', '/night/scorebook/approve', ONLY_HOST, { id: RESULT }],
  ['POST', '/host', ONLY_HOST],
  ['POST', '/host', ONLY_HOST, reply('Eve')],
  ['PATCH', '', ONLY_HOST, { name: 'Eve was here' }],
  ['POST', '/start', ONLY_HOST],
  ['DELETE', '/bring/ITEM', ONLY_HOST],
  ['POST', '/rsvp/claim', ACCOUNTS, { deviceId: DEVICE }],
  ['GET', '/api/account/nuvras', ACCOUNTS],
  ['GET', '/api/account/attending', ACCOUNTS],
  ['POST', '/api/nuvra', ACCOUNTS, plan],
  ['POST', '/cancel', ONLY_HOST],
];

test.each(['stranger', 'old session', 'guest', 'host'] as const)(
  'this visitor of a gathering can read and change only what they may: %s',
  async (role) => {
    const { host, gatherings, account, ask, clock } = await startEvening();
    const { code } = await host.create({ ...plan, placeKind: 'online' });
    const omar = gatherings();
    await omar.rsvp(code, reply('Omar'));
    const [item] = (await host.bring(code, 'add', { label: 'Tea', mode: 'single', icon: 'coffee' }))
      .items;
    await host.postNightResult(code, sheet);
    clock.now = Date.parse(plan.startsAt);

    // Taken before signing out: both the host and the old session send this token, and only the
    // state of its session differs.
    const token = await account.accessToken();
    if (role === 'old session') {
      await account.signOut();
      // The host needs a new session, because `everything` reads as the host before and after the
      // requests.
      await account.login('lina@example.com', 'a long password');
    }
    // The stranger sends made-up proofs instead of none, so that the service has to reject them
    // and not just notice that they are missing.
    const proofs: Record<Role, Record<string, string>> = {
      stranger: { 'x-device-id': randomUUID(), 'x-host-token': 'h'.repeat(43) },
      'old session': { authorization: `Bearer ${token}` },
      guest: { 'x-device-id': await omar.device() },
      host: { authorization: `Bearer ${token}` },
    };

    const everything = async () => [
      await host.get(code),
      await host.bring(code),
      await host.night(code),
    ];
    const untouched = await everything();
    const given = [];
    // The requests share one gathering and their effects add up, so the order of the table
    // matters: the item is claimed before it is removed, and cancelling comes last.
    for (const [method, path, , body] of endpoints) {
      const url = path.startsWith('/api') ? path : `/api/nuvra/${code}${path}`;
      const { status, headers } = await ask(url.replace('ITEM', item!.id), {
        method,
        headers: proofs[role],
        body: body && JSON.stringify(body),
      });
      given.push([method, path, status]);
      // A cache in front of the service must not give this answer to anybody else.
      expect([path, headers.get('cache-control')]).toEqual([path, 'no-store']);
    }
    // Compares all statuses at once, so that a failure shows every wrong answer and not just the
    // first.
    expect(given).toEqual(
      endpoints.map(([method, path, expected]) => [method, path, expected[role]]),
    );
    // The other two roles may change things. For these, equal readings show that no refused
    // request had an effect before it was refused.
    if (role === 'stranger' || role === 'old session')
      expect(await everything()).toEqual(untouched);
  },
);

test('a reply cannot pretend to come from the host', async () => {
  const { host, gatherings } = await startEvening();
  const { code, event } = await host.create(plan);
  const eve = gatherings();
  // Claims the host's guest id as well as the role. Neither may count: Lina must stay as she was,
  // and Eve must become a second, ordinary guest.
  const asHost = { ...reply('Eve'), id: event!.myGuestId, isHost: true };
  expect((await eve.rsvp(code, asHost)).isHost).toBe(false);
  expect((await host.get(code)).event!.guests).toMatchObject([
    { name: 'Lina', isHost: true },
    { name: 'Eve', isHost: false },
  ]);
});

test('a reply with an ended session is refused, so that its owner is not added as a second guest', async () => {
  const { host, ask, signUp } = await startEvening();
  const { code } = await host.create(plan);
  const omar = await signUp('omar');
  const authorization = `Bearer ${await omar.accessToken()}`;
  await omar.signOut();
  // The device id alone would be enough for a guest without an account. The reply is refused
  // because it also carries a token that no longer leads to one.
  const late = await ask(`/api/nuvra/${code}/rsvp`, {
    method: 'PUT',
    headers: { authorization },
    body: JSON.stringify({ ...reply('Omar'), deviceId: DEVICE }),
  });
  expect([late.status, await late.json()]).toEqual([401, { error: 'unauthorized' }]);
});

test('answers about a gathering contain no secrets of its host and guests', async () => {
  const { host, gatherings, ask } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  await omar.bring(code, 'add', { label: 'Tea', mode: 'single', icon: 'coffee' });
  const secrets = [await omar.device(), (await host.gameContext(code)).hostToken!];
  for (const path of ['', '/bring', '/games']) {
    const text = await (await ask(`/api/nuvra/${code}${path}`)).text();
    for (const secret of secrets) expect(text).not.toContain(secret);
    // Looks for field names, too, because the service hashes a guest's device id, and a search for
    // the plain id would miss the hash.
    expect(text).not.toMatch(/"(device|account|token)"/);
  }
});

test('an address that tries out codes sees no more gatherings, except as their host or guest', async () => {
  const { host, gatherings, ask } = await startEvening();
  const { code } = await host.create(plan);
  const [guest, friend] = [gatherings(), gatherings()];
  await guest.rsvp(code, reply('Omar'));
  const letters = 'ABCDEFGHJKLMNPQRSTUVWXYZ';
  // Gives 300 different codes: those with the same second letter come from at most 16 neighbouring
  // numbers, which differ in the first. For example, 0 gives AA and 24 gives AB, each followed by
  // six more A's.
  const wrong = Array.from({ length: 300 }, (_, n) => `${letters[n % 24]}${letters[n >> 4]}AAAAAA`);
  for (const guess of wrong) await ask(`/api/nuvra/${guess}`);
  // Asking for the same code again, as phones do for a deleted gathering, is no further guess.
  expect((await ask(`/api/nuvra/${wrong[0]}`)).status).toBe(404);
  // This is the 301st different wrong code, so it is refused instead of being reported as not
  // found.
  expect((await ask('/api/nuvra/ZZZZZZZZ')).status).toBe(429);
  // Even the right code is refused now, because the friend is neither host nor guest.
  await expect(friend.get(code)).rejects.toMatchObject({ status: 429 });
  for (const who of [host, guest]) expect((await who.get(code)).code).toBe(code);
});

test('new gatherings are limited for each account, and for all accounts at one address', async () => {
  const { host, gatherings, signUp } = await startEvening();
  const others = await Promise.all(['omar', 'salma', 'yousef'].map(signUp));
  const hosts = [host, ...others.map((account) => gatherings(account))];
  // Taken out before the loop, so that three accounts use up the limit of the address and this one
  // has made nothing yet.
  const late = hosts.pop()!;
  const requestId = randomUUID();
  for (const one of hosts) {
    // A phone that missed the answer asks for the same gathering once more.
    for (let time = 0; time < 2; time += 1) await one.create({ ...plan, requestId });
    // Starts at 1 because the gathering with the `requestId` was the first and its repetition did
    // not count. With these 29, the account reaches 30.
    for (let made = 1; made < 30; made += 1) await one.create(plan);
    await expect(one.create(plan)).rejects.toMatchObject({ status: 429 });
    // A repeated request still gets through at the limit, because it was counted before.
    await one.create({ ...plan, requestId });
  }
  // Three accounts with 30 gatherings each have used up the 90 of the address. The `requestId`
  // does not help here, because it is counted together with the account's id.
  await expect(late.create({ ...plan, requestId })).rejects.toMatchObject({ status: 429 });
});

test('one address cannot fill the lists of a gathering by replying as many guests', async () => {
  const { host, ask } = await startEvening();
  const { code } = await host.create(plan);
  const send = async (from: string, method: string, path: string, body: object, device: string) => {
    const headers = { 'x-device-id': device };
    const request = { method, headers, body: JSON.stringify(body) };
    // Stands in for the network connection, from which the service takes the visitor's address.
    const connection = { incoming: { socket: { remoteAddress: from } } };
    return (await ask(`/api/nuvra/${code}${path}`, request, connection)).status;
  };
  const [mallory, omar] = ['192.0.2.7', '192.0.2.8'] as const;
  const answer = (from: string, deviceId: string) =>
    send(from, 'PUT', '/rsvp', { ...reply('Omar'), deviceId }, deviceId);
  // Contains only the signature that PNG files begin with, which is enough to be accepted as a
  // photo.
  const photoData = `data:image/png;base64,${btoa('\x89PNG\r\n\x1a\n')}`;
  const tea = { label: 'Tea', mode: 'open', icon: 'coffee' };
  const bring = (from: string, device: string) => send(from, 'POST', '/bring', tea, device);
  const bringPhoto = (from: string, device: string) =>
    send(from, 'POST', '/bring', { ...tea, photoData }, device);

  // As many guests as a big wedding may have, all at one address.
  const many = Array.from({ length: 300 }, () => randomUUID());
  for (const device of many) expect(await answer(mallory, device)).toBe(200);
  for (const device of many.slice(0, 90)) expect(await bringPhoto(mallory, device)).toBe(200);
  // The 301st new guest and the 91st photo. The photo comes from a guest who has already replied,
  // so it is the photo limit that refuses it.
  expect([await answer(mallory, randomUUID()), await bringPhoto(mallory, many[90]!)]).toEqual([
    429, 429,
  ]);
  // Changing an earlier reply adds no guest, so it is not counted.
  expect(await answer(mallory, many[0]!)).toBe(200);
  // Photos count as entries of the list as well: 90 with a photo and these 60 make 150, and the
  // next one is refused. The refused photo did not count, because the photo limit is checked
  // first.
  for (const device of many.slice(0, 60)) expect(await bring(mallory, device)).toBe(200);
  expect(await bring(mallory, many[0]!)).toBe(429);

  const player = { id: randomUUID(), name: 'Omar', avatarId: 3, score: 1, place: 1 };
  const result = {
    game: 'trix',
    finishedAt: plan.startsAt,
    players: [player, { ...player, name: 'Lina', place: 2 }],
  };
  const offer = (from: string, device: string, sheet: number) => {
    // Each sheet needs its own id, because a repeated id is not counted again. Sheet 7 becomes
    // 000000000007.
    const id = `${sheet}`.padStart(12, '0');
    return send(from, 'POST', '/night/scorebook', { ...result, id }, device);
  };
  // Results are counted apart from things to bring, so another 150 fit although that list is
  // closed to this address.
  for (let sheet = 0; sheet < 150; sheet += 1) {
    expect(await offer(mallory, many[0]!, sheet)).toBe(200);
  }
  // Another guest does not help, because the count belongs to the address.
  expect(await offer(mallory, many[1]!, 150)).toBe(429);

  const device = randomUUID();
  // The reply has to come first, because only guests may add to the lists. All three succeed,
  // since the other address has used up only its own limits.
  expect([
    await answer(omar, device),
    await bringPhoto(omar, device),
    await offer(omar, device, 151),
  ]).toEqual([200, 200, 200]);
});
