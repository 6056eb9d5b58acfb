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
    await answer({ name });
    held = false;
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

test('a browser that refuses locks, as it does where it keeps nothing, is no other tab', async () => {
  browserWith(async () => {
    throw new Error('The request was denied.');
  });
  await expect(lockForTab('scores')).resolves.toEqual(expect.any(Function));
});
