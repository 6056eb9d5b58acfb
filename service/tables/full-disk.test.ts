/*
 * Makes database writes fail while games are running and checks that players lose neither their
 * turn, their table nor the view of the result. `start` builds a service on a store in memory, and
 * `breakDisk` replaces the store's `run` until the function it returns is called. Time passes only
 * when a test moves `clock`, and the service acts on it when a player looks at the table.
 */
import { randomUUID } from 'node:crypto';

import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { playOn } from './test-player';
import { type Answer, PLAY, seatAt } from './test-table';

/**
 * Failed writes are logged as errors. The spy keeps them out of the test output and lets tests
 * count or read them.
 */
let log: jest.SpyInstance;
beforeEach(() => (log = jest.spyOn(console, 'error').mockImplementation()));
afterEach(() => log.mockRestore());

async function start() {
  const clock = { now: NOW };
  const store = new Store(':memory:');
  const service = await startService({ store, now: () => clock.now });
  const account = service.phone();
  await account.signUp('lina@example.org', 'tea at seven');
  const [lina, omar] = [seatAt(service, 'Lina', account), seatAt(service, 'Omar')];
  // Bound before `run` is replaced, so that statements which should succeed reach the real method
  // and not the mock, which would call itself forever.
  const write = store.run.bind(store);
  /** Lets what is written to this table of the database fail; without a name, all writes fail. */
  const breakDisk = (table = '', code = 'SQLITE_FULL') => {
    const disk = jest.spyOn(store, 'run').mockImplementation((sql, ...values) => {
      if (sql.includes(table)) throw Object.assign(new Error(), { code });
      return write(sql, ...values);
    });
    return () => disk.mockRestore();
  };
  // A second service on the same store and clock: it knows only what the first one has written to
  // the database.
  const restart = () => startService({ store, now: () => clock.now });
  return { clock, store, lina, omar, breakDisk, restart };
}

test('a tap that is refused because the disk is full does not cost the player their turn', async () => {
  const { clock, lina, omar, breakDisk } = await start();
  const { code } = await lina.open('tarneeb');
  await omar.join(code);
  let view = await lina.act(code, 'bot-fill');
  const isOnTurn = ({ turnClock }: Answer) => turnClock?.playerId === lina.playerId;
  // Moves the clock to the computer's next move or, if a person is on turn, to the end of their
  // time, until it is Lina's turn.
  while (!isOnTurn(view)) {
    clock.now = view.botTurn?.at ?? view.turnClock!.deadline;
    view = await lina.look(code);
  }
  const repair = breakDisk();
  // Three whole turns pass without a successful write. The looks let the service notice that time
  // is up, and Lina's own bid fails too.
  for (let time = 0; time < 3; time += 1) {
    clock.now += view.turnClock!.total;
    for (const seat of [lina, omar]) await seat.look(code);
    expect(await lina.act(code, 'tarneeb-bid', { choice: 0 })).toMatchObject({ status: 500 });
  }
  clock.now += 5000;
  repair();
  const after = await lina.look(code);
  // None of the lost time counts against Lina: she is still on turn, marked neither as timed out
  // nor as away, and her clock ends in the future.
  expect([isOnTurn(after), after.timedOut, after.away]).toEqual([true, undefined, undefined]);
  expect(after.turnClock!.deadline).toBeGreaterThan(clock.now);
});

test.each(['speed', 'memory'] as const)(
  'on a full disk, a table of %s is not stored again and again',
  async (game) => {
    const { clock, lina, omar, breakDisk } = await start();
    const { code } = await lina.open(game);
    await omar.join(code);
    const { revision } = await lina.act(code, 'start');
    const repair = breakDisk();
    clock.now += 60_000;
    for (let time = 0; time < 3; time += 1) await lina.look(code);
    const tries = log.mock.calls.length;
    // Real time passes here while `clock` stands still. A service that retried without a pause
    // would log far more than the two further errors allowed.
    await new Promise((resolve) => setTimeout(resolve, 100));
    expect(log.mock.calls.length - tries).toBeLessThan(3);
    repair();
    clock.now += 60_000;
    await lina.look(code);
    expect((await lina.look(code)).revision).toBeGreaterThan(revision);
  },
);

test('a running game of an older service outlives an update on a full disk', async () => {
  const { store, lina, omar, breakDisk, restart } = await start();
  const { code } = await lina.open('xo');
  await omar.join(code);
  await lina.act(code, 'start');
  // Gives the record the form that the older service stored. This must come before `breakDisk`,
  // because it is itself an UPDATE that goes through `run`.
  store.run("UPDATE online_table SET record = json_remove(record, '$.openedAt')");
  // The argument is merely searched for in the SQL text, so this fails updates of every table
  // while other statements work.
  const repair = breakDisk('UPDATE');
  await restart();
  repair();
  const { ask } = await restart();
  // `lina` still talks to the first service, so the request to the new one carries her token by
  // hand.
  const headers = { 'x-player-token': lina.token };
  expect((await ask(`${PLAY}/${code}`, { headers })).status).toBe(200);
});

test('a player can see how the game ended although the disk is too full for their points', async () => {
  const { clock, lina, omar, breakDisk } = await start();
  const { code } = await lina.open('xo');
  await omar.join(code);
  await lina.act(code, 'start');
  while ((await playOn(clock, code, lina, omar)).phase !== 'finished');
  const seat = { token: lina.token, deviceId: randomUUID() };
  // Claimed only after the game has finished, so that her points are still to be stored when the
  // disk fails.
  await lina.send('POST', `/api/play/rooms/${code}/account`, {
    action: 'claim',
    token: seat.token,
  });
  await lina.send('POST', '/api/account/progression/check-in', { ...seat, roomCode: code });

  const repair = breakDisk();
  expect(await lina.look(code)).toMatchObject({ status: 200, phase: 'finished' });
  repair();
  expect((await lina.look(code)).xpEarned!.amount).toBeGreaterThan(0);
});

test('a game also ends if its points cannot be stored, and the log tells why', async () => {
  const { clock, lina, omar, breakDisk } = await start();
  const { code } = await lina.open('xo');
  await omar.join(code);
  const seat = { token: lina.token, deviceId: randomUUID() };
  await lina.send('POST', `/api/play/rooms/${code}/account`, {
    action: 'claim',
    token: seat.token,
  });
  await lina.send('POST', '/api/account/progression/check-in', { ...seat, roomCode: code });
  await lina.act(code, 'start');
  // Only inserts into `deed` fail, while the moves themselves can still be stored.
  breakDisk('INTO deed', 'SQLITE_CONSTRAINT');
  let view: Answer;
  // Also stops at the first refused move, so that a failure shows up in the expectation below and
  // not as an endless loop.
  do view = await playOn(clock, code, lina, omar);
  while (view.status === 200 && view.phase !== 'finished');
  expect(view).toMatchObject({ status: 200, phase: 'finished' });
  expect(await omar.look(code)).toMatchObject({ status: 200, phase: 'finished' });
  expect(String(log.mock.calls)).toContain('SQLITE_CONSTRAINT');
});
