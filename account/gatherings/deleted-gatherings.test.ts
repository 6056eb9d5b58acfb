/*
 * Covers what `list` still tells about a gathering once the service answers 404 for it. What is
 * known comes from two places: a plan stored on the device for gatherings in its own list, and the
 * client's memory for those that only the account lists. The first outlasts a restart, the second
 * must not. `forget` ends both.
 */
import { flushPromises, TestService } from '@/account/test-service';

import { InvitationClient } from './client';
import { AT, CODE, gathering, input, setUp } from './test-client';

describe('of a gathering that its host has deleted, a guest’s phone still tells', () => {
  const GONE: [number, object] = [404, { error: 'not_found' }];
  const lists = (attended: object): TestService['answers'] => ({
    'GET /api/account/nuvras': [200, { gatherings: [] }],
    'GET /api/account/attending': [200, attended],
  });
  const { name, city } = input;
  // Each call reads the lists anew and keeps only code, event and deleted plan, so a deleted
  // gathering shows as a code, null and what is left of its plan.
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
    // `get` does not wait until the newer plan is stored, so the pending writes must finish before
    // the service starts to answer 404.
    await flushPromises();
    service.answers[`GET ${AT}`] = GONE;
    const { endsAt, timezone } = gathering(CODE);
    // The address in the last reply is left out, since the kept plan does not hold it.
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
    // Only the plan's key is affected. The list itself stays readable, so a lost plan must cost
    // the details and not the whole entry.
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
    // Asked twice, because telling it once must not use it up.
    expect(await told(client)).toEqual([[CODE, null, plan]]);

    // A reading that began before the tap does not bring it back.
    const reading = client.list();
    await client.forget(CODE);
    await reading;
    expect(await told(client)).toEqual([]);

    // `forget` has dropped the gathering, so the account has to list it again before the next case
    // can take it away.
    Object.assign(service.answers, lists(listed), { [`GET ${AT}`]: [200, gathering(CODE)] });
    await client.list();
    // Nor does a gathering stay that still takes place, but is no longer the user's.
    Object.assign(service.answers, lists({ codes: [] }));
    expect(await told(client)).toEqual([]);

    Object.assign(service.answers, lists(listed));
    await client.list();
    Object.assign(service.answers, lists({ codes: [] }), { [`GET ${AT}`]: GONE });
    // A new revision stands for another user, who must not see what the previous one was invited
    // to.
    identity.revision += 1;
    expect(await told(client)).toEqual([]);
  });

  test('nothing after another start if only an account had listed it, because another user may have the phone now', async () => {
    const listed = { codes: [CODE], gatherings: [gathering(CODE)] };
    const { client, store } = setUp(lists(listed));
    expect(await told(client)).toHaveLength(1);
    // Even reading it singly must not store its plan, as it is not in the device's own list. The
    // search below covers every stored value, whatever its key.
    await client.get(CODE);
    await flushPromises();
    expect([...store.entries.values()].join()).not.toContain(name);
  });
});
