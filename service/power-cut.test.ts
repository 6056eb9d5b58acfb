/*
 * Checks that the service holds back an answer until the disk sync that covers its data has ended.
 * The mocked `fdatasync` only queues its callback in `mockSyncs`, so a request stays open until
 * `endSync` ends the oldest sync, with or without an error. `send` posts an idea and notes its
 * status in `answers` whenever it arrives.
 */
import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { flushPromises } from '@/account/test-service';

import { Store } from './database';
import { startService } from './test-service';

/** The syncs that have begun; each is ended by the test. */
const mockSyncs: ((error: Error | null) => void)[] = [];
// Jest moves this call above the imports, and lets the factory use an outer variable only because
// its name begins with `mock`.
jest.mock('node:fs', () => ({
  ...jest.requireActual<object>('node:fs'),
  fdatasync: (_: number, end: (error: Error | null) => void) => mockSyncs.push(end),
}));

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
afterAll(() => rmSync(folder, { recursive: true }));

const idea = () => ({
  requestId: randomUUID(),
  title: 'Coffee cups',
  rules: 'Find the sugar lump under one of the cups.',
  audiences: ['family'],
  locale: 'en',
});

test('a request is answered only after its data would survive a power cut', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { ask } = await startService({ store: new Store(join(folder, 'lumora.db')) });
  const answers: [name: string, status: number][] = [];
  // Gives chained promises several turns to settle, so that an answer sent too early would already
  // be in `answers` when it is checked.
  const pause = async () => {
    for (let turn = 0; turn < 5; turn += 1) await flushPromises();
  };
  const send = async (name: string) => {
    const request = { method: 'POST', body: JSON.stringify(idea()) };
    // Not awaited, because the answer comes only after the test has called `endSync`.
    void ask('/api/suggestions', request).then(({ status }) => answers.push([name, status]));
    await pause();
  };
  const endSync = async (error: Error | null = null) => {
    mockSyncs.shift()!(error);
    await pause();
  };

  await send('first');
  expect(answers).toEqual([]);
  // The running sync may miss these two, so they share the next one.
  await send('second');
  await send('third');
  expect(mockSyncs).toHaveLength(1);
  await endSync();
  expect(answers).toEqual([['first', 200]]);
  expect(mockSyncs).toHaveLength(1);
  await endSync();
  expect(answers.slice(1)).toEqual([
    ['second', 200],
    ['third', 200],
  ]);

  answers.length = 0;
  await send('lost');
  await endSync(new Error('EIO'));
  // After a failed sync, later data may be lost as well.
  await send('after');
  expect(answers).toEqual([
    ['lost', 500],
    ['after', 500],
  ]);
});
