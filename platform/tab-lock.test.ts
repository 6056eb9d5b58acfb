import { lockForTab } from './tab-lock.web';

/** A browser's locks, for one name: each request is answered only after `delay` milliseconds. */
function browserLocks(delay: number) {
  let held = false;
  const request = async (
    name: string,
    _: LockOptions,
    answer: (lock: object | null) => unknown,
  ) => {
    await new Promise((resolve) => setTimeout(resolve, delay));
    if (held) return answer(null);
    held = true;
    await answer({ name });
    held = false;
  };
  Object.defineProperty(globalThis, 'navigator', {
    configurable: true,
    value: { locks: { request } },
  });
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  Reflect.deleteProperty(globalThis, 'navigator');
});

test('a browser that answers late is not taken for another tab', async () => {
  browserLocks(3000);
  const lock = lockForTab('scores');
  await jest.advanceTimersByTimeAsync(3000);
  await expect(lock).resolves.toEqual(expect.any(Function));
});

test('a page that is closing is waited for, one that stays open is not', async () => {
  browserLocks(0);
  const first = lockForTab('scores');
  await jest.advanceTimersByTimeAsync(0);
  const closing = await first;

  const refused = expect(lockForTab('scores')).rejects.toThrow('open_in_another_tab');
  await jest.advanceTimersByTimeAsync(1000);
  await refused;

  const next = lockForTab('scores');
  await jest.advanceTimersByTimeAsync(200);
  closing();
  await jest.advanceTimersByTimeAsync(200);
  await expect(next).resolves.toEqual(expect.any(Function));
});
