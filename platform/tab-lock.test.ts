/*
 * Runs the browser's `lockForTab` against imitated locks whose answers can be delayed. Fake timers
 * move through its attempts, and each test installs its own `navigator`, which is deleted
 * afterwards.
 */
import { lockForTab } from './tab-lock.web';

type Request = (
  name: string,
  options: LockOptions,
  answer: (lock: object | null) => unknown,
) => Promise<unknown>;

const browserWith = (request: Request) =>
  Object.defineProperty(globalThis, 'navigator', {
    configurable: true,
    value: { locks: { request } },
  });

/** A browser's locks, for one name: each request is answered only after `delay` milliseconds. */
function browserLocks(delay: number) {
  let held = false;
  browserWith(async (name, _, answer) => {
    await new Promise((resolve) => setTimeout(resolve, delay));
    if (held) return answer(null);
    held = true;
    // As with real locks, the name stays taken until the promise that the callback returns is
    // settled, which happens when the tab calls its release function.
    await answer({ name });
    held = false;
  });
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  Reflect.deleteProperty(globalThis, 'navigator');
});

test('a late answer of the browser does not mean that another tab holds the lock', async () => {
  browserLocks(3000);
  const lock = lockForTab('scores');
  // Covers a single attempt: the lock is free, but the answer takes far longer than all the pauses
  // together.
  await jest.advanceTimersByTimeAsync(3000);
  await expect(lock).resolves.toEqual(expect.any(Function));
});

test('a tab gets the lock of a page that is closing, but not of one that stays open', async () => {
  browserLocks(0);
  const first = lockForTab('scores');
  await jest.advanceTimersByTimeAsync(0);
  const closing = await first;

  // The expectation is attached before time moves, so that the rejection is already handled when
  // it comes. Five attempts with pauses of 100 ms are over after about 500 ms.
  const refused = expect(lockForTab('scores')).rejects.toThrow('open_in_another_tab');
  await jest.advanceTimersByTimeAsync(1000);
  await refused;

  const next = lockForTab('scores');
  await jest.advanceTimersByTimeAsync(200);
  // The attempts so far were refused, but some of the five are left; the next one, at about 300
  // ms, gets the lock.
  closing();
  await jest.advanceTimersByTimeAsync(200);
  await expect(next).resolves.toEqual(expect.any(Function));
});

test('a game can be opened if the browser refuses locks, because it stores nothing then', async () => {
  browserWith(async () => {
    throw new Error('The request was denied.');
  });
  await expect(lockForTab('scores')).resolves.toEqual(expect.any(Function));
});
