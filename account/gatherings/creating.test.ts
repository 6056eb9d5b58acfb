/*
 * Runs `create` against a test service and a store whose writes can be made to fail. A write that
 * fails after the service's reply leaves the gathering pending in the client, and the tests follow
 * what the next call does with it. `service.asked()` returns the requests since it was last
 * called, so a call whose result is unused just clears the log.
 */
import {
  AT,
  CODE,
  DEVICE,
  gathering,
  HOST_TOKEN,
  input,
  invalid,
  OTHER,
  setUp,
  storage,
} from './test-client';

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
    // Stores the device ID while writing still works. Otherwise `create` would already fail there,
    // before the service has made a gathering that could be left pending.
    await client.device();
    const set = store.set.bind(store);
    store.set = () => Promise.reject(new Error('disk full'));
    await expect(client.create(input)).rejects.toMatchObject(storage);
    store.set = set;
    service.asked();

    // Without a `requestId` the pending gathering is finished first, so this new name is never
    // sent. The call after it is refused because `creating` is set before the first `await`.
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

    // The same `requestId` is posted again, and the patch then brings the new name. Its host token
    // comes from the reply, as none is stored yet.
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
    // CODE is still pending from the failed try above, so getting OTHER shows that a plan with its
    // own `requestId` does not pick it up.
    expect(await client.create({ ...input, requestId })).toMatchObject({ code: OTHER });
  });

  test('nothing is stored without a valid host token, and nothing is sent if the device’s list is full', async () => {
    const { client, store, service } = setUp({ 'POST /api/nuvra': [200, { code: CODE }] });
    await expect(client.create(input)).rejects.toMatchObject(invalid);
    expect([...store.entries.keys()]).toEqual(['device']);

    const letters = [...'ABCDEFGHIJ'];
    // Ten by ten letters give 100 codes, from NIGHTSAA to NIGHTSJJ, which is a full list.
    const codes = letters.flatMap((one) => letters.map((two) => `NIGHTS${one}${two}`));
    store.entries.set('index', JSON.stringify(codes));
    service.asked();
    await expect(client.create(input)).rejects.toMatchObject(storage);
    expect(service.asked()).toEqual([]);
  });
});
