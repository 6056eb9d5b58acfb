/*
 * Checks gathering behaviour from the outside: which visitor sees what, who may change what, and
 * what happens when a request is repeated or comes from an outdated phone. Each test calls
 * `startEvening` for its own host client, and takes from it what else it needs, such as further
 * clients, a raw `ask` for plain HTTP requests, the store or a clock that it can move. Most steps
 * go through the clients, while `ask` serves where the exact status, headers or JSON matter. The
 * steps inside a test build on each other, so their order is part of what is checked.
 */
import type { PatchGatheringInput } from '@/contracts/gathering';

import { lengthenEvenings } from './schema';
import { HOUR, plan, reply, startEvening } from './test-evening';

const MINUTE = 60_000;

/**
 * Where a test sends this pin without an address of its own, the gathering takes its address from
 * here.
 */
const place = {
  label: 'Third floor',
  address: 'Voldersgracht 1',
  latitude: 52.01,
  longitude: 4.36,
  instructions: 'Ring twice',
};

test('only the host and guests who are coming see the address', async () => {
  const { host, gatherings } = await startEvening();
  const { code, event, isHost } = await host.create({ ...plan, address: place.address, place });
  // The pattern leaves out I, O, 0 and 1, just as `CODE_LETTERS` does. That alphabet has 32
  // characters, which divides 256 evenly, so the remainder of a random byte favours none of them.
  expect(code).toMatch(/^[A-HJ-NP-Z2-9]{8}$/);
  expect(isHost).toBe(true);
  // The host is stored as a guest with the status "coming", but the counts skip hosts, so they
  // start at zero. The end is derived from the start and is not part of what the host sends.
  expect(event).toMatchObject({
    name: plan.name,
    timezone: 'Europe/Amsterdam',
    endsAt: '2030-05-02T06:00:00.000Z',
    counts: { coming: 0, adults: 0, kids: 0 },
    guests: [{ name: 'Lina', avatarId: 7, isHost: true }],
  });

  const omar = gatherings();
  const seen = async () => (await omar.get(code)).event!;
  expect((await omar.join(code)).event).toMatchObject({
    address: null,
    place: null,
    isHost: false,
  });
  // A "maybe" makes Omar a guest, but `takesPart` needs "coming", so the address stays hidden.
  await omar.rsvp(code, reply('Omar', 'maybe'));
  expect(await seen()).toMatchObject({ address: null, place: null });
  // The same device answers again, which must change its reply and not add a guest. The spaces
  // around the name must be gone in the list below.
  await omar.rsvp(code, reply(' Omar '));
  const { guests, myGuestId, ...rest } = await seen();
  // One reply counts once under `coming`, while its adults and kids are added up separately. The
  // host adds to none of the three.
  expect(rest).toMatchObject({
    address: place.address,
    place,
    counts: { coming: 1, adults: 2, kids: 1 },
  });
  expect(guests.map(({ name }) => name)).toEqual(['Lina', 'Omar']);
  expect(guests[1]!.id).toBe(myGuestId);
});

test('a gathering or an item that is sent twice is created only once', async () => {
  const { host, account, gatherings } = await startEvening();
  const requestId = '00000000-0000-4000-8000-000000000001';
  const { code } = await host.create({ ...plan, requestId });
  // A second client with the same account stands for the host's other phone.
  const phone = gatherings(account);
  // Account and request id together identify the earlier creation. The repeat stores the hash of a
  // new host token in place of the old one, so the first client is from then on recognised by its
  // account alone.
  expect((await phone.create({ ...plan, requestId })).code).toBe(code);
  // The phone has a token of its own for this gathering, with which the host needs no account.
  phone.sessionHeaders = null;
  expect((await phone.closeRsvp(code, true)).event).toMatchObject({ rsvpClosed: true });
  // Without a request id nothing links this plan to the earlier one, so the same content yields
  // another code.
  expect((await host.create(plan)).code).not.toBe(code);

  const tea = { id: requestId, label: 'Tea', mode: 'single', icon: 'coffee' } as const;
  await phone.bring(code, 'add', tea);
  // `toMatchObject` also compares the length of an array, so a second "Tea" would fail here.
  expect((await phone.bring(code, 'add', tea)).items).toMatchObject([{ label: 'Tea' }]);
});

test('a plan that is changed and sent again changes the gathering instead of creating a second one', async () => {
  const { host } = await startEvening();
  const requestId = '00000000-0000-4000-8000-000000000001';
  const first = { ...plan, requestId, occasionLabel: 'Housewarming', place };
  const { code } = await host.create(first);
  const next = { ...plan, requestId, name: 'Trix', hostName: 'Lina and Sami' };
  // For a known request id, `Gatherings.create` only renews the token and leaves the stored plan
  // as it is, so the new content has to arrive as a change. What the second plan leaves out must
  // be emptied: the label, address and pin of the first one may not survive.
  expect(await host.create(next, true)).toMatchObject({
    code,
    event: {
      name: 'Trix',
      occasionLabel: '',
      address: null,
      place: null,
      guests: [{ name: 'Lina and Sami' }],
    },
  });
});

test('a new address removes the old map pin, and a new pin replaces the old address', async () => {
  const { host } = await startEvening();
  const { code } = await host.create({ ...plan, place });
  const moved = { ...place, address: 'Markt 2', instructions: '' };
  // Each patch is applied to the result of the one before, so the order matters. Removing only the
  // pin keeps the address, whereas an empty address clears both. The pin is set once more before
  // the last step so that there is something to clear.
  const steps: [PatchGatheringInput, object][] = [
    [{ city: 'Leiden' }, { address: place.address, place }],
    [{ place: moved }, { address: 'Markt 2', place: moved }],
    [{ address: 'Markt 3' }, { address: 'Markt 3', place: null }],
    [{ place }, { address: place.address, place }],
    [{ place: null }, { address: place.address, place: null }],
    [{ place }, { place }],
    [{ address: '' }, { address: null, place: null }],
  ];
  for (const [patch, expected] of steps) {
    expect((await host.edit(code, patch)).event).toMatchObject(expected);
  }
});

test('guests can reply until the host closes the replies or the gathering, or until it ends', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await host.closeRsvp(code, true);
  await expect(omar.rsvp(code, reply('Omar'))).rejects.toMatchObject({ code: 'rsvp_closed' });
  // Replies are opened again before the gathering is closed, so that the next refusal can only
  // come from `closed`.
  await host.closeRsvp(code, false);
  await host.close(code, true);
  await expect(omar.rsvp(code, reply('Omar'))).rejects.toMatchObject({ code: 'closed' });
  await host.close(code, false);
  await omar.rsvp(code, reply('Omar'));

  // A start may lie at most ten minutes in the past, and this one is earlier than that by the
  // test's clock.
  await expect(host.edit(code, { startsAt: '2030-05-01T11:00:00Z' })).rejects.toMatchObject({
    code: 'invalid',
  });
  // Moving the start must move the end too: an evening lasts twelve hours, so 18:00 on 2 May gives
  // 06:00 on 3 May.
  const later = await host.edit(code, { startsAt: '2030-05-02T18:00:00Z' });
  expect(later.event).toMatchObject({ endsAt: '2030-05-03T06:00:00.000Z' });

  clock.now = Date.parse('2030-05-02T17:00:00Z');
  const started = await host.startNight(code);
  // What is noted is the moment of the call, here an hour before the planned start, and not the
  // planned time.
  expect(started).toBe(new Date(clock.now).toISOString());
  clock.now += HOUR;
  // An hour later the first time still stands, because `start` returns a stored `startedAt` before
  // it looks at the clock.
  expect(await host.startNight(code)).toBe(started);
  expect((await omar.get(code)).event).toMatchObject({ startedAt: started });
  const renamed = await host.setHostFace(code, reply('Lina'), 9);
  expect(renamed.event!.guests[0]).toMatchObject({ avatarId: 9, isHost: true });

  // This is exactly the planned end. `visit` compares with `<=`, so the evening is already over at
  // that instant.
  clock.now = Date.parse('2030-05-03T06:00:00Z');
  await expect(omar.rsvp(code, reply('Omar', 'no'))).rejects.toMatchObject({ code: 'closed' });
});

test('a host’s name changes only in the invitation where they change it, whatever older phones send', async () => {
  const { host, account, ask } = await startEvening();
  await account.saveProfile({ name: 'Lina', avatarId: 7 });
  const [one, other] = [await host.create(plan), await host.create(plan)];
  // Guests are read with the host first, so index 0 is the host in either gathering.
  const hosts = async () =>
    Promise.all(
      [one, other].map(async ({ code }) => {
        const { name, avatarId } = (await host.get(code)).event!.guests[0]!;
        return [name, avatarId];
      }),
    );
  // Only the name is in this patch. `change` fills in the stored avatar, which is why face 7
  // remains.
  await host.edit(one.code, { hostName: 'The Khatibs' });
  expect(await hosts()).toEqual([
    ['The Khatibs', 7],
    ['Lina', 7],
  ]);

  // Older phones ask for the new name of their profile to be used in all invitations.
  const headers = { authorization: `Bearer ${await account.accessToken()}` };
  const body = JSON.stringify({ name: 'Lina H.', avatarId: 9, asHost: true });
  // The request of an older phone must still succeed, although it may not rename the host in
  // either invitation.
  expect((await ask('/api/account/profile', { method: 'PUT', headers, body })).status).toBe(200);
  // A phone that brings the host's new face may still know the former name.
  await host.setHostFace(one.code, reply('Lina'), 9);
  // The new face arrives in the first invitation without bringing back "Lina", and the second one
  // is left alone.
  expect(await hosts()).toEqual([
    ['The Khatibs', 9],
    ['Lina', 7],
  ]);
});

test('an invitation left open on one phone does not undo the face that its host has chosen on another', async () => {
  const { host, account } = await startEvening();
  const { code } = await host.create(plan);
  const faceAfter = async (sent: number) =>
    (await host.setHostFace(code, reply('Lina'), sent)).event!.guests[0]!.avatarId;
  expect(await faceAfter(5)).toBe(5);
  await account.saveProfile({ name: 'Lina', avatarId: 9 });
  // The same outdated 5 is sent as before, but the profile has been given 9 in the meantime, so 9
  // must win.
  expect(await faceAfter(5)).toBe(9);
});

test('evenings that an older service has planned are lengthened by six hours, unless they are over', async () => {
  const { host, store } = await startEvening();
  // SQLite uses the real time, not the clock of this test.
  const [gone, soon] = [-MINUTE, MINUTE].map((ahead) => Date.now() + ahead);
  const iso = (at: number) => new Date(at).toISOString();
  // Six hours after the first of these is the second, which needs a year of more than four digits.
  // SQLite's date functions stop at the year 9999, so both ends must come through unchanged.
  const LAST = ['9999-12-31T23:00:00.000Z', '+010000-01-01T05:00:00.000Z'];
  const ends = [];
  for (const before of [iso(gone!), iso(soon!), ...LAST]) {
    const { code } = await host.create(plan);
    // The end is written straight into the stored plan, because `create` computes it from the
    // start and would refuse a start that lies far enough back.
    const sql = "UPDATE gathering SET plan = json_set(plan, '$.endsAt', ?) WHERE code = ?";
    store.run(sql, before, code);
    // Only a function is kept here, so that the ends are read after the statement below has run.
    ends.push(async () => (await host.get(code)).event!.endsAt);
  }
  store.run(lengthenEvenings);
  const now = await Promise.all(ends.map((end) => end()));
  // The evening that ended a minute ago keeps its end, and the one with a minute left gains six
  // hours.
  expect(now).toEqual([iso(gone!), iso(soon! + 6 * HOUR), ...LAST]);
});

test('an evening that is put off after it was started counts as not started', async () => {
  const { host, clock } = await startEvening();
  const { code } = await host.create(plan);
  // From here the planned start is one hour ahead, so `startsIn(1)` below equals it.
  clock.now = Date.parse(plan.startsAt) - HOUR;
  const started = await host.startNight(code);
  const startsIn = (hours: number) => new Date(clock.now + hours * HOUR).toISOString();
  // `change` drops `startedAt` only if the new start is later than the one stored just before. The
  // same time or an earlier one keeps it. The last patch moves the start from 0.5 to 1.5 hours
  // ahead, so the evening counts as put off.
  for (const [patch, startedAt] of [
    [{ name: 'Trix' }, started],
    [{ startsAt: startsIn(1), name: 'Trix' }, started],
    [{ startsAt: startsIn(0.5) }, started],
    [{ startsAt: startsIn(1.5) }, undefined],
  ] as [PatchGatheringInput, string | undefined][]) {
    expect((await host.edit(code, patch)).event!.startedAt).toBe(startedAt);
  }
});

test('a cancelled gathering is gone, and cancelling it again succeeds', async () => {
  const { host, gatherings, ask } = await startEvening();
  const { code } = await host.create(plan);
  await host.cancel(code);
  await expect(gatherings().get(code)).rejects.toMatchObject({ status: 404, code: 'not_found' });
  // This request carries no token or account, and the gathering that could tell whether it comes
  // from the host is gone. A phone that missed the first answer can thus repeat it without an
  // error.
  expect((await ask(`/api/nuvra/${code}/cancel`, { method: 'POST' })).status).toBe(200);
});

test('a reply that was linked to an account is found on its other phones, but not by other accounts', async () => {
  const { host, gatherings, signUp, phone } = await startEvening();
  const { code } = await host.create(plan);
  const account = phone();
  const omar = gatherings(account);
  // Nobody is signed in yet, so this reply belongs to the device.
  const first = (await omar.rsvp(code, reply('Omar'))).event!.myGuestId;

  await account.signUp('omar@example.com', 'a long password');
  // Once signed in, a visitor is looked up by account only. The device's reply is therefore no
  // longer theirs, but is offered for linking.
  expect((await omar.get(code)).event).toMatchObject({ myGuestId: null, claimableGuestId: first });
  // Accepting this answer would put Omar on the list twice.
  await expect(omar.rsvp(code, reply('Omar'))).rejects.toMatchObject({ code: 'claim_required' });
  // The second round checks that a repeated claim succeeds, although linking has already removed
  // the device from the reply.
  for (let time = 0; time < 2; time += 1) {
    expect((await omar.claimGuest(code)).event).toMatchObject({ myGuestId: first });
  }

  const newPhone = phone();
  const elsewhere = gatherings(newPhone);
  const before = (await elsewhere.rsvp(code, reply('Omar K.'))).event!.myGuestId;
  await newPhone.login('omar@example.com', 'a long password');
  // The account's reply takes precedence over the one that this phone gave before it was signed
  // in.
  expect((await elsewhere.list()).map((entry) => [entry.code, entry.event!.myGuestId])).toEqual([
    [code, first],
  ]);
  // The account already has a reply to this gathering, so the device's reply cannot be linked as
  // well.
  await expect(elsewhere.claimGuest(code)).rejects.toMatchObject({ code: 'attendance_conflict' });

  await newPhone.signOut();
  // The refused claim has left the device's reply untouched, so it is found again without the
  // account.
  expect((await elsewhere.get(code)).event).toMatchObject({ myGuestId: before });
  await account.signOut();
  // On the first phone nothing is left to find: linking set the reply's device to null, so only
  // the account opens it.
  expect((await omar.get(code)).event).toMatchObject({ myGuestId: null });

  const salma = gatherings(await signUp('salma'));
  await expect(salma.claimGuest(code)).rejects.toMatchObject({ code: 'not_found' });
});

test('two people can answer from one phone, each for themselves', async () => {
  const { host, gatherings, phone } = await startEvening();
  const { code } = await host.create(plan);
  const account = phone();
  const shared = gatherings(account);
  await shared.rsvp(code, reply('Omar'));
  await account.signUp('salma@example.com', 'a long password');
  // The `true` lets Salma answer without claiming Omar's earlier reply from this phone. Her second
  // answer changes her own reply, so the list ends with three guests and not four.
  for (const name of ['Salma', 'Salma K.']) await shared.rsvp(code, reply(name), true);
  const { guests } = (await host.get(code)).event!;
  expect(guests.map(({ name }) => name)).toEqual(['Lina', 'Omar', 'Salma K.']);
});

test('deleting an account also deletes its gatherings, its replies and its promises to bring items', async () => {
  const { host, gatherings, signUp, account } = await startEvening();
  const { code } = await host.create(plan);
  const omarsAccount = await signUp('omar');
  const omar = gatherings(omarsAccount);
  const own = await omar.create({ ...plan, name: 'At Omar’s' });
  await omar.rsvp(code, reply('Omar'));
  await omar.bring(code, 'add', { label: 'Tea', mode: 'single', icon: 'coffee' });
  const [tea] = (await omar.bring(code)).items;
  await omar.bring(code, 'claim', undefined, tea!.id);
  await host.rsvp(own.code, reply('Lina'));
  // The host's list holds both the gathering that she hosts and the one that she has replied to.
  expect((await host.list()).map((entry) => entry.code)).toEqual([code, own.code]);

  await omarsAccount.deleteAccount('omar@example.com', 'a long password');
  await expect(host.get(own.code)).rejects.toMatchObject({ code: 'not_found' });
  expect((await host.get(code)).event!.guests).toHaveLength(1);
  // The item itself stays on the list, but loses the guest who added it and the promise to bring
  // it.
  expect((await host.bring(code)).items).toMatchObject([{ addedByGuestId: null, claimants: [] }]);
  expect((await gatherings(account).list()).map((entry) => entry.code)).toEqual([code]);
});

test('the lists of an account return each gathering just as a request for it alone does', async () => {
  const { host, gatherings, signUp, account, ask } = await startEvening();
  const omar = await signUp('omar');
  const codes: string[] = [];
  for (const status of ['coming', 'maybe'] as const) {
    const { code } = await host.create({ ...plan, address: place.address, place });
    // The lists return the newest gathering first, so each new code goes to the front.
    codes.unshift(code);
    await gatherings(omar).rsvp(code, reply('Omar', status));
  }
  const answerTo = async (phone: typeof omar, path: string) => {
    const headers = { authorization: `Bearer ${await phone.accessToken()}` };
    return (await ask(path, { headers })).json();
  };
  const alone = (phone: typeof omar) =>
    Promise.all(
      codes.map(async (code) => {
        // The version is taken out because the lists below are compared without one.
        const { version, ...gathering } = await answerTo(phone, `/api/nuvra/${code}`);
        return gathering;
      }),
    );

  expect(await answerTo(account, '/api/account/nuvras')).toEqual({
    gatherings: await alone(account),
  });
  const attended = await answerTo(omar, '/api/account/attending');
  expect(attended).toEqual({ codes, gatherings: await alone(omar) });
  // The newest gathering comes first, and there Omar only said "maybe", so its address is hidden.
  // In the older one he is coming and sees the pin.
  expect(attended.gatherings).toMatchObject([{ address: null, place: null }, { place }]);
});

test('a change is answered with what the same phone would read afterwards', async () => {
  const { host, account, ask } = await startEvening();
  const { code } = await host.create({ ...plan, address: place.address, place });
  const deviceId = '00000000-0000-4000-8000-000000000001';
  const omar = { 'x-device-id': deviceId };
  const lina = { authorization: `Bearer ${await account.accessToken()}` };
  const send = async (headers: HeadersInit, method: string, path = '', sent?: object) => {
    // Without content `body` stays undefined, which a GET request requires.
    const body = sent && JSON.stringify(sent);
    return (await ask(`/api/nuvra/${code}${path}`, { method, headers, body })).json();
  };

  // The second round matters most: the answer to "maybe" must already hide the address, so it
  // cannot be built from what the visitor was allowed to see before the change.
  for (const [status, address] of [
    ['coming', place.address],
    ['maybe', null],
  ] as const) {
    const answer = { ...reply('Omar', status), deviceId };
    const { gathering } = await send(omar, 'PUT', '/rsvp', answer);
    expect(gathering).toMatchObject({ address, isHost: false, guests: [{}, { status }] });
    // The comparison covers the whole answer, including the version, so a phone can keep what it
    // got from a change as if it had read it.
    expect(gathering).toEqual(await send(omar, 'GET'));
  }
  const { gathering } = await send(lina, 'PATCH', '', { name: 'Trix' });
  expect(gathering).toMatchObject({ name: 'Trix', address: place.address, isHost: true });
  expect(gathering).toEqual(await send(lina, 'GET'));

  const tea = { label: 'Tea', mode: 'single', icon: 'coffee' };
  const { list } = await send(lina, 'POST', '/bring', tea);
  expect(list).toMatchObject({ items: [tea], canClaim: true });
  expect(list).toEqual(await send(lina, 'GET', '/bring'));
});

test('an open page gets a long list of guests only when it has changed', async () => {
  const { host, gatherings, ask } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  const read = async () => (await omar.get(code)).event;
  const first = await read();
  // `toBe` asks for the very same object: an unchanged gathering is not rebuilt on the client.
  expect(await read()).toBe(first);
  const { version } = await (await ask(`/api/nuvra/${code}`)).json();
  const again = await ask(`/api/nuvra/${code}?known=${version}`);
  // A request that names the current version gets only the code and that version back, without
  // plan or guests.
  expect(await again.json()).toEqual({ code, version });

  await gatherings().rsvp(code, reply('Salma'));
  expect((await read())!.guests.map(({ name }) => name)).toEqual(['Lina', 'Omar', 'Salma']);
  // The version must cover the plan as well as the guests, or a page that is already open would
  // keep the old name.
  await host.edit(code, { name: 'Trix at ours' });
  expect(await read()).toMatchObject({ name: 'Trix at ours', guests: [{}, {}, {}] });
});

// Replying works without an account, as the tests above show, but hosting does not.
test('creating a gathering needs an account', async () => {
  const { gatherings } = await startEvening();
  await expect(gatherings().create(plan)).rejects.toMatchObject({ code: 'signup_required' });
});
