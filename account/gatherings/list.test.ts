import { flushPromises, laterAnswer, TestService } from '@/account/test-service';

import { AT, CODE, gathering, HOST_TOKEN, input, OTHER, replaced, setUp } from './test-client';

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
