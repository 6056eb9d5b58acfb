/*
 * Tests the list of codes that the device stores under `index`, oldest first and at most 100 long.
 * The tests often write that entry directly, to get a full or damaged list without a hundred
 * joins. `start` makes a new client on the same store, which shows what outlasts a restart.
 */
import { flushPromises } from '@/account/test-service';
import type { Gathering } from '@/contracts/gathering';
import { MemoryStore } from '@/platform/memory-store';

import { InvitationClient } from './client';
import { AT, CODE, gathering, HOST_TOKEN, input, OTHER, setUp, storage } from './test-client';

test('joined gatherings survive a restart, and a damaged list of them is not overwritten', async () => {
  const { client, store, service, start } = setUp();
  // Both joins change the same entry at once, so neither may overwrite the other's code. Which
  // comes first is open, hence the sorting below.
  await Promise.all([client.join(CODE), client.join(`https://lumora.test/ar/s/${OTHER}`)]);
  expect(JSON.parse(store.entries.get('index')!).sort()).toEqual([CODE, OTHER]);

  const later = start();
  service.answers['GET /api/nuvra/GONE2222'] = [404];
  await expect(later.join('GONE2222')).rejects.toMatchObject({ status: 404 });
  expect(store.entries.get('index')).not.toContain('GONE2222');

  // This is valid JSON, but "abc" is no gathering code. Joining must fail rather than write a new
  // list over the one that can still be repaired.
  store.entries.set('index', `["${CODE}","abc"]`);
  await expect(later.join(OTHER)).rejects.toMatchObject(storage);
  await expect(later.list()).rejects.toMatchObject(storage);
  expect(store.entries.get('index')).toBe(`["${CODE}","abc"]`);
});

describe('the device’s own list', () => {
  const isOver = ({ closed }: Gathering) => closed;
  const codes = (store: MemoryStore): string[] => JSON.parse(store.entries.get('index')!);

  test('forgets the oldest gathering that is over once it is full, but none whose host token would be lost', async () => {
    const { client, store, service } = setUp({
      [`POST /api/nuvra/${OTHER}/host`]: [200, { ...gathering(OTHER, true), closed: true }],
      'GET /api/nuvra/VERY2222': [200, { ...gathering('VERY2222'), closed: true }],
    });
    // Turns a number into a distinct code made of letters: 42 is padded to 0042 and becomes
    // MANYAAEC.
    const code = (place: number) =>
      `MANY${String(place)
        .padStart(4, '0')
        .replace(/\d/g, (digit) => 'ABCDEFGHIJ'[Number(digit)]!)}`;
    const others = Array.from({ length: 97 }, (_, place) => code(place));
    // With the 97 others this makes exactly 100. OTHER is oldest and over, but has a host token
    // that no account list covers, so it is passed over and CODE is the first to be read.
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
    // CODE still takes place, so the search goes on to VERY2222, forgets it and stops.
    expect(codes(store)).toEqual([OTHER, CODE, ...others]);
    service.asked();
    await client.freeSpace(isOver);
    // With 99 codes there is room again, so `freeSpace` returns before it asks anything.
    expect(service.asked()).toEqual([]);

    // Gatherings that were created here may be forgotten if the account lists them. Otherwise a host
    // with a hundred of them could not create another.
    store.entries.set('index', JSON.stringify([OTHER, CODE, 'VERY2222', ...others]));
    const listed = { gatherings: [{ code: OTHER }] };
    service.answers['GET /api/account/nuvras'] = [200, listed];
    service.answers[`GET /api/nuvra/${OTHER}`] = [200, { ...gathering(OTHER), closed: true }];
    await client.freeSpace(isOver);
    // VERY2222 is over too, but stays: one call forgets one gathering at most.
    expect(codes(store)).toEqual([CODE, 'VERY2222', ...others]);
  });

  test('still tells, after another start, which gatherings it had once', async () => {
    const { client, start } = setUp({ [`POST ${AT}/cancel`]: [200, {}] });
    const known = async (one: InvitationClient) => [await one.knows(CODE), await one.knows(OTHER)];
    expect(await known(client)).toEqual([false, false]);
    await client.create(input);
    // Cancelling also forgets the gathering, so `knows` can be true for CODE only through a record
    // that `forget` leaves in place.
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
    // With the slow store, a write that `forgetHosted` did not wait for would still be open here,
    // and the token would be found below.
    await client.forgetHosted();
    // OTHER was only joined, so its code stays. The plan that joining had stored for it must go
    // all the same.
    expect(codes(store)).toEqual([OTHER]);
    expect([...store.entries.values()]).not.toContain(HOST_TOKEN);
    // The next user would read what this one was invited to, even if it is deleted by then.
    expect([...store.entries.values()].join()).not.toContain(input.name);
  });

  test('is repaired when it is damaged, and the damaged text is kept', async () => {
    const { client, store } = setUp();
    // The text breaks off inside the last code, so it cannot be parsed as JSON. The repair still
    // finds CODE and OTHER in it, and leaves out "abc".
    const damaged = `["${CODE}","abc","${OTHER}`;
    store.entries.set('index', damaged);
    await expect(client.join(CODE)).rejects.toMatchObject(storage);
    // The repair comes before the check for a full list, so it happens although there are only two
    // codes.
    await client.freeSpace(isOver);
    await client.join(CODE);
    expect(codes(store)).toEqual([CODE, OTHER]);
    expect(store.entries.get('index.damaged')).toBe(damaged);
  });
});
