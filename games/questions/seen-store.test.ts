/*
 * Checks how stored lists are filtered, and that shown questions survive late loading and failed
 * writes.
 */
import { MemoryStore } from '@/platform/memory-store';

import { parseSeen, SeenStore } from './seen-store';

test('only lists of known pools are read', () => {
  // One bad id drops its whole list, as 2.5 and -1 do here; "speed:ar" and "proverb:xx" are not
  // known keys.
  const stored = { who: [3, 1], two: [2.5], 'speed:ar': [1], 'proverb:xx': [0], 'yesno:en': [-1] };
  expect(parseSeen(JSON.stringify(stored))).toEqual({ who: [3, 1] });
  for (const text of [null, '[]', 'null', '5', '{']) expect(parseSeen(text)).toEqual({});
});

test('questions shown before the stored lists are loaded are added to them', async () => {
  const store = new MemoryStore(new Map([['seen.v1', '{"who":[9,3],"two":[1]}']]));
  const seen = new SeenStore(async () => store);
  // Both edits wait for the same load. The repeated 9 moves from the stored part to its place in
  // the new round, leaving 3 in front.
  await Promise.all([
    seen.remember('who', [4, 7, 9, 1, 2], 15, 5),
    seen.remember('yesno:ar', [0], 30),
  ]);
  expect(seen.seen('who')).toEqual([3, 4, 7, 9, 1, 2]);
  expect(JSON.parse(store.entries.get('seen.v1')!)).toEqual({
    who: [3, 4, 7, 9, 1, 2],
    two: [1],
    'yesno:ar': [0],
  });
});

test('after a failed write, shown questions stay in memory and are saved with the next ones', async () => {
  const store = new MemoryStore();
  store.failure = new Error('full');
  const seen = new SeenStore(async () => store);
  // This resolves despite the failure, because `edit` swallows errors of the store.
  await seen.remember('two', [1], 40);
  expect(seen.seen('two')).toEqual([1]);

  store.failure = null;
  await seen.remember('who', [2], 82);
  expect(parseSeen(store.entries.get('seen.v1')!)).toEqual({ two: [1], who: [2] });
});
