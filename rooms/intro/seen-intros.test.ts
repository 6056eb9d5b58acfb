/*
 * Runs the counter on a store in memory, or on one that cannot be opened, to fix how stored text
 * is read and when the count changes.
 */
import { MemoryStore } from '@/platform/memory-store';

import { SeenIntros } from './seen-intros';

const counterOver = (store: MemoryStore) => new SeenIntros(async () => store);

test.each([
  [undefined, 0],
  ['7', 7],
  [' 12\n', 12],
  ['-3', 0],
  ['2.5', 0],
  ['many', 0],
  ['', 0],
])('a stored %j counts as %i', async (text, count) => {
  const store = new MemoryStore();
  if (text !== undefined) await store.set('seen.v1', text);
  expect(await counterOver(store).loadSeen()).toBe(count);
});

test('an intro that starts before the count is read adds to the stored count', async () => {
  const store = new MemoryStore();
  await store.set('seen.v1', '5');
  const seen = counterOver(store);
  // Not awaited yet: the store is still being read, so the count is 0 here and becomes 5 + 1 = 6
  // afterwards.
  const added = seen.countSeen();
  expect(seen.seenSoFar()).toBe(0);
  await added;
  expect([seen.seenSoFar(), await store.get('seen.v1')]).toEqual([6, '6']);
});

test('the stored count stops at 999', async () => {
  const store = new MemoryStore();
  await store.set('seen.v1', '999');
  await counterOver(store).countSeen();
  expect(await store.get('seen.v1')).toBe('999');
});

test('if the store fails, intros are still counted until the app is closed', async () => {
  // Reading and writing both fail. The failed reading is not repeated, so the second call does not
  // set the count back to 0.
  const seen = new SeenIntros(() => Promise.reject(new Error('locked')));
  await seen.countSeen();
  await seen.countSeen();
  expect(seen.seenSoFar()).toBe(2);
});
