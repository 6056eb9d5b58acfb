/*
 * Sends requests through `httpFetch` with a simulated `fetch` and clock, to see which failures are
 * tried a second time.
 */
import { fetch } from 'expo/fetch';

import { onForeground } from './app-state';

jest.mock('expo/fetch', () => ({ fetch: jest.fn() }));
jest.mock('./app-state', () => ({ onForeground: jest.fn() }));
jest.useFakeTimers();

const { httpFetch } = jest.requireActual<typeof import('./http')>('./http');
/**
 * `./http` registers its listener while it is being loaded, so the first recorded call holds it.
 */
const comeBack = () => jest.mocked(onForeground).mock.calls[0]![0](true);

// 300 ms lies within the 2100 ms of `FORGET_MS` and 5000 ms does not. A POST is not repeated even
// at 300 ms.
test.each([
  ['GET', 300, 2],
  ['GET', 5000, 1],
  ['POST', 300, 1],
])(
  'a %s that fails %i ms after the return to the app is sent %i time(s)',
  async (method, ms, times) => {
    const send = jest.mocked(fetch).mockReset();
    send.mockRejectedValueOnce(new Error('No address')).mockResolvedValue('answer' as never);
    comeBack();
    jest.advanceTimersByTime(ms);
    const answer = httpFetch('https://lumora.test/', { method }).catch(() => 'failure');
    await jest.runAllTimersAsync();
    expect(await answer).toBe(times === 2 ? 'answer' : 'failure');
    expect(send).toHaveBeenCalledTimes(times);
  },
);
