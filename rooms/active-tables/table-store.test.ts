/*
 * Checks how the store of active tables remembers, refreshes, forgets and finds tables, against a
 * scripted service and a store in memory. Each test builds a `device`, saves seats with `sitDown`,
 * hands views to `rememberRoom` and then reads the snapshot, the stored list or the requests made.
 * All stores started from one device share its storage, so a further `start()` plays the part of a
 * restarted app or a second browser page. `rememberRoom`, `forgetTable` and `signIn` return before
 * their work is done, which is why `flushPromises` has to run before their effects are checked.
 */
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';
import { clearGameHistory, openGameHistory, readGameHistory } from '@/games/history/game-history';
import { MemoryStore } from '@/platform/memory-store';
import { keepTableResult } from '@/rooms/ending/keep-table-result';
import { isRoomSession } from '@/rooms/seat/room-session';
import { RoomSessionStore } from '@/rooms/seat/room-session-store';
import { CODE, roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { createTableStore } from './table-store';
import { resumeTable } from './table-summary';

/**
 * Must equal the key under which the store saves its list; otherwise `writes` and `kept` would
 * look at nothing.
 */
const KEY = 'table.resume.v1';
const SESSION = 'GET /api/account/session';
const TABLE = `GET /api/play/rooms/${CODE}`;
/**
 * Answers are pairs of a status and a body. This one makes the account `null`, which is the scope
 * of a player who is not signed in.
 */
const GUEST: [number, object] = [401, { error: 'unauthenticated' }];
const RIMA: [number, object] = [200, { email: 'rima@x.org' }];

const room = roomView.parse(trixTable);
/**
 * With `turn` at 0 the summary says `myTurn: true`, while `room` gives false. The tests use the
 * pair as two views of one table that differ in more than their time.
 */
const myTurn = roomView.parse({ ...trixTable, trix: { ...trixTable.trix, turn: 0 } });

/**
 * Sets up one device with a guest session and a running table; `answers` is spread last, so a test
 * can replace either of these defaults.
 */
function device(answers: TestService['answers'] = {}) {
  const service = new TestService({ [SESSION]: GUEST, [TABLE]: [200, trixTable], ...answers });
  const storage = new MemoryStore();
  // Spied on before the first store starts, so that no write escapes the count.
  const set = jest.spyOn(storage, 'set');
  // Does nothing until a store loads, because loading is what registers the listener. If several
  // stores load, the latest one receives the sign-in.
  let signIn = () => {};
  const start = () =>
    createTableStore({
      endpoint: 'https://lumora.test',
      storage: async () => storage,
      sessionHeaders: async () => ({ 'x-client': 'native', authorization: 'Bearer session' }),
      onIdentityChange: (listener) => (signIn = listener),
      keepResult: keepTableResult,
      transport: service.transport,
    });
  // Saves a seat as if the player had sat down; without `accountScope` it is a guest's seat. The
  // order of calls matters, as the seat saved last is looked for first.
  const sitDown = (accountScope?: string, code = CODE) =>
    new RoomSessionStore(storage, { game: 'trix', accountScope }, isRoomSession).save(
      roomSession({ code }),
    );
  return {
    service,
    storage,
    start,
    sitDown,
    tables: start(),
    // Looks up `signIn` at the time of the call. Returning the variable itself would hand out the
    // initial function that does nothing.
    signIn: () => signIn(),
    // Counts writes of the table list alone; saved seats and the search note go through the same
    // `set`.
    writes: () => set.mock.calls.filter(([key]) => key === KEY).length,
    // Gives null if a list was never stored, which differs from an empty list: only the former
    // makes the store search for old seats.
    kept: () => JSON.parse(storage.entries.get(KEY) ?? 'null'),
  };
}

test('a table is remembered after a restart, until it is forgotten', async () => {
  const { tables, start, kept } = device();
  tables.rememberRoom(room, null);
  await flushPromises();
  const again = start();
  // Both calls must return the same promise, so that the list is loaded and the sign-in listener
  // registered just once.
  expect(again.loadActiveTables()).toBe(again.loadActiveTables());
  await again.loadActiveTables();
  // Loading asks nobody who is signed in, so the scope is still undefined.
  expect(again.snapshot()).toMatchObject({ tables: [{ code: CODE }], scope: undefined });
  // Between changes the snapshot stays the same object, so it can be compared by reference.
  expect(again.snapshot()).toBe(again.snapshot());

  again.forgetTable(CODE);
  await flushPromises();
  expect(again.snapshot().tables).toEqual([]);
  // The stored list is now empty rather than missing, so a later start does not take this for a
  // device without a list.
  expect(kept()).toEqual([]);
});

test('a page offers the way back to a table that another page has opened since', async () => {
  const { tables, start, kept } = device();
  const here = { ...room, code: 'F'.repeat(12) };
  tables.rememberRoom(here, null, 1000);
  await flushPromises();
  const other = start();
  other.rememberRoom(room, null, 2000);
  await flushPromises();
  // A refresh reads the stored list again before anything else, which is how the first page learns
  // of the table from the second.
  await tables.refreshActiveTable();
  expect(tables.snapshot().tables.map(({ code }) => code)).toContain(CODE);

  tables.forgetTable(here.code);
  await flushPromises();
  // This page last knew both tables. If it wrote its own copy instead of changing the stored list,
  // the table that was just forgotten would come back.
  other.rememberRoom({ ...room, phase: 'finished' }, null, 3000);
  await flushPromises();
  expect(kept()).toMatchObject([{ code: CODE, phase: 'finished' }]);
});

test('an unchanged table is stored at most once a minute, but its time is always up to date', async () => {
  const { tables, writes } = device();
  // Returns the number of writes so far and the time shown in the snapshot, the two things that
  // drift apart here.
  const seen = async (view: typeof room, at: number) => {
    tables.rememberRoom(view, null, at);
    await flushPromises();
    return [writes(), tables.snapshot().tables[0]!.at];
  };
  expect(await seen(room, 1000)).toEqual([1, 1000]);
  // Only 30 seconds after the stored time and otherwise equal, so the new time is kept in memory.
  expect(await seen(room, 31_000)).toEqual([1, 31_000]);
  // Measured from the stored time, 1000, and not from the last view at 31,000: the difference is
  // exactly 60,000, which is no longer below the limit.
  expect(await seen(room, 61_000)).toEqual([2, 61_000]);
  // Just one second later, but the turn has changed, and such a change is stored at once.
  expect(await seen(myTurn, 62_000)).toEqual([3, 62_000]);
});

test('a view that is newer than the stored list counts, until another page stores a newer one', async () => {
  // A 500 neither updates nor removes the table, so what the snapshot shows can come only from
  // memory or the store.
  const { tables, start, sitDown } = device({ [TABLE]: [500, {}] });
  // Without a saved seat, the refresh would forget the table.
  await sitDown();
  const now = Date.now();
  // The first view is stored. The second follows 30 seconds later with nothing else changed, so it
  // stays in memory and has to survive the next reading of the list.
  for (const at of [now - 30_000, now]) {
    tables.rememberRoom(myTurn, null, at);
    await flushPromises();
  }
  await tables.refreshActiveTable();
  expect(tables.snapshot().tables).toMatchObject([{ myTurn: true, at: now }]);

  // One millisecond newer than the view in memory, which is enough for the stored one to win.
  start().rememberRoom(room, null, now + 1);
  await flushPromises();
  await tables.refreshActiveTable();
  expect(tables.snapshot().tables).toMatchObject([{ myTurn: false, at: now + 1 }]);
});

describe('a game that ended while the app was closed', () => {
  const over = { ...trixTable, phase: 'finished' };
  const history = async () => (await readGameHistory(await openGameHistory())).map(({ id }) => id);
  // The game history does not belong to the device, so it would carry over from one test to the
  // next.
  beforeEach(async () => {
    const store = await openGameHistory();
    await clearGameHistory(store);
    // Which results were already kept is noted apart from the history. Clearing the history alone
    // would not let the same game be added again.
    await store.set('online-table.kept.v1', '[]');
  });

  test('is added to the game history once, even if another table was seen last', async () => {
    const other = 'F'.repeat(12);
    const { tables, sitDown } = device({
      [TABLE]: [200, over],
      [`GET /api/play/rooms/${other}`]: [200, { ...trixTable, code: other }],
    });
    await sitDown();
    await sitDown(undefined, other);
    const now = Date.now();
    // The other table is seen a second later, so it is the one offered, and the finished game is
    // asked for in the second round.
    const playing = async () => {
      tables.rememberRoom(room, null, now - 2000);
      tables.rememberRoom({ ...room, code: other }, null, now - 1000);
      await tables.refreshActiveTable();
      await flushPromises();
    };
    await playing();
    expect(await history()).toEqual([CODE]);
    // The finished table keeps its old time, so it does not overtake the one that is offered.
    expect(tables.snapshot().tables).toMatchObject([{ code: other }, { phase: 'finished' }]);

    // The player has emptied the history. Seeing the same game again must not put it back.
    await clearGameHistory(await openGameHistory());
    await playing();
    expect(await history()).toEqual([]);
  });

  test('is read again if its result could not be saved', async () => {
    const { tables, sitDown } = device({ [TABLE]: [200, over] });
    // Broken JSON in the index makes the first attempt to save fail. The table then still counts
    // as running, so the second refresh asks for it again and saves the result.
    await (await openGameHistory()).set('index.v1', '["1');
    await sitDown();
    tables.rememberRoom(room, null);
    await tables.refreshActiveTable();
    await tables.refreshActiveTable();
    expect(await history()).toEqual([CODE]);
  });

  test('is not added for a player who was still waiting for a chair', async () => {
    // The game is over, but this player is still asking for a chair and took no part in it, so
    // there is no result to keep.
    const request = { seat: 1, status: 'pending' };
    const { tables, sitDown } = device({
      [TABLE]: [
        200,
        { ...over, selfId: uuidOf(9), tableSeats: { standIns: [], requests: [], request } },
      ],
    });
    await sitDown();
    tables.rememberRoom(room, null);
    await tables.refreshActiveTable();
    expect(await history()).toEqual([]);
  });
});

describe('refreshing the tables', () => {
  test('reads a table only once, with the saved seat', async () => {
    const { tables, service, sitDown } = device({
      [TABLE]: [200, { ...trixTable, trix: myTurn.trix }],
    });
    await sitDown();
    tables.rememberRoom(room, null);
    // Calls made during a refresh share it. The one on the next line joins too, as nothing has
    // been awaited in between, so the service sees one round of requests.
    expect(tables.refreshActiveTable()).toBe(tables.refreshActiveTable());
    await tables.refreshActiveTable();
    expect(tables.snapshot()).toMatchObject({ scope: null, tables: [{ myTurn: true }] });
    expect(service.calls.map(({ to }) => to)).toEqual([SESSION, TABLE]);
    const { token } = roomSession().identity;
    // The second call is the one for the table. Its headers combine the token of the saved seat
    // with those of the session and the mark of a mere glance.
    expect(service.calls[1]!.headers).toMatchObject({
      'x-player-token': token,
      'x-client': 'native',
      'x-lumora-glance': '1',
    });
  });

  // The last value is how many tables remain. A 403 or 410 means that the seat is gone for good,
  // while a 409, a fault or an unusable answer proves no such thing.
  test.each<[string, [number, unknown], number]>([
    ['forgets a table if the seat is gone', [403, {}], 0],
    ['forgets a table that is gone', [410, {}], 0],
    ['keeps a table whose seat is on another device', [409, { error: 'seat_recovered' }], 1],
    ['keeps a table whose seat belongs to another account', [409, { error: 'seat_claimed' }], 1],
    ['keeps a table if the service fails', [500, {}], 1],
    [
      'keeps a table if the answer is about another one',
      [200, { ...trixTable, code: 'F'.repeat(12) }],
      1,
    ],
    ['keeps a table if the answer can’t be read', [200, 'hello'], 1],
  ])('%s', async (_case, answer, left) => {
    const { tables, sitDown } = device({ [TABLE]: answer });
    await sitDown();
    tables.rememberRoom(room, null);
    await tables.refreshActiveTable();
    // The refresh does not wait for a table to be forgotten, so the removal may still be under
    // way.
    await flushPromises();
    expect(tables.snapshot().tables.map(({ code }) => code)).toEqual(Array(left).fill(CODE));
  });

  test('forgets a table without a seat on this device', async () => {
    const { tables, service } = device();
    tables.rememberRoom(room, null);
    await tables.refreshActiveTable();
    await flushPromises();
    expect(tables.snapshot().tables).toEqual([]);
    // Without a seat there is no token to send, so the table is dropped without a request for it.
    expect(service.asked()).toEqual([SESSION]);
  });

  test('finds the last seat of a device that has never stored a list, but only once', async () => {
    // The seat is saved but no view is remembered, so there is no stored list, and that is what
    // starts the search.
    const { tables, sitDown, service, start } = device({ [SESSION]: RIMA });
    await sitDown('rima@x.org');
    await tables.refreshActiveTable();
    expect(tables.snapshot()).toMatchObject({ scope: 'rima@x.org', tables: [{ code: CODE }] });
    tables.forgetTable(CODE);
    await flushPromises();

    // Empties the log of requests, so that the check below sees just those of the new start.
    service.asked();
    const again = start();
    await again.refreshActiveTable();
    // The seat is still saved, but the empty list in the store shows that the search has been
    // done.
    expect(again.snapshot().tables).toEqual([]);
    expect(service.asked()).toEqual([SESSION]);
  });
});

test('a table that could not be asked for is offered, but known to be outdated until it can', async () => {
  const { service, tables, sitDown } = device();
  await sitDown();
  tables.rememberRoom(room, null);
  // Keeps the good answer, so that it can be put back after the failed round.
  const { [TABLE]: answer } = service.answers;
  // The third round checks that the flag is cleared again. A 503 counts as a failed attempt and,
  // unlike a 410, leaves the table in the list.
  for (const outdated of [false, true, false]) {
    service.answers[TABLE] = outdated ? [503, {}] : answer!;
    await tables.refreshActiveTable();
    expect(tables.snapshot()).toMatchObject({ outdated, tables: [{ code: CODE }] });
  }
});

test('who has asked for a chair and gone home is led back once they are seated, and to their own table until then', async () => {
  const late = 'F'.repeat(12);
  const requests = (status: string) => ({
    standIns: [],
    requests: [],
    request: { seat: 1, status },
  });
  // Here `selfId` is none of the seated players, as for someone who still waits for a chair.
  const waits = (status: string) => ({
    ...trixTable,
    code: late,
    selfId: uuidOf(9),
    tableSeats: requests(status),
  });
  // Read at each request, so assigning another view changes what the service says next.
  let answer: object = waits('pending');
  const { tables, sitDown, start } = device({
    // Arrives in a later millisecond than the answer for the other table, as any real one does.
    [`GET /api/play/rooms/${late}`]: () =>
      new Promise((resolve) => setTimeout(resolve, 2, [200, answer])),
  });
  // Refreshes and returns the code of the table that the app would lead back to.
  const offered = async (home = tables) => {
    await home.refreshActiveTable();
    await flushPromises();
    const { scope, tables: open } = home.snapshot();
    return resumeTable(open, Date.now(), scope)?.code;
  };
  await sitDown();
  await sitDown(undefined, late);
  // The table where the player waits was seen later than their own, so time alone would put it
  // first; waiting has to count against it.
  tables.rememberRoom(room, null, Date.now() - 2000);
  tables.rememberRoom(roomView.parse(answer), null, Date.now() - 1000);
  await flushPromises();
  expect(await offered()).toBe(CODE);
  // An approved request is not yet a chair, so the player's own table is still offered.
  answer = waits('approved');
  expect(await offered()).toBe(CODE);
  // The request is gone from this view: the player is seated. The table now gets a fresh time,
  // which moves it ahead of the other.
  answer = { ...trixTable, code: late };
  // A newly started store can know that the player was waiting only from the stored list, so this
  // also checks that the wait is stored.
  expect(await offered(start())).toBe(late);
});

describe('when another user signs in', () => {
  test('their tables are looked for all at once, and the one used last is offered', async () => {
    /** The table used last comes first, and its answer arrives first. */
    const codes = ['A', 'B', 'C'].map((letter) => letter.repeat(12));
    const path = (code: string) => `GET /api/play/rooms/${code}`;
    // Each answer is held back until its `give` is called, so the test decides the order in which
    // they arrive.
    const waiting = codes.map((code) => ({ code, ...laterAnswer() }));
    const { tables, sitDown, service } = device({
      [SESSION]: RIMA,
      ...Object.fromEntries(waiting.map(({ code, answer }) => [path(code), answer])),
    });
    // Saved in the order C, B, A, which makes A the seat used last.
    for (const code of codes.toReversed()) await sitDown('rima@x.org', code);
    const found = tables.refreshActiveTable();
    await flushPromises();
    // All three requests are out before any answer has come.
    expect(service.asked()).toEqual([SESSION, ...codes.map(path)]);
    // A is answered first, yet it must end up at the top. The store notes the answers from the
    // oldest seat to the newest, whatever their order of arrival.
    for (const { code, give } of waiting) {
      give([200, { ...trixTable, code }]);
      await flushPromises();
    }
    await found;
    expect(tables.snapshot().tables.map(({ code }) => code)).toEqual(codes);
  });

  test('a player who signs up during a game can still return to it', async () => {
    // The session answer is a function that reads this variable, so a later assignment changes who
    // is signed in.
    let account = GUEST;
    const { tables, signIn, sitDown, service } = device({ [SESSION]: () => account });
    await sitDown();
    tables.rememberRoom(room, null);
    await flushPromises();
    account = RIMA;
    // The listener exists by now, because remembering the table has loaded the store.
    signIn();
    await flushPromises();
    expect(service.asked()).toEqual([SESSION, TABLE]);
    const { scope, tables: open } = tables.snapshot();
    expect(scope).toBe('rima@x.org');
    // The seat was taken as a guest and stays stored that way, so the table keeps its scope of
    // null and is asked for with the guest's seat.
    expect(resumeTable(open, Date.now(), scope)).toMatchObject({ code: CODE, scope: null });
  });

  // Both codes mean that a later request may succeed, so the search must stay open instead of
  // ending without the table.
  test.each([429, 503])(
    'who logs out and in again is led back to their table, also if the first request gets %i',
    async (failed) => {
      const guests = { ...trixTable, code: 'F'.repeat(12) };
      let account = RIMA;
      let status = 200;
      const { tables, signIn, sitDown, service } = device({
        [SESSION]: () => account,
        [TABLE]: () => [status, trixTable],
        [`GET /api/play/rooms/${guests.code}`]: [200, guests],
      });
      const offered = () => {
        const { scope, tables: open } = tables.snapshot();
        return resumeTable(open, Date.now(), scope)?.code;
      };
      await sitDown(undefined, guests.code);
      await sitDown('rima@x.org');
      tables.rememberRoom(roomView.parse(guests), null, Date.now() - 2000);
      tables.rememberRoom(room, 'rima@x.org', Date.now() - 1000);
      await flushPromises();
      expect(offered()).toBe(CODE);
      account = GUEST;
      signIn();
      await flushPromises();
      // Signing out removes the table seen with the account, and the guest's older one takes its
      // place.
      expect(offered()).toBe(guests.code);

      account = RIMA;
      status = failed;
      signIn();
      await flushPromises();
      // As long as this is undefined, the home page asks again every few seconds.
      expect(tables.snapshot().scope).toBeUndefined();
      status = 200;
      await tables.refreshActiveTable();
      // The table was no longer in the list, so it can only have come from the repeated search for
      // saved seats.
      expect(offered()).toBe(CODE);

      tables.forgetTable(CODE);
      await flushPromises();
      service.asked();
      await tables.refreshActiveTable();
      // The search ended with success. If it ran again, it would find the saved seat and bring
      // back a table that was just forgotten.
      expect(service.asked()).not.toContain(TABLE);
    },
  );

  test('who logs out and in again is led back to their table, also if another game was played since and the app ended before it was found', async () => {
    const other = 'F'.repeat(12);
    let account = RIMA;
    let status = 503;
    const { tables, start, signIn, sitDown } = device({
      [SESSION]: () => account,
      [TABLE]: () => [status, trixTable],
      [`GET /api/play/rooms/${other}`]: [200, { ...trixTable, code: other, phase: 'finished' }],
    });
    await sitDown('rima@x.org');
    await sitDown('rima@x.org', other);
    tables.rememberRoom(room, 'rima@x.org');
    await flushPromises();
    // The loop assigns to the outer variable, so the first pass signs out and the second signs in
    // again.
    for (account of [GUEST, RIMA]) {
      signIn();
      await flushPromises();
    }
    expect(tables.snapshot().tables.map(({ code }) => code)).not.toContain(CODE);

    status = 200;
    // A list is stored by now, so its absence cannot start the search. The note that one is still
    // due has to survive the restart.
    const again = start();
    await again.refreshActiveTable();
    const { scope, tables: open } = again.snapshot();
    // The other table was used last but is finished, so it must not be offered in place of the
    // running one.
    expect(resumeTable(open, Date.now(), scope)?.code).toBe(CODE);
  });

  test('a table that the service fails to show keeps no other one from being offered', async () => {
    const guests = { ...trixTable, code: 'F'.repeat(12) };
    let account = GUEST;
    const { tables, signIn, sitDown } = device({
      [SESSION]: () => account,
      [TABLE]: [500, {}],
      [`GET /api/play/rooms/${guests.code}`]: [200, guests],
    });
    await sitDown(undefined, guests.code);
    await sitDown('rima@x.org');
    tables.rememberRoom(roomView.parse(guests), null);
    await flushPromises();
    account = RIMA;
    signIn();
    await flushPromises();
    const { scope, tables: open } = tables.snapshot();
    expect(resumeTable(open, Date.now(), scope)?.code).toBe(guests.code);
  });

  test('only tables that were seen without signing in stay, in memory and in the store', async () => {
    // The new user can't be determined, so the tables of the account have to go without waiting
    // for that answer.
    const { tables, signIn, kept } = device({ [SESSION]: [503, {}] });
    const guests = { ...room, code: 'F'.repeat(12) };
    tables.rememberRoom(guests, null);
    tables.rememberRoom(room, 'rima@x.org');
    await flushPromises();
    signIn();
    // Checked before any promise has run: the scope is reset as soon as the sign-in is reported.
    expect(tables.snapshot().scope).toBeUndefined();
    await flushPromises();
    expect(kept()).toMatchObject([{ code: guests.code }]);
  });

  test('an answer to an earlier request is ignored, and the service is asked again', async () => {
    const { answer, give } = laterAnswer();
    let account = RIMA;
    const { tables, signIn, sitDown, service } = device({
      [SESSION]: () => account,
      [TABLE]: answer,
    });
    await sitDown('rima@x.org');
    tables.rememberRoom(room, 'rima@x.org');
    const refreshed = tables.refreshActiveTable();
    await flushPromises();
    expect(service.asked()).toEqual([SESSION, TABLE]);

    account = GUEST;
    // Called just before the sign-in, so its work is still pending when the user changes. It must
    // then be dropped, or the table would return to the next user's list.
    tables.rememberRoom(room, 'rima@x.org');
    signIn();
    // The old request is answered after the sign-in, so its answer belongs to the former user.
    give([200, trixTable]);
    await refreshed;
    await flushPromises();
    expect(tables.snapshot()).toMatchObject({ scope: null, tables: [] });
    // The repeated refresh asks who is signed in and stops there, as no table is left and the
    // guest has no seat.
    expect(service.asked()).toEqual([SESSION]);
  });
});

test('tables are still listed if the store fails', async () => {
  const { tables, storage } = device();
  // From here on the store fails, so the list exists in memory alone.
  storage.failure = new Error('locked');
  await tables.loadActiveTables();
  tables.rememberRoom(room, null);
  await tables.refreshActiveTable();
  await flushPromises();
  // No seat was saved here either, but a store that can't be read is no proof of that, so the
  // table is not forgotten.
  expect(tables.snapshot().tables).toMatchObject([{ code: CODE }]);
});
