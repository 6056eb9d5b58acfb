import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import type { Gathering } from '@/contracts/gathering';
import type { Guest, RsvpInput } from '@/contracts/guest';
import { MemoryStore } from '@/platform/memory-store';

import { InvitationClient } from './client';

const CODE = 'ABCD2345';
const OTHER = 'WXYZ6789';
const AT = `/api/nuvra/${CODE}`;
const DEVICE = '11111111-1111-4111-8111-111111111111';
const HOST_TOKEN = 'h'.repeat(43);
const BEARER = { authorization: `Bearer ${'s'.repeat(43)}`, 'x-client': 'native' };

const input = {
  name: 'Cards at ours',
  template: 'cards',
  startsAt: '2030-05-01T18:00:00Z',
  city: 'Delft',
  locale: 'de',
} as const;

const gathering = (code: string, isHost = false): Gathering => ({
  ...input,
  code,
  isHost,
  endsAt: '2030-05-01T22:00:00Z',
  timezone: 'Europe/Amsterdam',
  address: null,
  closed: false,
  guests: [],
  counts: { coming: 0, adults: 0, kids: 0 },
  myGuestId: null,
});

const reply: RsvpInput = {
  name: 'Rima',
  status: 'coming',
  adults: 1,
  kids: 0,
  avatarId: 7,
  color: 'mint',
};
const guest: Guest = { ...reply, id: DEVICE, isHost: false };

function setUp(answers: TestService['answers'] = {}) {
  const service = new TestService({
    'POST /api/nuvra': [200, { code: CODE, hostToken: HOST_TOKEN }],
    [`POST ${AT}/host`]: [200, gathering(CODE, true)],
    [`GET ${AT}`]: [200, gathering(CODE)],
    [`GET /api/nuvra/${OTHER}`]: [200, gathering(OTHER)],
    ...answers,
  });
  const store = new MemoryStore();
  const identity = { revision: 0, headers: async (): Promise<Record<string, string>> => BEARER };
  const start = () => {
    const origin = 'https://lumora.test';
    const client = new InvitationClient(origin, origin, store, () => DEVICE, service.transport);
    client.sessionHeaders = () => identity.headers();
    client.identityRevision = () => identity.revision;
    return client;
  };
  return { service, store, identity, start, client: start() };
}

const invalid = { kind: 'invalid', status: 0 };
const storage = { kind: 'storage' };
const replaced = { kind: 'http', status: 401, code: 'identity_changed' };

describe('a request', () => {
  test('names the device, the host token and the account in its headers, never in its address', async () => {
    const { client, service } = setUp();
    await client.create(input);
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
        if (service.calls.length === 1) throw new TypeError('Network request failed');
        return [200, gathering(CODE)];
      },
    });
    expect(await client.get(CODE)).toMatchObject({ code: CODE });
    service.calls.length = 0;
    const phrase = { kind: 'phrase', value: 'onMyWay' } as const;
    await expect(client.roomSay(CODE, phrase as never)).rejects.toMatchObject({ kind: 'network' });
    expect(service.calls).toHaveLength(1);
  });

  test('fails if the user has changed before the answer arrives', async () => {
    const answer = laterAnswer();
    const { client, identity } = setUp({ [`GET ${AT}`]: answer.answer });
    const reading = client.get(CODE);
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
      if (key === 'index') identity.revision += 1;
      await set(key, value);
    };
    await expect(client.join(CODE)).rejects.toMatchObject(replaced);
    store.set = set;
    expect(await client.join(CODE)).toMatchObject({ code: CODE, identityRevision: 1 });
  });

  test('is not sent if the session cannot be read, unless it has a host token', async () => {
    const { client, identity, service } = setUp();
    await client.create(input);
    identity.headers = () => Promise.reject(new Error('signing in'));
    expect(await client.get(CODE)).toMatchObject({ unavailable: false });
    service.asked();
    await expect(client.get(OTHER)).rejects.toMatchObject(storage);
    expect(service.asked()).toEqual([]);
  });
});

describe('creating', () => {
  test.each([
    ['de', ' ', 'Gastgeber'],
    ['ar', undefined, 'المضيف'],
    ['en', ' Omar ', 'Omar'],
  ] as const)(
    'a gathering in "%s" by a host who typed the name "%s" calls them "%s"',
    async (locale, hostName, sent) => {
      const { client, service } = setUp();
      const entry = await client.create({ ...input, locale, hostName });
      expect(service.calls[0]!.body).toEqual({
        ...input,
        locale,
        hostName: sent,
        timezone: 'Europe/Amsterdam',
      });
      expect(entry).toMatchObject({ code: CODE, isHost: true, unavailable: false });
      expect(service.asked()).toEqual(['POST /api/nuvra', `POST ${AT}/host`]);
    },
  );

  test('a gathering that the device could not store is stored, not created again, by the next attempt', async () => {
    const { client, service, store } = setUp();
    await client.device();
    const set = store.set.bind(store);
    store.set = () => Promise.reject(new Error('disk full'));
    await expect(client.create(input)).rejects.toMatchObject(storage);
    store.set = set;
    service.asked();

    const first = client.create({ ...input, name: 'Another one' });
    await expect(client.create(input)).rejects.toMatchObject(invalid);
    expect(await first).toMatchObject({ code: CODE, isHost: true });
    expect(service.asked()).toEqual([`POST ${AT}/host`]);
    expect(store.entries.get('index')).toBe(`["${CODE}"]`);
  });

  test('a plan that is changed after a failed attempt changes its gathering; another plan gets its own', async () => {
    const { client, service, store } = setUp({ [`PATCH ${AT}`]: [200, {}] });
    await client.device();
    const set = store.set.bind(store);
    store.set = () => Promise.reject(new Error('disk full'));
    await expect(client.create({ ...input, requestId: DEVICE })).rejects.toMatchObject(storage);
    store.set = set;
    service.asked();

    await client.create({ ...input, requestId: DEVICE, name: 'Trix' }, true);
    expect(service.calls.find(({ to }) => to === `PATCH ${AT}`)?.body).toMatchObject({
      name: 'Trix',
    });

    store.set = () => Promise.reject(new Error('disk full'));
    await expect(client.create({ ...input, requestId: DEVICE })).rejects.toMatchObject(storage);
    store.set = set;
    service.answers['POST /api/nuvra'] = [200, { code: OTHER, hostToken: HOST_TOKEN }];
    service.answers[`POST /api/nuvra/${OTHER}/host`] = [200, gathering(OTHER, true)];
    const requestId = DEVICE.replaceAll('1', '2');
    expect(await client.create({ ...input, requestId })).toMatchObject({ code: OTHER });
  });

  test('nothing is stored without a valid host token, and nothing is sent if the device’s list is full', async () => {
    const { client, store, service } = setUp({ 'POST /api/nuvra': [200, { code: CODE }] });
    await expect(client.create(input)).rejects.toMatchObject(invalid);
    expect([...store.entries.keys()]).toEqual(['device']);

    const letters = [...'ABCDEFGHIJ'];
    const codes = letters.flatMap((one) => letters.map((two) => `NIGHTS${one}${two}`));
    store.entries.set('index', JSON.stringify(codes));
    service.asked();
    await expect(client.create(input)).rejects.toMatchObject(storage);
    expect(service.asked()).toEqual([]);
  });
});

describe('the list', () => {
  const HOSTED = 'GET /api/account/nuvras';
  const ATTENDED = 'GET /api/account/attending';

  test('has the gatherings of the device and those of the account, each read only once', async () => {
    const { client, service } = setUp({
      [HOSTED]: [200, { gatherings: [{ code: CODE }, { code: 'GONE2222' }] }],
      [ATTENDED]: [200, { codes: [OTHER, CODE] }],
      'GET /api/nuvra/GONE2222': [404, { error: 'not_found' }],
    });
    await client.join(OTHER);
    service.asked();
    const entries = await client.list();
    expect(entries.map(({ code, unavailable }) => [code, unavailable])).toEqual([
      [OTHER, false],
      [CODE, false],
      ['GONE2222', true],
    ]);
    expect(service.asked()).toHaveLength(5);

    service.answers[`GET ${AT}`] = [401];
    await expect(client.list()).rejects.toMatchObject({ status: 401 });
  });

  test('reads only gatherings that the account’s lists do not have in full, or that this device hosts by a token', async () => {
    const { client, service, store } = setUp({
      [HOSTED]: [200, { gatherings: [gathering(CODE, true), { code: 'ALQNE222' }] }],
      [ATTENDED]: [
        200,
        { codes: [OTHER, 'GUEST222'], gatherings: [gathering(OTHER), gathering('GUEST222')] },
      ],
      'GET /api/nuvra/ALQNE222': [200, gathering('ALQNE222', true)],
      [`POST /api/nuvra/${OTHER}/host`]: [200, gathering(OTHER, true)],
    });
    store.entries.set(`host.${OTHER}`, HOST_TOKEN);
    const entries = await client.list();
    expect(entries).toEqual(
      [CODE, 'ALQNE222', OTHER, 'GUEST222'].map((code) => ({
        code,
        event: gathering(code, code !== 'GUEST222'),
        isHost: code !== 'GUEST222',
        unavailable: false,
        identityRevision: 0,
      })),
    );
    expect(service.asked().slice(2).sort()).toEqual([
      'GET /api/nuvra/ALQNE222',
      `POST /api/nuvra/${OTHER}/host`,
    ]);
  });

  test('fails if a signed-in user’s account cannot be read; without a sign-in, only the device’s own gatherings are asked for', async () => {
    const { client, identity, service } = setUp({ [HOSTED]: [401], [ATTENDED]: [401] });
    await client.join(CODE);
    await expect(client.list()).rejects.toMatchObject({ status: 401 });
    identity.headers = async () => ({});
    service.asked();
    expect(await client.list()).toMatchObject([{ code: CODE }]);
    expect(service.asked()).toEqual([`GET ${AT}`]);
  });

  test.each([
    [[404, { error: 'not_found' }], null, input.name],
    [[200, { code: OTHER }], null, undefined],
    [[404, {}], 'network', undefined],
    [[503, { error: 'restarting' }], 'network', undefined],
    [[429, { error: 'rate_limited' }], 'limited', undefined],
    [[200, '<html>'], 'network', undefined],
    [() => Promise.reject(new TypeError('offline')), 'network', undefined],
  ] as const)(
    'tells why a gathering is missing: after the answer %j, its `unanswered` is %j, and the name of the deleted one %j',
    async (answer, unanswered, deleted) => {
      const { client, service, identity } = setUp();
      identity.headers = async () => ({});
      await client.join(CODE);
      await client.join(OTHER);
      service.answers[`GET ${AT}`] = answer as TestService['answers'][string];
      const list = await client.list();
      expect(list).toMatchObject([
        {
          code: CODE,
          event: null,
          isHost: false,
          unavailable: true,
          unanswered,
          identityRevision: 0,
        },
        { code: OTHER, unavailable: false },
      ]);
      expect(list[0]!.deleted?.name).toBe(deleted);
    },
  );

  test('fails if the user has changed before it is complete', async () => {
    const answer = laterAnswer();
    const { client, identity } = setUp({
      [HOSTED]: answer.answer,
      [ATTENDED]: [200, { codes: [] }],
    });
    const listing = client.list();
    await flushPromises();
    identity.revision += 1;
    answer.give([200, { gatherings: [] }]);
    await expect(listing).rejects.toMatchObject(replaced);
  });
});

describe('of a gathering that its host has deleted, a guest’s phone still tells', () => {
  const GONE: [number, object] = [404, { error: 'not_found' }];
  const lists = (attended: object): TestService['answers'] => ({
    'GET /api/account/nuvras': [200, { gatherings: [] }],
    'GET /api/account/attending': [200, attended],
  });
  const { name, city } = input;
  const told = async (client: InvitationClient) =>
    (await client.list()).map(({ code, event, deleted }) => [code, event, deleted]);

  test('name, time and town as they were last, after another start, too, until the guest has read it', async () => {
    const { client, service, start } = setUp(lists({ codes: [] }));
    await client.join(CODE);
    const later = '2030-05-02T18:00:00Z';
    service.answers[`GET ${AT}`] = [
      200,
      { ...gathering(CODE), startsAt: later, address: 'Kanaal 1' },
    ];
    await client.get(CODE);
    await flushPromises();
    service.answers[`GET ${AT}`] = GONE;
    const { endsAt, timezone } = gathering(CODE);
    const plan = { name, startsAt: later, endsAt, timezone, city };
    expect(await told(client)).toEqual([[CODE, null, plan]]);
    const restarted = start();
    expect(await told(restarted)).toEqual([[CODE, null, plan]]);
    await restarted.forget(CODE);
    expect(await told(start())).toEqual([]);
  });

  test.each([
    ['an older app has kept only its code', async () => null],
    ['its plan was damaged', async () => '{"name":'],
    ['its plan cannot be read', () => Promise.reject(new Error('locked'))],
  ])('only the code if %s', async (_why, plan) => {
    const { client, store } = setUp({ ...lists({ codes: [] }), [`GET ${AT}`]: GONE });
    store.entries.set('index', JSON.stringify([CODE]));
    const get = store.get.bind(store);
    store.get = (key) => (key === `plan.${CODE}` ? plan() : get(key));
    expect(await told(client)).toEqual([[CODE, null, null]]);
  });

  test('one that only an account had listed, until the guest has read it', async () => {
    const listed = { codes: [CODE], gatherings: [gathering(CODE)] };
    const { client, service, identity } = setUp(lists(listed));
    await client.list();
    Object.assign(service.answers, lists({ codes: [] }), { [`GET ${AT}`]: GONE });
    const plan = expect.objectContaining({ name, city });
    expect(await told(client)).toEqual([[CODE, null, plan]]);
    expect(await told(client)).toEqual([[CODE, null, plan]]);

    // A reading that began before the tap does not bring it back.
    const reading = client.list();
    await client.forget(CODE);
    await reading;
    expect(await told(client)).toEqual([]);

    Object.assign(service.answers, lists(listed), { [`GET ${AT}`]: [200, gathering(CODE)] });
    await client.list();
    // Nor does a gathering stay that still takes place, but is no longer the user's.
    Object.assign(service.answers, lists({ codes: [] }));
    expect(await told(client)).toEqual([]);

    Object.assign(service.answers, lists(listed));
    await client.list();
    Object.assign(service.answers, lists({ codes: [] }), { [`GET ${AT}`]: GONE });
    identity.revision += 1;
    expect(await told(client)).toEqual([]);
  });

  test('nothing after another start if only an account had listed it, because another user may have the phone now', async () => {
    const listed = { codes: [CODE], gatherings: [gathering(CODE)] };
    const { client, store } = setUp(lists(listed));
    expect(await told(client)).toHaveLength(1);
    await client.get(CODE);
    await flushPromises();
    expect([...store.entries.values()].join()).not.toContain(name);
  });
});

test('joined gatherings survive a restart, and a damaged list of them is not overwritten', async () => {
  const { client, store, service, start } = setUp();
  await Promise.all([client.join(CODE), client.join(`https://lumora.test/ar/s/${OTHER}`)]);
  expect(JSON.parse(store.entries.get('index')!).sort()).toEqual([CODE, OTHER]);

  const later = start();
  service.answers['GET /api/nuvra/GONE2222'] = [404];
  await expect(later.join('GONE2222')).rejects.toMatchObject({ status: 404 });
  expect(store.entries.get('index')).not.toContain('GONE2222');

  store.entries.set('index', `["${CODE}","abc"]`);
  await expect(later.join(OTHER)).rejects.toMatchObject(storage);
  await expect(later.list()).rejects.toMatchObject(storage);
  expect(store.entries.get('index')).toBe(`["${CODE}","abc"]`);
});

describe('the latest entries', () => {
  const hosted = gathering(CODE, true);
  const answers: TestService['answers'] = {
    'GET /api/account/nuvras': [200, { gatherings: [hosted] }],
    'GET /api/account/attending': [200, { codes: [] }],
  };

  test('are those of the last list, with what was read since, and only for its user', async () => {
    const { client, identity, service, store } = setUp(answers);
    const latest = () => client.latestEntries?.map(({ code, event }) => [code, event?.name]);
    await client.get(OTHER);
    expect(latest()).toBeUndefined();
    store.entries.set('index', JSON.stringify([OTHER]));
    await client.list();
    expect(latest()).toEqual([
      [OTHER, input.name],
      [CODE, input.name],
    ]);

    service.answers[`GET /api/nuvra/${OTHER}`] = [200, { ...gathering(OTHER), name: 'Trix' }];
    await client.get(OTHER);
    expect(latest()).toContainEqual([OTHER, 'Trix']);
    // Without a connection, what was known still holds.
    delete service.answers[`GET /api/nuvra/${OTHER}`];
    await client.list();
    expect(latest()).toContainEqual([OTHER, 'Trix']);
    service.answers[`GET /api/nuvra/${OTHER}`] = [404, { error: 'not_found' }];
    await client.list();
    expect(latest()).toContainEqual([OTHER, undefined]);
    await client.forget(OTHER);
    expect(latest()).toEqual([[CODE, input.name]]);
    identity.revision += 1;
    expect(latest()).toBeUndefined();
  });

  test.each(['first', ''])(
    'stay the same objects while nothing changes: version "%s"',
    async (version) => {
      const known = `GET ${AT}?known=${version}`;
      const { client } = setUp({
        ...answers,
        [`GET ${AT}`]: [200, { ...hosted, ...(version && { version }) }],
        [known]: [200, { code: CODE, version }],
      });
      const [listed] = await client.list();
      expect(await client.get(CODE)).toBe(listed);
      expect(await client.get(CODE)).toBe(listed);
      expect(await client.list()).toEqual([listed]);
      expect((await client.list())[0]).toBe(listed);
    },
  );
});

describe('the device’s own list', () => {
  const isOver = ({ closed }: Gathering) => closed;
  const codes = (store: MemoryStore): string[] => JSON.parse(store.entries.get('index')!);

  test('forgets the oldest gathering that is over once it is full, but none whose host token would be lost', async () => {
    const { client, store, service } = setUp({
      [`POST /api/nuvra/${OTHER}/host`]: [200, { ...gathering(OTHER, true), closed: true }],
      'GET /api/nuvra/VERY2222': [200, { ...gathering('VERY2222'), closed: true }],
    });
    const code = (place: number) =>
      `MANY${String(place)
        .padStart(4, '0')
        .replace(/\d/g, (digit) => 'ABCDEFGHIJ'[Number(digit)]!)}`;
    const others = Array.from({ length: 97 }, (_, place) => code(place));
    store.entries.set('index', JSON.stringify([OTHER, CODE, 'VERY2222', ...others]));
    store.entries.set(`host.${OTHER}`, HOST_TOKEN);
    const known = service.answers[`GET ${AT}`]!;
    service.answers[`GET ${AT}`] = () => Promise.reject(new TypeError('offline'));
    await expect(client.freeSpace(isOver)).rejects.toMatchObject({ kind: 'network' });
    service.answers[`GET ${AT}`] = [429, { error: 'rate_limited' }];
    await expect(client.freeSpace(isOver)).rejects.toMatchObject({ status: 429 });
    expect(codes(store)).toHaveLength(100);
    service.answers[`GET ${AT}`] = known;
    await client.freeSpace(isOver);
    expect(codes(store)).toEqual([OTHER, CODE, ...others]);
    service.asked();
    await client.freeSpace(isOver);
    expect(service.asked()).toEqual([]);

    // Gatherings that were created here may be forgotten if the account lists them. Otherwise a host
    // with a hundred of them could not create another.
    store.entries.set('index', JSON.stringify([OTHER, CODE, 'VERY2222', ...others]));
    const listed = { gatherings: [{ code: OTHER }] };
    service.answers['GET /api/account/nuvras'] = [200, listed];
    service.answers[`GET /api/nuvra/${OTHER}`] = [200, { ...gathering(OTHER), closed: true }];
    await client.freeSpace(isOver);
    expect(codes(store)).toEqual([CODE, 'VERY2222', ...others]);
  });

  test('still tells, after another start, which gatherings it had once', async () => {
    const { client, start } = setUp({ [`POST ${AT}/cancel`]: [200, {}] });
    const known = async (one: InvitationClient) => [await one.knows(CODE), await one.knows(OTHER)];
    expect(await known(client)).toEqual([false, false]);
    await client.create(input);
    await client.cancel(CODE);
    await client.join(OTHER);
    expect(await known(client)).toEqual([true, true]);
    await client.forget(OTHER);
    expect(await known(start())).toEqual([true, true]);
  });

  test('has nothing left of what was created here when `forgetHosted` is done', async () => {
    const { client, store } = setUp();
    await client.join(OTHER);
    await client.create(input);
    const { set } = store;
    // A phone takes a while for each entry.
    store.set = async (...entry) => {
      await flushPromises();
      return set.apply(store, entry);
    };
    await client.forgetHosted();
    expect(codes(store)).toEqual([OTHER]);
    expect([...store.entries.values()]).not.toContain(HOST_TOKEN);
    // The next user would read what this one was invited to, even if it is deleted by then.
    expect([...store.entries.values()].join()).not.toContain(input.name);
  });

  test('is repaired when it is damaged, and the damaged text is kept', async () => {
    const { client, store } = setUp();
    const damaged = `["${CODE}","abc","${OTHER}`;
    store.entries.set('index', damaged);
    await expect(client.join(CODE)).rejects.toMatchObject(storage);
    await client.freeSpace(isOver);
    await client.join(CODE);
    expect(codes(store)).toEqual([CODE, OTHER]);
    expect(store.entries.get('index.damaged')).toBe(damaged);
  });
});

test('a reply is sent as typed, with this device’s ID', async () => {
  const { client, service } = setUp({
    [`PUT ${AT}/rsvp`]: [200, guest],
    [`POST ${AT}/rsvp/claim`]: [200, guest],
  });
  await expect(client.rsvp(CODE, { ...reply, adults: 0 })).rejects.toMatchObject(invalid);
  expect(service.asked()).toEqual([]);
  await client.rsvp(CODE, reply);
  await client.rsvp(CODE, reply, true);
  await client.claimGuest(CODE);
  expect(service.calls.filter(({ body }) => body).map(({ body }) => body)).toEqual([
    { ...reply, deviceId: DEVICE },
    { ...reply, deviceId: DEVICE, separateGuest: true },
    { deviceId: DEVICE },
  ]);
});

test('the bring list is read anew after each change', async () => {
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
  expect(shown.map(({ photoUrl }) => photoUrl)).toEqual([`https://lumora.test${photo}`, null]);
  await client.bring(CODE, 'add', { label: 'Tea', mode: 'open', icon: 'coffee' });
  await client.bring(CODE, 'claim', undefined, DEVICE);
  await client.bring(CODE, 'remove', undefined, DEVICE);
  await expect(client.bring(CODE, 'unclaim', undefined, DEVICE)).rejects.toMatchObject({
    code: 'closed',
  });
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
  await client.setHostFace(CODE, reply, 9);
  const changes = service.calls.filter(({ body }) => body);
  expect(changes.map(({ to, body }) => [to, body])).toEqual([
    [`PATCH ${AT}`, { rsvpClosed: true }],
    [`PATCH ${AT}`, { closed: false }],
    [`PATCH ${AT}`, { city: 'Leiden' }],
    [`POST ${AT}/host`, { ...reply, avatarId: 9 }],
  ]);
  expect(changes.every(({ headers }) => headers['x-host-token'] === HOST_TOKEN)).toBe(true);

  expect(await client.nightStarted(CODE)).toBe(false);
  expect(await client.startNight(CODE)).toBeNull();
  expect(await client.nightStarted(CODE)).toBe(true);
  service.answers[`POST ${AT}/start`] = [200, { startedAt: 'now' }];
  expect(await client.startNight(CODE)).toBe('now');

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
  const later = start();
  expect(await later.nightStarted(CODE, input.startsAt)).toBe(true);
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
  expect(await client.room(CODE, 12.7, 'Europe/Amsterdam')).toEqual(room);
  await expect(client.room(CODE, -3, 'UTC')).rejects.toMatchObject(invalid);
  expect(await client.games(CODE)).toEqual({ games: [], ended: false });
  const seat = { playerId: DEVICE, token: 't'.repeat(64) };
  await client.sit(CODE, '0123456789AB', seat);
  expect(service.calls.at(-1)).toMatchObject({
    headers: { 'x-lumora-games': 'color-cards@1', 'x-device-id': DEVICE },
    body: seat,
  });
  await expect(client.sit(CODE, '0123456789ab', seat)).rejects.toMatchObject(invalid);
});

test('a malformed code is refused before anything is read or sent', async () => {
  const { client, service, store } = setUp();
  store.failure = new Error('read all the same');
  const code = '../../x?';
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
