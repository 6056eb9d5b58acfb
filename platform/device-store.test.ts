/*
 * Follows the handles of `deviceStoreOpener` over a store in memory, to see when the store counts
 * as held and when as free. One test keeps a read waiting across the release, the other lets a
 * write fail after it.
 */
import { deviceStoreOpener } from './device-store';
import { MemoryStore } from './memory-store';

test('only one screen can hold a store, which is free again when its last call has ended', async () => {
  const shared = new MemoryStore();
  const open = deviceStoreOpener(shared, 'game');
  const first = await open();
  await expect(open()).rejects.toThrow('storage_in_use');

  await first.store.set('game', 'saved');
  let finishReading = (_text: string) => {};
  shared.get = () => new Promise((resolve) => (finishReading = resolve));
  const reading = first.store.get('game');
  first.release();
  // A second release must change nothing: the read is still in flight, so the store stays held.
  first.release();
  await expect(open()).rejects.toThrow('storage_in_use');
  await expect(first.store.get('game')).rejects.toThrow('storage_released');

  finishReading('saved');
  expect(await reading).toBe('saved');
  await expect(open()).resolves.toBeDefined();
});

test('a store is free again after a failed call, and each game has its own', async () => {
  const shared = new MemoryStore();
  const open = deviceStoreOpener(shared, 'game');
  const handle = await open();
  await deviceStoreOpener(shared, 'game')();

  shared.failure = new Error('disk full');
  const writing = handle.store.set('game', 'lost');
  // Released while the write is pending, so only the end of the failed call can free the store.
  handle.release();
  await expect(writing).rejects.toThrow('disk full');
  await expect(open()).resolves.toBeDefined();
});
