/*
 * Runs the store on a disk in memory that refuses writes on demand, with fake timers so that the
 * waits between retries take no real time. A long random run compares each state of the disk with
 * the moments at which texts were set. The other tests cover a full disk, a refusal for another
 * reason, a call that fails once, and reading without space.
 */
import { seededRandom } from '@/tools/jest/seeds';

import { DiskFull } from './disk-full';
import { PatientStore, type TextDisk } from './patient-store';

class Disk implements TextDisk {
  entries = new Map<string, string>();
  /** While set, the disk refuses every text with this error. */
  refusal: Error | null = null;
  /** What the app finds if it ends after the first, second … text was written. */
  readonly states: string[] = [];

  get = async (key: string) => this.entries.get(key) ?? null;

  write: TextDisk['write'] = async (texts) => {
    // The refusal is read one microtask after the call, so it can change while a write is under
    // way.
    await null;
    if (this.refusal) throw this.refusal;
    for (const [key, text] of texts) this.entries.set(key, text);
    // Sorted, so that the order in which keys first reached the disk makes no difference when
    // states are compared with `moments`.
    this.states.push(JSON.stringify([...this.entries].sort()));
  };
}

const full = new DiskFull();
/**
 * Long enough for three retries, which come 3 seconds apart.
 */
const waitForSpace = () => jest.advanceTimersByTimeAsync(10_000);

beforeEach(() => jest.useFakeTimers());

test('whenever the app ends, the disk holds all texts as they were at one moment', async () => {
  const random = seededRandom(191);
  const disk = new Disk();
  const store = new PatientStore(disk);
  const texts = new Map<string, string>();
  const moments: string[] = [];
  let writes: Promise<void>[] = [];
  for (let step = 0; step < 1000; step += 1) {
    disk.refusal = random() < 0.4 ? full : null;
    const key = 'abcd'[Math.floor(random() * 4)];
    texts.set(key, String(step));
    moments.push(JSON.stringify([...texts].sort()));
    writes.push(store.set(key, String(step)));
    // Not all callers wait until their text is written.
    if (random() < 0.3) continue;
    // Steps that skip this leave writes in the queue while later steps switch the refusal on or
    // off.
    await Promise.all(writes);
    writes = [];
    // This also holds while the disk is full, because the store answers from the waiting texts
    // first.
    for (const [name, text] of texts) expect(await store.get(name)).toBe(text);
    if (random() < 0.2) await waitForSpace();
  }
  disk.refusal = null;
  await waitForSpace();
  // Each step writes its own number, so no two moments are equal. A state that mixes old and new
  // texts matches none and gives -1.
  const order = disk.states.map((state) => moments.indexOf(state));
  expect(order).not.toContain(-1);
  // The disk may skip moments but never goes back to an earlier one.
  expect(order).toEqual([...order].sort((one, other) => one - other));
  expect(order.at(-1)).toBe(moments.length - 1);
  // Some texts have been replaced before there was space for them.
  expect(order.length).toBeLessThan(moments.length);
});

test('texts are called unsaved until there is space', async () => {
  const disk = new Disk();
  const report = jest.fn();
  const store = new PatientStore(disk, report);
  await store.set('game', '1');
  disk.refusal = full;
  await store.set('game', '2');
  await waitForSpace();
  expect([store.isFull, report.mock.lastCall]).toEqual([true, [true]]);
  expect(disk.entries.get('game')).toBe('1');

  disk.refusal = null;
  await waitForSpace();
  expect([store.isFull, report.mock.lastCall]).toEqual([false, [false]]);
  expect(disk.entries.get('game')).toBe('2');
  // The retries have stopped: a timer is only set again while something waits.
  expect(jest.getTimerCount()).toBe(0);
});

test('a disk that has space but refuses a text for good says so, and never gets that text', async () => {
  const disk = new Disk();
  const store = new PatientStore(disk);
  await store.set('game', '1');
  disk.refusal = new Error('disk I/O error');
  await expect(store.set('game', '2')).rejects.toThrow('disk I/O error');
  disk.refusal = null;
  // Gives a retry time to run, to show that none was planned: only texts refused with `DiskFull`
  // are kept.
  await waitForSpace();
  expect([await store.get('game'), store.isFull]).toEqual(['1', false]);
});

test('a single refused call is repeated before anything else is written', async () => {
  const disk = new Disk();
  const store = new PatientStore(disk);
  const write = jest.spyOn(disk, 'write').mockRejectedValueOnce(new Error('busy'));
  await Promise.all([store.set('volume', 'old'), store.set('volume', 'new')]);
  // The chain holds back "new" until the second try of "old" has ended; otherwise that try could
  // overwrite the newer text.
  expect(write.mock.calls.map(([[[, text]]]) => text)).toEqual(['old', 'old', 'new']);

  jest.spyOn(disk, 'get').mockRejectedValueOnce(new Error('busy'));
  expect(await store.get('volume')).toBe('new');
  jest.spyOn(disk, 'get').mockRejectedValue(new Error('locked'));
  await expect(store.get('volume')).rejects.toThrow('locked');
});

test('on a phone that was full from the start, nothing is stored yet', async () => {
  const disk = new Disk();
  const store = new PatientStore(disk);
  jest.spyOn(disk, 'get').mockRejectedValue(full);
  expect(await store.get('game')).toBeNull();
});
