/*
 * Checks that a failed reading is not kept and that simultaneous readings create a single ID.
 */
import { MemoryStore } from '@/platform/memory-store';

import { DeviceId } from './device-id';

test('all callers get the same device ID, even if the first attempt to create it failed', async () => {
  const store = new MemoryStore();
  let made = 0;
  const device = new DeviceId(store, () => `id-${++made}`);
  store.failure = new Error('locked');
  await expect(device.read()).rejects.toMatchObject({ kind: 'storage' });
  store.failure = null;
  // Still "id-1": the locked store failed on the first lookup, before an ID was made.
  expect(await Promise.all([device.read(), device.read()])).toEqual(['id-1', 'id-1']);
  expect(store.entries.get('device')).toBe('id-1');
});
