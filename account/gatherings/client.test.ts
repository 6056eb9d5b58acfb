/*
 * Runs the gatherings client against a scripted service and checks both its results and the
 * requests it sends. Each test gets a fresh client from `setUp`, which takes the answers by method
 * and address. Several tests then change the identity, the store or an answer between two calls,
 * so the order of their steps matters.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';
import type { Guest, RsvpInput } from '@/contracts/guest';

import {
  AT,
  BEARER,
  CODE,
  DEVICE,
  gathering,
  HOST_TOKEN,
  input,
  invalid,
  OTHER,
  replaced,
  setUp,
  storage,
} from './test-client';

const reply: RsvpInput = {
  name: 'Rima',
  status: 'coming',
  adults: 1,
  kids: 0,
  avatarId: 7,
  color: 'mint',
};
const guest: Guest = { ...reply, id: DEVICE, isHost: false };

describe('a request', () => {
  test('names the device, the host token and the account in its headers, never in its address', async () => {
    const { client, service } = setUp();
    await client.create(input);
    // Forgets the requests made by the creation, so that only the reading is compared below.
    service.calls.length = 0;
    await client.get(CODE);
    expect(service.calls).toEqual([
      {
        to: `GET ${AT}`,
        headers: {
          'content-type': 'application/json',
          'x-device-id': DEVICE,
          'x-host-token': HOST_TOKEN,
          ...BEARER,
        },
        body: undefined,
      },
    ]);
    expect(service.urls.join()).not.toMatch(/hhh|sss|1111/);
  });

  // An error text that is not a plain code, here the host token, reaches the caller as an empty
  // code. The answer "<html>" counts as a failed connection, so its status 401 becomes 0. A
  // well-formed gathering is still refused if its code is not the one asked for.
  test.each([
    [[409, { error: 'rsvp_closed' }], { kind: 'http', status: 409, code: 'rsvp_closed' }],
    [[409, { error: HOST_TOKEN }], { kind: 'http', status: 409, code: '' }],
    [[500, {}], { kind: 'http', status: 500, code: '', message: 'invitation:http:500' }],
    [[401, '<html>'], { kind: 'network', status: 0 }],
    [[200, gathering(OTHER)], invalid],
  ] as const)('answered with %j fails as %j', async (answer, failure) => {
    const { client } = setUp({ [`GET ${AT}`]: [...answer] });
    await expect(client.get(CODE)).rejects.toMatchObject(failure);
  });

  test('is repeated once if the connection fails, unless it could post a message twice', async () => {
    const { client, service } = setUp({
      [`GET ${AT}`]: () => {
        // Only the first attempt fails, so getting a gathering at all proves that the request was
        // repeated.
        if (service.calls.length === 1) throw new TypeError('Network request failed');
        return [200, gathering(CODE)];
      },
    });
    expect(await client.get(CODE)).toMatchObject({ code: CODE });
    service.calls.length = 0;
    const phrase = { kind: 'phrase', value: 'onMyWay' } as const;
    // No answer is set up for this address, which acts as a failed connection. The message may
    // have arrived all the same, so a single call must be recorded.
    await expect(client.roomSay(CODE, phrase as never)).rejects.toMatchObject({ kind: 'network' });
    expect(service.calls).toHaveLength(1);
  });

  test('fails if the user has changed before the answer arrives', async () => {
    const answer = laterAnswer();
    const { client, identity } = setUp({ [`GET ${AT}`]: answer.answer });
    const reading = client.get(CODE);
    // Lets the request go out under the old user. Only then does the raised revision fall between
    // the request and its answer.
    await flushPromises();
    identity.revision += 1;
    answer.give([200, gathering(CODE)]);
    await expect(reading).rejects.toMatchObject(replaced);
  });

  test('to join fails if the user changes while the code is being stored, and works when repeated', async () => {
    const { client, identity, store } = setUp();
    await client.device();
    const set = store.set.bind(store);
    store.set = async (key, value) => {
      // Raises the revision just before the index is written. The write itself still succeeds, so
      // the join can fail only because of the changed user.
      if (key === 'index') identity.revision += 1;
      await set(key, value);
    };
    await expect(client.join(CODE)).rejects.toMatchObject(replaced);
    store.set = set;
    // The revision is 1 because the failed attempt raised it once; the restored `set` leaves it
    // alone.
    expect(await client.join(CODE)).toMatchObject({ code: CODE, identityRevision: 1 });
  });

  test('is not sent if the session cannot be read, unless it has a host token', async () => {
    const { client, identity, service } = setUp();
    // Gives this device a host token for `CODE`. There is none for `OTHER`, so that reading
    // depends on the session and fails without it.
    await client.create(input);
    identity.headers = () => Promise.reject(new Error('signing in'));
    expect(await client.get(CODE)).toMatchObject({ unavailable: false });
    // Reading the list also empties it, so the check below covers the request for `OTHER` alone.
    service.asked();
    await expect(client.get(OTHER)).rejects.toMatchObject(storage);
    expect(service.asked()).toEqual([]);
  });
});

test('a reply is sent as typed, with this device’s ID', async () => {
  const { client, service } = setUp({
    [`PUT ${AT}/rsvp`]: [200, guest],
    [`POST ${AT}/rsvp/claim`]: [200, guest],
  });
  // A reply without an adult is refused by the client itself, before a request goes out.
  await expect(client.rsvp(CODE, { ...reply, adults: 0 })).rejects.toMatchObject(invalid);
  expect(service.asked()).toEqual([]);
  await client.rsvp(CODE, reply);
  await client.rsvp(CODE, reply, true);
  await client.claimGuest(CODE);
  // The flag for a separate guest is sent only when it is set, not as false. A claim sends nothing
  // but the device ID.
  expect(service.calls.filter(({ body }) => body).map(({ body }) => body)).toEqual([
    { ...reply, deviceId: DEVICE },
    { ...reply, deviceId: DEVICE, separateGuest: true },
    { deviceId: DEVICE },
  ]);
});

test('the gathering and the bring list are not read again if the service sends them with its answer', async () => {
  const list = { items: [], canAdd: true, canClaim: true, isHost: false, closed: false };
  // The name doubles as the version, so the two answers carry the versions "Trix" and "Tarneeb".
  const changed = (name: string) => ({ gathering: { ...gathering(CODE), name, version: name } });
  const { client, service } = setUp({
    [`PUT ${AT}/rsvp`]: [200, { ...guest, ...changed('Trix') }],
    [`PATCH ${AT}`]: [200, { ok: true, ...changed('Tarneeb') }],
    [`POST ${AT}/bring`]: [200, { ok: true, list }],
    [`GET ${AT}?known=Tarneeb`]: [200, { code: CODE, version: 'Tarneeb' }],
  });
  expect(await client.rsvp(CODE, reply)).toMatchObject({ event: { name: 'Trix' } });
  const edited = await client.edit(CODE, { name: 'Tarneeb' });
  expect(edited).toMatchObject({ event: { name: 'Tarneeb' }, identityRevision: 0 });
  const tea = { label: 'Tea', mode: 'open', icon: 'coffee' } as const;
  expect(await client.bring(CODE, 'add', tea)).toEqual(list);
  expect(service.asked()).toEqual([`PUT ${AT}/rsvp`, `PATCH ${AT}`, `POST ${AT}/bring`]);
  // The client names the version it holds, "Tarneeb" from the edit. The service answers with the
  // same version and no details, so the client returns the very object that `edit` gave, which
  // `toBe` checks.
  expect(await client.get(CODE)).toBe(edited);
});

test('the bring list of an older service is read anew after each change', async () => {
  const photo = `${AT}/bring/${DEVICE}/photo`;
  const item = { id: DEVICE, label: 'Tea', mode: 'open', icon: 'coffee', mine: false } as const;
  const items = [photo, null].map((photoUrl) => ({
    ...item,
    photoUrl,
    addedByGuestId: null,
    claimants: [],
  }));
  const list = { items, canAdd: true, canClaim: true, isHost: false, closed: false };
  const { client, service } = setUp({
    [`GET ${AT}/bring`]: [200, list],
    [`POST ${AT}/bring`]: [200, {}],
    [`DELETE ${AT}/bring/${DEVICE}`]: [200, {}],
    [`PUT ${AT}/bring/${DEVICE}/claim`]: [200, {}],
    [`DELETE ${AT}/bring/${DEVICE}/claim`]: [409, { error: 'closed' }],
  });
  const { items: shown } = await client.bring(CODE);
  // The service sends a photo as a path; the client puts the service's origin before it. An item
  // without a photo keeps null.
  expect(shown.map(({ photoUrl }) => photoUrl)).toEqual([`https://lumora.test${photo}`, null]);
  await client.bring(CODE, 'add', { label: 'Tea', mode: 'open', icon: 'coffee' });
  await client.bring(CODE, 'claim', undefined, DEVICE);
  await client.bring(CODE, 'remove', undefined, DEVICE);
  // A refused change is not followed by a new reading, so the requests below end with this DELETE.
  await expect(client.bring(CODE, 'unclaim', undefined, DEVICE)).rejects.toMatchObject({
    code: 'closed',
  });
  // The item ID becomes part of the address, so anything that is not an ID is refused without a
  // request. That is why this call is missing from the list below.
  await expect(client.bring(CODE, 'claim', undefined, '../host')).rejects.toMatchObject(invalid);
  expect(service.asked()).toEqual([
    `GET ${AT}/bring`,
    `POST ${AT}/bring`,
    `GET ${AT}/bring`,
    `PUT ${AT}/bring/${DEVICE}/claim`,
    `GET ${AT}/bring`,
    `DELETE ${AT}/bring/${DEVICE}`,
    `GET ${AT}/bring`,
    `DELETE ${AT}/bring/${DEVICE}/claim`,
  ]);

  // `made` tells the caller whether the change itself went through. First the claim succeeds and
  // only the reading after it gets the 502, so `made` is true; then the claim gets the 502, so it
  // is false.
  service.answers[`GET ${AT}/bring`] = [502];
  const unread = client.bring(CODE, 'claim', undefined, DEVICE);
  await expect(unread).rejects.toMatchObject({ status: 502, made: true });
  service.answers[`PUT ${AT}/bring/${DEVICE}/claim`] = [502];
  const refused = client.bring(CODE, 'claim', undefined, DEVICE);
  await expect(refused).rejects.toMatchObject({ status: 502, made: false });
});

test('the host can change, start and cancel a gathering', async () => {
  const { client, service, store } = setUp({ [`PATCH ${AT}`]: [200, {}] });
  await client.create(input);
  service.calls.length = 0;
  await client.closeRsvp(CODE, true);
  await client.close(CODE, false);
  await client.edit(CODE, { city: 'Leiden' });
  // The last argument replaces the avatar of the reply: 7 becomes 9 in the body.
  await client.setHostFace(CODE, reply, 9);
  // Requests that only read have no body and are left out of the comparison.
  const changes = service.calls.filter(({ body }) => body);
  expect(changes.map(({ to, body }) => [to, body])).toEqual([
    [`PATCH ${AT}`, { rsvpClosed: true }],
    [`PATCH ${AT}`, { closed: false }],
    [`PATCH ${AT}`, { city: 'Leiden' }],
    [`POST ${AT}/host`, { ...reply, avatarId: 9 }],
  ]);
  expect(changes.every(({ headers }) => headers['x-host-token'] === HOST_TOKEN)).toBe(true);

  expect(await client.nightStarted(CODE)).toBe(false);
  // No answer is set up for the start, so the service cannot confirm it. The result is null, yet
  // the evening counts as started on this device.
  expect(await client.startNight(CODE)).toBeNull();
  expect(await client.nightStarted(CODE)).toBe(true);
  service.answers[`POST ${AT}/start`] = [200, { startedAt: 'now' }];
  expect(await client.startNight(CODE)).toBe('now');

  // A cancellation that fails must keep the host token, because the next attempt needs it. Once
  // the service has accepted one, the token and the index entry are gone, while the mark of the
  // started evening stays.
  await expect(client.cancel(CODE)).rejects.toMatchObject({ kind: 'network' });
  expect(await client.gameContext(CODE)).toEqual({ nuvraCode: CODE, hostToken: HOST_TOKEN });
  service.answers[`POST ${AT}/cancel`] = [200, {}];
  await client.cancel(CODE);
  expect(await client.gameContext(CODE)).toEqual({ nuvraCode: CODE });
  expect(Object.fromEntries(store.entries)).toMatchObject({ index: '[]', [`night.${CODE}`]: '1' });
});

test('an evening that was started offline counts as started until it is put off', async () => {
  const { client, start } = setUp();
  expect(await client.startNight(CODE, input.startsAt)).toBeNull();
  // The second client must know about the start from what was stored, not from the memory of the
  // first one.
  const later = start();
  expect(await later.nightStarted(CODE, input.startsAt)).toBe(true);
  // The mark holds for the start time it was made with, so a new date makes the evening count as
  // not started.
  expect(await later.nightStarted(CODE, '2030-05-02T18:00:00Z')).toBe(false);
});

test('the online room and its tables are read, and a player can sit down at a table', async () => {
  const room = {
    code: CODE,
    opensAt: input.startsAt,
    open: true,
    meGuestId: DEVICE,
    members: [],
    events: [],
    cursor: 12,
  };
  const { client, service } = setUp({
    [`GET ${AT}/room?after=12&tz=Europe%2FAmsterdam`]: [200, room],
    [`GET ${AT}/room?after=0&tz=UTC`]: [200, { ...room, cursor: 'x' }],
    [`GET ${AT}/games`]: [200, { games: [], ended: false }],
    [`POST ${AT}/games/0123456789AB/sit`]: [200, {}],
  });
  // The position is cut to a whole number, 12.7 to 12, and the slash in the time zone is encoded
  // for the address.
  expect(await client.room(CODE, 12.7, 'Europe/Amsterdam')).toEqual(room);
  // A negative position becomes 0. The answer set up for it has a text as its cursor, so it is
  // refused as invalid.
  await expect(client.room(CODE, -3, 'UTC')).rejects.toMatchObject(invalid);
  expect(await client.games(CODE)).toEqual({ games: [], ended: false });
  const seat = { playerId: DEVICE, token: 't'.repeat(64) };
  await client.sit(CODE, '0123456789AB', seat);
  expect(service.calls.at(-1)).toMatchObject({
    headers: { 'x-lumora-games': 'color-cards@1', 'x-device-id': DEVICE },
    body: seat,
  });
  // The same game ID in lower case is refused.
  await expect(client.sit(CODE, '0123456789ab', seat)).rejects.toMatchObject(invalid);
});

test('a malformed code is refused before anything is read or sent', async () => {
  const { client, service, store } = setUp();
  // With a failing store, a call that touched it before checking the code would report a storage
  // failure instead of an invalid code.
  store.failure = new Error('read all the same');
  const code = '../../x?';
  // The three kinds of method refuse differently: this one throws at once, `nightStarted` answers
  // false, and the calls collected below reject.
  expect(() => client.guestUrl(code)).toThrow('invitation:invalid:0');
  expect(await client.nightStarted(code)).toBe(false);
  const calls = [
    client.get(code),
    client.edit(code, {}),
    client.cancel(code),
    client.startNight(code),
    client.night(code),
    client.gameContext(code),
    client.roomSay(code, { kind: 'emoji', value: '☕' }),
  ];
  for (const call of calls) await expect(call).rejects.toMatchObject(invalid);
  expect(service.calls).toEqual([]);
});
