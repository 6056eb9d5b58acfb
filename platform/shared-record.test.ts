/*
 * Runs a `SharedRecord` on a store in memory and makes a second edit in the middle of the first
 * one's write.
 */
import { MemoryStore } from './memory-store';
import { SharedRecord } from './shared-record';

test('a change made while another is being written is shown and stored as well', async () => {
  const store = new MemoryStore(new Map([['list', '["stored"]']]));
  const shown: string[][] = [];
  const record = new SharedRecord<string[]>({
    open: async () => store,
    key: 'list',
    read: (text) => JSON.parse(text ?? '[]'),
    show: (list) => shown.push(list),
  });
  const add = (item: string) => record.edit((list) => [...list, item]);

  const writes: Promise<void>[] = [];
  // The fake replaces a single call, so the `store.set` inside it reaches the real method.
  const write = jest.spyOn(store, 'set').mockImplementationOnce(async (...entry) => {
    writes.push(add('second'));
    await store.set(...entry);
  });
  await add('first');
  // The first write has saved only its own change; `take` then applies the waiting 'second' on top
  // of it.
  expect(shown.at(-1)).toEqual(['stored', 'first', 'second']);
  await Promise.all(writes);
  // The intercepted call, the real one inside it, and the write of the second edit.
  expect(write).toHaveBeenCalledTimes(3);
  expect(JSON.parse(store.entries.get('list')!)).toEqual(['stored', 'first', 'second']);
  expect(shown.at(-1)).toEqual(['stored', 'first', 'second']);
});
