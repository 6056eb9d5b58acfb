/*
 * Checks what becomes of open tables when the service starts again. A restart is played by calling
 * `start` twice over one in-memory `store`: the second service shares nothing with the first but
 * that store and the `clock`. Each test opens its tables, moves the clock or spoils a record with
 * SQL, and only then starts the next service, because that is when the stored tables are read.
 */
import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { PLAY, seatAt } from './test-table';

const clock = { now: NOW };
let store: Store;
let log: jest.SpyInstance;

beforeEach(() => {
  clock.now = NOW;
  store = new Store(':memory:');
  // A service without accounts does not say that a table is gone.
  store.run("INSERT INTO account (email, created) VALUES ('lina@example.com', 0)");
  log = jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => log.mockRestore());

/**
 * Reads the clock at each call, so that moving `clock.now` also affects services that already run.
 */
const start = () => startService({ store, now: () => clock.now, random: () => 0.3 });

async function openTable(game: 'tarneeb' | 'who' | 'ludo' = 'tarneeb') {
  const service = await start();
  const lina = seatAt(service, 'Lina');
  const { code } = await lina.open(game);
  await seatAt(service, 'Omar').join(code);
  // Computer players take the free chairs and the game begins, whereas the other games stay in the
  // lobby.
  if (game === 'tarneeb') await lina.act(code, 'bot-fill');
  const after = async () => {
    const { ask } = await start();
    const answer = await ask(`${PLAY}/${code}`, { headers: { 'x-player-token': lina.token } });
    return { status: answer.status, ...(await answer.json()) };
  };
  return { code, lina, after };
}

test('after a restart, the player on turn has their full time again', async () => {
  const { code, lina, after } = await openTable();
  let view = await lina.look(code);
  // Each look carries out what is due: a computer's move, or the timeout of another person.
  while (view.turnClock?.playerId !== lina.playerId) {
    clock.now = view.botTurn?.at ?? view.turnClock!.deadline;
    view = await lina.look(code);
  }
  const { total, deadline } = view.turnClock;
  // Without a fresh turn, Lina would have timed out five seconds ago.
  clock.now = deadline + 5000;
  const again = await after();
  expect(again.turnClock).toMatchObject({ playerId: lina.playerId, deadline: clock.now + total });
  expect([again.timedOut, again.tarneeb.bids]).toEqual([undefined, view.tarneeb!.bids]);
});

test('after a restart in the middle of a break, everybody has two minutes to come back', async () => {
  const { code, lina } = await openTable('ludo');
  await lina.act(code, 'start');
  clock.now += 5 * 60_000;
  const phone = seatAt(await start(), 'Lina');
  phone.use(lina.token);
  // Shows that the wait counts from the first request, not from the restart: otherwise `away`
  // would come after 90 seconds instead of 120.
  clock.now += 30_000;
  const back = clock.now;
  while (!(await phone.look(code)).away) clock.now += 10_000;
  expect(clock.now - back).toBe(2 * 60_000);
});

test.each([
  ['an older version of its game', '$.version', '0', { status: 200, phase: 'closed' }],
  ['a state that the game cannot read', '$.state', '{"game":7}', { status: 200, phase: 'closed' }],
  ['a game that no longer exists', '$.game', '"bridge"', { status: 404 }],
  ['no players', '$.players', 'null', { status: 404 }],
])(
  'a stored table with %s is closed or deleted, and the others go on',
  async (_, path, value, answer) => {
    const other = await openTable('who');
    const { code, after } = await openTable();
    // The inner `json(?)` stores the value as JSON, so `null` becomes a real null and not a text.
    const sql = 'UPDATE online_table SET record = json_set(record, ?, json(?)) WHERE code = ?';
    store.run(sql, path, value, code);
    expect(await after()).toMatchObject(answer);
    expect(log).toHaveBeenCalled();
    expect(await other.after()).toMatchObject({ status: 200, phase: 'lobby' });
  },
);

test('a table whose record is damaged is deleted, and the others go on', async () => {
  const other = await openTable('who');
  const { code, after } = await openTable();
  // Cuts the JSON off after 99 characters, so that it cannot be parsed at all.
  store.run('UPDATE online_table SET record = substr(record, 1, 99) WHERE code = ?', code);
  expect(await after()).toMatchObject({ status: 404, error: 'not_found' });
  expect(await other.after()).toMatchObject({ status: 200 });
});
