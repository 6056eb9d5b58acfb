/*
 * Checks how long stored rows live and how long timers can wait, on a fake clock. The first two
 * tests fill an in-memory store through the service's own requests, move the clock by days and ask
 * the tables with SQL what is left; the last one calls `runLater` directly.
 */
import { randomUUID } from 'node:crypto';

import { Store } from './database';
import { seatAt } from './tables/test-table';
import { startService } from './test-service';
import { runLater } from './timers';

const DAY = 24 * 60 * 60_000;

// These three stay real, so that work scheduled through them still runs while a test awaits a
// request and the fake clock stands still.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

test('ended tables, challenges and sessions are deleted, but only after a while', async () => {
  const store = new Store(':memory:');
  const service = await startService({ store });
  await service.phone().signUp('lina@example.com', 'a long password');
  const seat = seatAt(service, 'Lina');
  await seat.open('xo');
  const { playerId, token, name, avatarId } = seat;
  const duel = { playerId, token, name, avatarId, requestId: randomUUID(), locale: 'en' };
  await service.ask('/api/challenges', { method: 'POST', body: JSON.stringify(duel) });

  const left = () =>
    ['online_table', 'challenge', 'session'].filter((table) => store.get(`SELECT 1 FROM ${table}`));
  const began = Date.now();
  const leftAfter = (days: number) => {
    // Days count from `began`, not from the previous call: after 1.9, a call with 2.1 moves the
    // clock by just 0.2 days.
    jest.advanceTimersByTime(began + days * DAY - Date.now());
    return left();
  };
  expect(leftAfter(1.9)).toEqual(['online_table', 'challenge', 'session']);
  expect(leftAfter(2.1)).toEqual(['challenge', 'session']);
  expect(leftAfter(30.9)).toEqual(['challenge', 'session']);
  expect(leftAfter(31.1)).toEqual(['session']);
  expect(leftAfter(400.1)).toEqual([]);
});

test('an unfinished game is deleted as soon as the privacy page promises', async () => {
  const store = new Store(':memory:');
  const seat = seatAt(await startService({ store }), 'Lina');
  const { code } = await seat.open('trix');
  await seat.act(code, 'bot-fill');
  const isKept = () => store.get('SELECT 1 FROM online_table') !== undefined;
  jest.advanceTimersByTime(7 * DAY);
  expect(isKept()).toBe(true);
  // The page says ten days, because the daily copy of the data keeps the game for one more.
  jest.advanceTimersByTime(2 * DAY);
  // Nine days have passed here, 7 + 2.
  expect(isKept()).toBe(false);
});

test('a timer can wait for weeks, and can be cancelled until then', () => {
  const [run, other] = [jest.fn(), jest.fn()];
  // Sixty days are 5,184,000,000 ms, more than twice the longest `setTimeout`, so `runLater`
  // chains three timers. `callOff` comes during the third and must clear that one, not the first.
  runLater(run, 60 * DAY);
  const callOff = runLater(other, 60 * DAY);
  jest.advanceTimersByTime(60 * DAY - 1);
  expect(run).not.toHaveBeenCalled();
  callOff();
  jest.advanceTimersByTime(DAY);
  expect([run, other].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});
