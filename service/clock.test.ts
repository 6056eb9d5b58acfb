/*
 * Tests how the service and its clock behave when the machine's clock jumps, sleeps or is
 * corrected. Three times are simulated apart from each other: `Date.now()`, the running time of
 * the process, and the uptime of the machine. `pass` moves all three, `sleep` leaves out the
 * running time, and `setClock` moves the date alone. The first tests run whole services this way,
 * the later ones check `steadyClock`, rate limits and tickets directly.
 */
import os from 'node:os';

import { steadyClock } from './clock';
import { Store } from './database';
import { RateLimit } from './limits';
import { BorrowedTable } from './rooms/borrowed-table';
import { WebService } from './rooms/web-service';
import { seatAt } from './tables/test-table';
import { startService } from './test-service';
import { Tickets } from './tickets';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const YEAR = 365 * DAY;

/** How long the machine has been running, also asleep. */
let up: number;
beforeEach(() => {
  // These three stay real, because requests to the test service could not finish if they waited
  // for simulated time.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  // More than the five minutes after a start in which `steadyClock` believes any jump.
  up = DAY;
  jest.spyOn(os, 'uptime').mockImplementation(() => up / 1000);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const setClock = (ahead: number) => jest.setSystemTime(Date.now() + ahead);
function pass(time: number) {
  up += time;
  jest.advanceTimersByTime(time);
}
/**
 * Timers do not fire here, and `performance.now()` stands still, so the clock sees the whole time
 * as a jump.
 */
function sleep(time: number) {
  up += time;
  setClock(time);
}
/** Virtual machines do not count how long they are paused. */
const pause = setClock;

test('while the clock is a year ahead for a minute, tables and accounts go on, and nothing is deleted', async () => {
  const store = new Store(':memory:');
  const service = await startService({ store, now: steadyClock() });
  const account = service.phone();
  await account.signUp('lina@example.com', 'tea at seven');
  // Forty days in hourly steps. Date and running time move together, so none of this is a jump.
  for (let hour = 0; hour < 40 * 24; hour += 1) pass(60 * MINUTE);
  const lina = seatAt(service, 'Lina', account);
  const { code } = await lina.open('xo');
  // The service tidies up once an hour: at least one of these wrong minutes meets that.
  for (let time = 0; time < 60; time += 1) {
    // The second value takes back the first, so each wrong minute is followed by a right one, and
    // the doubt of five minutes never runs out.
    for (const ahead of [YEAR, -YEAR]) {
      const before = Date.now();
      setClock(ahead);
      pass(MINUTE);
      // Phones follow this header: evenings would seem to be over.
      for (const path of ['/api/account/session', '/download/lumora-android-test.json']) {
        const { headers } = await service.ask(path);
        expect(Date.parse(headers.get('date')!)).toBeLessThan(before + 2 * MINUTE);
      }
      expect(await lina.look(code)).toMatchObject({ status: 200, phase: 'lobby' });
      expect(await account.googleLink()).toMatchObject({ linked: false });
    }
  }
});

test('while its clock is a year ahead, the rooms service plays on, also at a table that it borrows only then', async () => {
  const roomsSecret = 'two together';
  // The service and the borrowed tables each get a `steadyClock` of their own, and both must
  // distrust the jump.
  const service = await startService({ now: steadyClock(), roomsSecret });
  jest.spyOn(global, 'fetch').mockImplementation(service.transport as never);
  const webService = new WebService(service.origin, roomsSecret);
  const now = steadyClock();
  const lina = seatAt(service, 'Lina');
  const { code } = await lina.open('xo');
  const borrow = async () => {
    const table = new BorrowedTable(code, webService, now);
    await table.open('xo');
    return table;
  };
  const before = await borrow();
  setClock(YEAR);
  // The second table is borrowed before the loop starts, when the clock is already wrong.
  for (const table of [before, await borrow()]) {
    await table.open('xo');
    const view = await table.runSynced(() => table.tables.read(code, lina.token, null));
    expect(view).toMatchObject({ phase: 'lobby' });
    table.close();
  }
});

// Each row has a name, what happens to the clock, and how far `steady` should then have moved. In
// the second row, the first `steady()` starts the doubt; exactly five minutes later the new time
// is believed, as the doubt lasts only while less than that has passed.
test.each<[string, () => void, number]>([
  ['has just been set ahead', () => setClock(YEAR), 0],
  ['was set ahead five minutes ago', () => (setClock(YEAR), steady(), pass(5 * MINUTE)), YEAR],
  ['was set back', () => setClock(-YEAR), -YEAR],
  ['was set back for a minute', () => (setBack(), pass(MINUTE), setClock(YEAR)), 0],
  ['went on while the machine slept', () => sleep(7 * DAY), 7 * DAY],
  ['stood still with a paused virtual machine', () => pause(19 * 60 * MINUTE), 19 * 60 * MINUTE],
  ['is set while the machine starts', () => ((up = MINUTE), restart(), setClock(YEAR)), YEAR],
  ['was corrected by an hour', () => setClock(60 * MINUTE), 60 * MINUTE],
])('a clock that %s', (_, change, ahead) => {
  restart();
  const before = Date.now();
  change();
  // Up to five minutes pass within a row, so the result may be off by that much: the second row
  // ends at a year and five minutes.
  expect(Math.abs(steady() - before - ahead)).toBeLessThan(6 * MINUTE);
});

test('what was counted or issued while the clock was ahead does not count for as long', () => {
  const limit = new RateLimit(1, MINUTE);
  const tickets = new Tickets(MINUTE);
  setClock(YEAR);
  limit.countAttempt('Lina');
  expect(() => limit.check('Lina')).toThrow('rate_limited');
  const ticket = tickets.issue('Lina');
  // The attempt and the ticket are now dated a year ahead. Lina must not stay locked out until
  // then, nor the ticket stay valid.
  setClock(-YEAR);
  limit.check('Lina');
  expect(tickets.redeem(ticket)).toBeNull();
});

test('a hundred nights in which the machine sleeps do not add up to a jump', () => {
  restart();
  for (let night = 0; night < 100; night += 1) {
    pause(19 * 60 * MINUTE);
    pass(5 * 60 * MINUTE);
  }
  // The pauses add up to 1900 hours, about 79 days, which is far beyond a jump of 30 days. The
  // hourly reading has taken in each night's 19 hours separately.
  expect(steady()).toBe(Date.now());
  setClock(YEAR);
  expect(Date.now() - steady()).toBe(YEAR);
});

/**
 * Declared after the tests that use it, which works because their functions run only once the
 * whole module has loaded.
 */
let steady: () => number;
const restart = () => (steady = steadyClock());
/**
 * Reads the clock while it is set back, since a change that nobody reads would leave no trace in
 * it.
 */
const setBack = () => (setClock(-YEAR), steady());
