/*
 * Checks when `TableCheckIn` sends its requests, using fake timers and a request function that
 * notes the time of each call. The table of cases runs 25 minutes of fake time and compares the
 * noted times in full, so a missing or an extra request fails. The last test covers the foreground
 * rule and overlapping calls.
 */
import { CODE, uuidOf } from '@/rooms/seat/test-sessions';

import { TableCheckIn } from './table-check-in';

const MINUTE = 60_000;
const seat = { roomCode: CODE, token: uuidOf(1) + uuidOf(2) };

function setUp(answer: () => Promise<unknown>) {
  const started = Date.now();
  const times: number[] = [];
  const request = jest.fn((_path: string, _body?: unknown) => {
    times.push(Date.now() - started);
    return answer();
  });
  const checkIn = new TableCheckIn(seat, { client: { request }, deviceId: async () => uuidOf(4) });
  return { checkIn, request, times };
}

const due = (ms: number) => async () => ({
  checkedIn: false,
  nextCheckAt: new Date(Date.now() + ms).toISOString(),
});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The expected times are milliseconds since `setUp`. A wait of 10 minutes gets a margin of 100 ms,
// which gives 600_100 and then 1_200_200; a third check at 1_800_300 would fall after the
// 1_500_000 that the test runs. Without an answer the waits are 4_000 and then 8_000, hence
// 12_000.
test.each<[string, () => Promise<unknown>, number[]]>([
  [
    'does not check in again once the service has counted it',
    async () => ({ checkedIn: true, nextCheckAt: '2999-01-01' }),
    [0],
  ],
  ['checks in again at the time that the service names', due(10 * MINUTE), [0, 600_100, 1_200_200]],
  ['does not wait for a time more than a day away', due(25 * 60 * MINUTE), [0]],
  ['does not check in again for a time in the past', due(-MINUTE), [0]],
  [
    'tries twice more if there is no answer',
    () => Promise.reject(new Error('offline')),
    [0, 4_000, 12_000],
  ],
  ['does not try again after a refusal', () => Promise.reject(new Error('not_allowed')), [0]],
])('%s', async (_name, answer, expected) => {
  const { checkIn, request, times } = setUp(answer);
  checkIn.setActive(true);
  await jest.advanceTimersByTimeAsync(25 * MINUTE);
  checkIn.stop();
  expect(times).toEqual(expected);
  const body = { ...seat, deviceId: uuidOf(4) };
  expect(request).toHaveBeenCalledWith('/api/account/progression/check-in', body);
});

test('checks in only in the foreground, with one request at a time', async () => {
  const { checkIn, request } = setUp(due(MINUTE));
  checkIn.setActive(false);
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(request).not.toHaveBeenCalled();
  checkIn.setActive(true);
  checkIn.setActive(true);
  await jest.advanceTimersByTimeAsync(0);
  expect(request).toHaveBeenCalledTimes(1);
  checkIn.setActive(false);
  // The timer fires 60_100 ms after the answer, but in the background `check` returns without
  // asking or setting a new timer. The next `setActive(true)` asks at once.
  await jest.advanceTimersByTimeAsync(2 * MINUTE);
  checkIn.setActive(true);
  await jest.advanceTimersByTimeAsync(0);
  expect(request).toHaveBeenCalledTimes(2);
  checkIn.stop();
});
