/*
 * Tests the daily copy with real files and a real copying process, as well as what happens when
 * files are put back in the wrong combination. Each test has its own folder with a data file, its
 * log and its copy. `crashed` duplicates all three while the store is still open, so the log is
 * left as it would be after a crash.
 */
import {
  chmodSync,
  copyFileSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { backUp, backUpDaily } from './daily-backup';
import { Store } from './database';
import { waitUntil } from './test-service';

/**
 * The endings of the data file itself, its log and its copy. `crashed` needs all three to exist,
 * so a backup must come first.
 */
const PARTS = ['', '-wal', '-copy'];
let folder: string;
let file: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'lumora-'));
  file = join(folder, 'lumora.db');
});
afterEach(() => rmSync(folder, { recursive: true }));

const write = (store: Store, id: number) =>
  store.run(
    'INSERT INTO suggestion (id, record, sent) VALUES (?, ?, 0)',
    `${id}`,
    'x'.repeat(2000),
  );
const countIn = (store: Store) =>
  store.get<{ count: number }>('SELECT COUNT(*) AS count FROM suggestion')!.count;

/** The files as a crash would leave them now. */
function crashed(): string {
  const left = join(folder, 'crashed.db');
  for (const part of PARTS) copyFileSync(file + part, left + part);
  return left;
}

test('a backup made while data is written is complete, and works beside the log that a crash has left', async () => {
  const store = new Store(file);
  let count = 0;
  // While the file is being copied, `checkpoint` does nothing, and these rows stay in the log.
  const writeSome = () => {
    for (let time = 0; time < 20; time += 1) write(store, (count += 1));
    // Deleting an account does this, too.
    store.checkpoint();
  };
  // About 10 MB, so that copying takes long enough for the timer to write in between.
  while (count < 5000) writeSome();
  const before = count;
  const writing = setInterval(writeSome, 1);
  const isNew = await backUp(store, file);
  clearInterval(writing);
  expect(isNew).toBe(true);
  expect(count).toBeGreaterThan(before);
  // Written after the copy was made, so it is in the log, but not in the copy.
  write(store, (count += 1));

  const left = crashed();
  // Puts the copy in place of the file, beside a log that does not belong to it.
  copyFileSync(`${left}-copy`, left);
  // Makes the files readable for everyone, so that the check of their modes below shows that
  // opening them takes this back.
  for (const part of PARTS) chmodSync(left + part, 0o644);
  const restored = new Store(left);
  expect(countIn(restored)).toBeGreaterThanOrEqual(before);
  // The last row is missing, which shows that the foreign log was not applied.
  expect(countIn(restored)).toBeLessThan(count);
  expect(restored.all('PRAGMA integrity_check')).toMatchObject([{ integrity_check: 'ok' }]);
  for (const path of [file, left]) {
    // Other users of the machine must not be able to read these files.
    expect(PARTS.map((part) => statSync(path + part).mode & 0o777)).toEqual([0o600, 0o600, 0o600]);
  }
});

test('the service refuses a damaged data file without changing it, and does not start anew if it is lost', async () => {
  const store = new Store(file);
  for (let id = 0; id < 2000; id += 1) write(store, id);
  store.checkpoint();
  const early = readFileSync(file);
  for (let id = 2000; id < 2600; id += 1) write(store, id);
  await backUp(store, file);
  // Leaves a log that belongs to the later state of the file, not to `early`.
  store.run('DELETE FROM suggestion WHERE id < ?', '15');

  const left = crashed();
  // A copy that was taken while the service was running, put back beside a later log.
  writeFileSync(left, early);
  expect(() => new Store(left)).toThrow('is damaged');
  expect(readFileSync(left).equals(early)).toBe(true);
  // With the file gone, opening creates an empty one, which must not pass for a new service while
  // other data lies beside it.
  rmSync(left);
  expect(() => new Store(left)).toThrow(`is empty, but not ${left}-copy`);
  // In the first minutes of a new file, all data may still be in the log.
  rmSync(`${left}-copy`);
  expect(() => new Store(left)).toThrow(`is empty, but not ${left}-wal`);
});

test('a copy that is dated in the future, because the clock was wrong, is replaced, and the log says that all is well', async () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  const store = new Store(file);
  const copy = `${file}-copy`;
  writeFileSync(copy, '');
  // In seconds, as `utimesSync` expects: 30 days ahead. The age of the copy is then negative,
  // which `backUpDaily` does not accept as recent.
  const future = Date.now() / 1000 + 30 * 24 * 3600;
  utimesSync(copy, future, future);
  // Must come before `backUpDaily`, so that its timer is a simulated one. Real time returns before
  // the wait, because the copying process needs it.
  jest.useFakeTimers();
  backUpDaily(store, file);
  jest.advanceTimersByTime(60_000);
  jest.useRealTimers();
  await waitUntil(() => log.mock.calls.length > 0);
  expect(statSync(copy).mtimeMs).toBeLessThanOrEqual(Date.now());
  expect(log.mock.calls).toEqual([[`The data is sound, and copied to ${copy}.`]]);
  log.mockRestore();
});
