/*
 * Makes a store in memory fail once or for good, to check when a write or read is repeated.
 */
import { MemoryStore } from './memory-store';
import { retryingStore } from './retrying-store';

test('an old text never replaces a newer one, which also decides whether both were stored', async () => {
  const device = new MemoryStore();
  const store = retryingStore(device);
  // Only "old" is refused. By then "new" is the latest write of this key, so "old" is not tried
  // again.
  const refuse = jest.spyOn(device, 'set').mockRejectedValueOnce(new Error('busy'));
  await Promise.all([store.set('volume', 'old'), store.set('volume', 'new')]);
  expect(device.entries.get('volume')).toBe('new');

  refuse.mockRejectedValue(new Error('disk full'));
  // "1" gives up its second try and ends as "2" does, which fails twice.
  const writes = await Promise.allSettled([store.set('volume', '1'), store.set('volume', '2')]);
  expect(writes.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
});

test('a store that fails for good is asked twice, and the caller hears why it failed', async () => {
  const device = new MemoryStore();
  const read = jest.spyOn(device, 'get').mockRejectedValue(new Error('locked'));
  await expect(retryingStore(device).get('profile')).rejects.toThrow('locked');
  expect(read).toHaveBeenCalledTimes(2);
});
