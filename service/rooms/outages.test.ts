/*
 * Breaks the connection between a borrowed table and its web service in the middle of a tarneeb
 * game, and checks what that costs the players. Time is faked and moves only when a test lets it
 * pass. The set-up keeps one store in memory across restarts of the web service, puts a fetch in
 * between that can fail in several ways, and follows the table for four seats. Each refresh writes
 * the seats' views into a map, which the tests read, so some time has to pass after a break before
 * the map is up to date. Each test ends the table, because following it would otherwise go on.
 */
import { randomUUID } from 'node:crypto';

import type { RoomAction } from '@/contracts/table/action';
import { TABLE_SPEED_MS } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';
import { Store } from '@/service/database';
import { tapOf } from '@/service/tables/test-player';
import { PLAY, type Seat, seatAt } from '@/service/tables/test-table';
import { startService } from '@/service/test-service';

import { BorrowedTable } from './borrowed-table';
import { WebService } from './web-service';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const SECRET = 'two together';
// A table's life is prolonged at each full hour, which would change it in the middle of a test.
const START = Date.parse('2026-05-01T19:00:00Z');

/**
 * Keeps the reports of the services out of the output, and lets a test count them.
 */
let log: jest.SpyInstance;
beforeEach(() => {
  jest.useFakeTimers({ now: START, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  log = jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** Four phones play tarneeb at a rooms service, until the middle of a hand. */
async function inTheMiddle() {
  // The service and the choice of moves draw from the same generator, and the clock starts at a
  // fixed time, so the game can be repeated.
  const random = seededRandom(7);
  // Outlives each service that is started with it, so the next one finds the tables as the last
  // one stored them.
  const store = new Store(':memory:');
  const start = () => startService({ store, random, roomsSecret: SECRET });
  let service = await start();
  let [isUp, kill] = [true, () => {}];
  /** Returns whether the answer to this request gets lost. */
  let loses = (_path: string): boolean => false;
  jest.spyOn(global, 'fetch').mockImplementation(async (url, request) => {
    const path = new URL(String(url)).pathname;
    // Never resolves. It rejects at once if the service is down, and otherwise when the service is
    // killed or the caller aborts the request.
    const lost = new Promise<never>((_, reject) => {
      const fail = () => reject(new TypeError('fetch failed'));
      if (!isUp) fail();
      // Each request adds itself to a chain: calling the newest function first calls the one
      // before it, so all requests since the last start fail together.
      const before = kill;
      kill = () => (before(), fail());
      // Without this, the wait for news would hang on after the borrowed table has aborted it.
      request!.signal!.addEventListener('abort', fail);
    });
    // Marks the rejection as handled. A request that has long been answered would otherwise cause
    // an unhandled rejection when the service is killed later.
    lost.catch(() => undefined);
    const answer = isUp
      ? await Promise.race([service.transport(String(url), request as never), lost])
      : await lost;
    // By now the service has done its work, so a change may be stored although its sender sees a
    // failure.
    if (loses(path)) throw new TypeError('fetch failed');
    return answer as Response;
  });

  // Looks up the service at each call, so that the seats reach the new one after a restart.
  const ask: typeof service.ask = (...request) => service.ask(...request);
  const seats = ['Lina', 'Omar', 'Salma', 'Karim'].map((name) => seatAt({ ask }, name));
  const [host, ...guests] = seats as [Seat, ...Seat[]];
  const { code } = await host.open('tarneeb');
  for (const guest of guests) await guest.join(code);
  await host.act(code, 'start');

  const shown = new Map<Seat, RoomView>();
  const connect = async () => {
    const table = new BorrowedTable(code, new WebService(service.origin, SECRET));
    await table.open('tarneeb');
    // A read that fails leaves the last view in place, as a phone would go on showing it.
    const show = (seat: Seat) =>
      table
        .runSynced(() => table.tables.read(code, seat.token, null))
        .then(
          (view) => void shown.set(seat, view),
          () => undefined,
        );
    // Not awaited, because it returns only when the table is closed or gone.
    void table.follow(() => seats.forEach(show));
    await Promise.all(seats.map(show));
    return table;
  };
  let table = await connect();

  const pass = async (milliseconds: number) => {
    // Goes in steps of half a second, so that requests and their answers can finish between the
    // timers.
    for (let passed = 0; passed < milliseconds; passed += SECOND / 2) {
      await jest.advanceTimersByTimeAsync(SECOND / 2);
    }
  };
  // The given action comes last, so a test can send its own request ID, for example to repeat a
  // request.
  const act = (seat: Seat, action: Partial<RoomAction> & Pick<RoomAction, 'type'>) =>
    table.act(seat.token, { requestId: randomUUID(), round: 0, ...action }, null);
  const view = (seat = host) => shown.get(seat)!;
  const onTurn = () => seats.find((seat) => tapOf(view(seat), random));
  const playOne = async () => {
    const seat = onTurn();
    if (seat) await act(seat, tapOf(view(seat), random)!);
    await pass(SECOND / 2);
  };
  // Plays until no hand has more than ten cards and somebody can move. Counts of 10, 10, 10 and 11
  // still go on, as the trick is not complete. Before the cards are shown, the 13 keeps the loop
  // going.
  while (!(Math.max(...(view().tarneeb?.handCounts ?? [13])) < 11 && onTurn())) await playOne();

  return {
    seats,
    act,
    view,
    pass,
    playOne,
    onTurn,
    cards: () => view().tarneeb!.handCounts,
    lose: (when: typeof loses) => void (loses = when),
    store,
    /** Kills the web service, and starts it again after this time. */
    interrupt: async (milliseconds: number) => {
      // Set before the open requests are failed, so that each new attempt fails at once, too.
      isUp = false;
      kill();
      await pass(milliseconds);
      service = await start();
      [isUp, kill] = [true, () => {}];
    },
    /** Ends the rooms service, and starts it again after this time. Meanwhile, phones try again. */
    interruptRooms: async (milliseconds: number) => {
      table.close();
      // Rounds up to full steps of two seconds: an outage of 25 seconds takes 13 rounds and ends
      // after 26. In each round, all four phones must still get an answer from the web service.
      for (const end = Date.now() + milliseconds; Date.now() < end; await pass(2 * SECOND)) {
        const path = `${PLAY}/${code}/admission`;
        for (const seat of seats)
          expect(await seat.send('GET', path)).toMatchObject({ status: 200 });
      }
      // The new table knows nothing of the old one and starts by fetching everything from the web
      // service.
      table = await connect();
    },
    end: () => table.close(),
  };
}

/** What a break must not change: the cards, who is on turn, and who plays themselves. */
const stateOf = ({ tarneeb, timedOut, away, waiting }: RoomView) => ({
  cards: tarneeb!.handCounts,
  turn: tarneeb!.turn,
  timedOut,
  away,
  waiting,
});

test.each([8 * SECOND, 2 * MINUTE])(
  'a game stands still while the web service is away for %i ms',
  async (outage) => {
    const { view, pass, interrupt, onTurn, playOne, end } = await inTheMiddle();
    const before = stateOf(view());
    await pass(10 * SECOND);
    await interrupt(outage);
    // One line for the whole outage, although the table is asked for again about every second.
    expect(log.mock.calls).toEqual([[expect.stringContaining('wait for')]]);
    await pass(5 * SECOND);
    expect(stateOf(view())).toEqual(before);
    await playOne();
    expect(stateOf(view())).not.toEqual(before);
    expect(onTurn()).toBeDefined();
    end();
  },
);

test.each([
  [3 * SECOND, 'the time that was left', false],
  [8 * SECOND, 'their full time again', true],
])('after an outage of %i ms, the player on turn has %s', async (outage, _, isLater) => {
  const { view, pass, interrupt, end } = await inTheMiddle();
  const { playerId, deadline } = view().turnClock!;
  // Eight seconds of the turn are used up before the outage. After the short one, the deadline
  // must not be later than before; after the long one, it must be.
  await pass(8 * SECOND);
  await interrupt(outage);
  await pass(2 * SECOND);
  const { turnClock } = view();
  expect(turnClock).toMatchObject({ playerId, total: TABLE_SPEED_MS.normal.card });
  expect(turnClock!.deadline > deadline).toBe(isLater);
  end();
});

test('a player who has left is gone for the others, too, if the answer to that got lost', async () => {
  const { seats, act, view, pass, lose, onTurn, end } = await inTheMiddle();
  // Neither of the two is on turn, so the game does not have to go on for this test.
  const [leaver, other] = seats.filter((seat) => seat !== onTurn());
  let [isLost, requests] = [false, 0];
  // True exactly once, for the first request that is not the wait for news. The web service has
  // then stored that the player left, but the borrowed table takes the exchange as failed and
  // drops its copy.
  lose((path) => !isLost && !path.endsWith('/news') && (isLost = true));
  const requestId = randomUUID();
  await expect(act(leaver!, { type: 'leave', requestId })).rejects.toThrow();
  // The next request of another player already gets the table without them.
  lose(() => ((requests += 1), false));
  const { tableSeats } = await act(other!, { type: 'seat-return' });
  expect(tableSeats!.standIns).toEqual([leaver!.playerId]);
  expect(requests).toBeGreaterThan(0);
  // The phone repeats its request with the same ID, which must not change anything again.
  await act(leaver!, { type: 'leave', requestId });
  await pass(SECOND);
  expect(view(other).tableSeats!.standIns).toEqual([leaver!.playerId]);
  end();
});

test('a silent player gets no more time because an exchange fails every few seconds', async () => {
  const { view, pass, lose, end } = await inTheMiddle();
  const { turn } = view().tarneeb!;
  let lostAt = Date.now();
  // Loses one answer every three seconds, including those to the wait for news. If each failure
  // gave the player on turn the full time again, the turn would never end.
  lose(() => {
    if (Date.now() < lostAt + 3 * SECOND) return false;
    lostAt = Date.now();
    return true;
  });
  await pass(TABLE_SPEED_MS.normal.card + 3 * SECOND);
  expect(view().tarneeb!.turn).not.toBe(turn);
  end();
});

test('a game stands still while the disk of the web service is full', async () => {
  const { act, view, pass, store, onTurn, playOne, end } = await inTheMiddle();
  const before = stateOf(view());
  // Only writing fails, so the web service still answers but cannot store a change. The borrowed
  // table must then refuse each action instead of showing it to anybody.
  const disk = jest.spyOn(store, 'run').mockImplementation(() => {
    throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
  });
  // Two minutes in all, in which the player on turn keeps trying.
  for (let time = 0; time < 8; time += 1) {
    await pass(15 * SECOND);
    await expect(act(onTurn()!, { type: 'seat-return' })).rejects.toThrow();
  }
  disk.mockRestore();
  await pass(5 * SECOND);
  expect(stateOf(view())).toEqual(before);
  await playOne();
  expect(stateOf(view())).not.toEqual(before);
  end();
});

test('after a full disk, the web service still takes a table back from a rooms service that is gone', async () => {
  const { seats, view, pass, store, end } = await inTheMiddle();
  const { code } = view();
  // The rooms service goes first, so the web service has to take the table back while it cannot
  // store anything.
  end();
  const disk = jest.spyOn(store, 'run').mockImplementation(() => {
    throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
  });
  expect(await seats[0]!.act(code, 'seat-return')).toMatchObject({ status: 500 });
  disk.mockRestore();
  const before = stateOf(await seats[0]!.look(code));
  // The phones only look for 80 seconds and nobody acts. If the state changes, the clocks run at
  // the web service again.
  for (let time = 0; time < 8; time += 1) {
    await pass(10 * SECOND);
    for (const seat of seats) await seat.look(code);
  }
  expect(stateOf(await seats[0]!.look(code))).not.toEqual(before);
});

test.each([25 * SECOND, 90 * SECOND])(
  'no player loses a turn while the rooms service is away for %i ms',
  async (outage) => {
    const { view, pass, interruptRooms, end } = await inTheMiddle();
    const before = stateOf(view());
    await interruptRooms(outage);
    await pass(2 * SECOND);
    expect(stateOf(view())).toEqual(before);
    end();
  },
);
