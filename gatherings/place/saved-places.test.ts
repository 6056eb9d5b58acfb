/*
 * Tests SavedPlaces on a store in memory. Besides the public methods, the tests look at the raw
 * entries, since only there it shows whether a refused or failed call has written anything.
 */
import type { GatheringPlace } from '@/contracts/place';
import { MemoryStore } from '@/platform/memory-store';

import { SavedPlaces } from './saved-places';

const placeAt = (address: string): GatheringPlace => ({
  label: '',
  address,
  latitude: null,
  longitude: null,
  instructions: '',
});

/**
 * Gives each test its own store and predictable ids: the first new place is id-1, the next id-2.
 */
function kept() {
  let last = 0;
  const store = new MemoryStore();
  const places = new SavedPlaces(store, () => `id-${++last}`);
  const index = () => JSON.parse(store.entries.get('places.v1.index') ?? '[]');
  const addresses = async () => (await places.list()).map(({ place }) => place.address);
  return { store, places, index, addresses };
}

test('places saved at the same moment are all kept, up to ten', async () => {
  const { places, index, addresses } = kept();
  // The eleven saves start without waiting for each other. Each must read the index that the one
  // before has written, or places would be lost; the eleventh finds ten and is refused. The spaces
  // show that addresses are trimmed.
  const saving = Array.from({ length: 11 }, (_, place) => places.save(placeAt(` ${place} `)));
  const results = await Promise.allSettled(saving);
  expect(results.at(-1)).toMatchObject({ status: 'rejected', reason: { kind: 'limit' } });
  expect(await addresses()).toEqual(['0', '1', '2', '3', '4', '5', '6', '7', '8', '9']);

  // A replaced place keeps its position, so with id-1 gone, id-2 comes first.
  await places.save(placeAt('changed'), 'id-2');
  await places.remove('id-1');
  expect(index()).toHaveLength(9);
  expect((await addresses())[0]).toBe('changed');
});

test('an invalid place or id is refused before anything is written', async () => {
  const { places, store } = kept();
  await expect(places.save(placeAt(' '))).rejects.toMatchObject({ kind: 'invalid' });
  // "unknown" has a valid form but is not in the index, while "no_id" fails on its underscore.
  await expect(places.save(placeAt('street'), 'unknown')).rejects.toMatchObject({
    kind: 'invalid',
  });
  await expect(places.remove('no_id')).rejects.toMatchObject({ kind: 'invalid' });
  expect(store.entries.size).toBe(0);
});

test('saving a place fails if the device would forget it', async () => {
  const { places, store } = kept();
  Object.assign(store, { forgets: true });
  await expect(places.save(placeAt('street'))).rejects.toMatchObject({ kind: 'storage' });
});

// In turn: a double id, a forbidden character, broken JSON and eleven ids where ten are allowed.
test.each(['["a","a"]', '["a_b"]', '{', JSON.stringify(Array.from('abcdefghijk'))])(
  'a damaged index is never overwritten: %s',
  async (index) => {
    const { places, store } = kept();
    store.entries.set('places.v1.index', index);
    await expect(places.list()).rejects.toMatchObject({ kind: 'storage' });
    await expect(places.save(placeAt('street'))).rejects.toMatchObject({ kind: 'storage' });
    // Compares the whole store, because a place is written before the index: a save that read the
    // index too late would leave an entry behind.
    expect([...store.entries]).toEqual([['places.v1.index', index]]);
  },
);

test('a removal that fails half-way leaves the other places readable', async () => {
  const { places, store, addresses } = kept();
  await places.save(placeAt('home'));
  await places.save(placeAt('garden'));
  // Keeps the real method, as calling store.set inside the mock would call the mock again.
  const set = store.set.bind(store);
  jest.spyOn(store, 'set').mockImplementation(async (key, value) => {
    // `remove` writes "null" over the place after the index, so the failure comes when id-1 is
    // already out of the list.
    if (value === 'null') throw new Error('full');
    return set(key, value);
  });
  await expect(places.remove('id-1')).rejects.toMatchObject({ kind: 'storage' });
  expect(await addresses()).toEqual(['garden']);
});
