/*
 * Checks how RoomSessionStore keeps a player's seats on a device, with a store in memory as the
 * storage. A seat can be reached by the code of its table, as the one used last, or through the
 * list that recent returns. The tests also cover failed and slow writes, two windows, a change of
 * user, and how many seats are kept and for how long.
 */
import { serviceClock } from '@/account/service-clock';
import { flushPromises } from '@/account/test-service';
import { MemoryStore } from '@/platform/memory-store';

import { isRoomSession, type RoomGathering, type RoomSession } from './room-session';
import { RoomSessionStore } from './room-session-store';
import { CODE, roomSession, uuidOf } from './test-sessions';

type Context = ConstructorParameters<typeof RoomSessionStore>[1];

function device() {
  const storage = new MemoryStore();
  // Each call makes another store on the same storage, like a second window or a restart of the
  // app, so what it loads comes from storage and not from the memory of the store that saved it.
  const open = (context: Partial<Context> = {}) =>
    new RoomSessionStore(storage, { game: 'trix', ...context }, isRoomSession);
  /** Saves a seat, and waits until the device has also noted where it is. */
  const save = async (seat: RoomSession | null, context?: Partial<Context>) => {
    await open(context).save(seat);
    await flushPromises();
  };
  return { storage, open, save };
}

const seat = roomSession();
const opening = roomSession({ kind: 'create', code: undefined });
const gathering: RoomGathering = {
  nuvraCode: 'ABCD2345',
  nuvraName: 'سهرة',
  guests: [],
  myGuestId: null,
};

test('a seat is found by the code of its table, or as the one used last', async () => {
  const { open, save } = device();
  await save(seat);
  expect(await open().load()).toEqual(seat);
  expect(await open({ initialCode: CODE }).load()).toEqual(seat);
  // Neither a well-formed code without a seat nor a code that is too short falls back to the seat
  // used last.
  expect(await open({ initialCode: 'F'.repeat(12) }).load()).toBeNull();
  expect(await open({ initialCode: 'ABCDEF' }).load()).toBeNull();
  expect(await open({ createOnly: true }).load()).toBeNull();

  // Saving a second seat changes which one was last and leaves the first under its own code.
  const other = roomSession({ code: 'F'.repeat(12) });
  await save(other);
  expect(await open().load()).toEqual(other);
  expect(await open({ initialCode: CODE }).load()).toEqual(seat);
});

test('a seat that was given up is only found by the code of its table', async () => {
  const { open, save } = device();
  await save(seat);
  // Saving null clears which seat was last, not the seat itself.
  await save(null);
  expect(await open().load()).toBeNull();
  expect(await open({ initialCode: CODE }).load()).toEqual(seat);
});

test('a request for a new table is kept until its answer, apart for each gathering and game', async () => {
  const { open, save } = device();
  const forGathering = { ...opening, requestId: uuidOf(4), gathering };
  await save(opening);
  await save(forGathering);
  expect(await open().load()).toEqual(forGathering);
  expect(await open({ createOnly: true }).load()).toEqual(opening);
  expect(await open({ gatheringCode: gathering.nuvraCode }).load()).toEqual(forGathering);
  expect(await open({ game: 'ludo', createOnly: true }).load()).toBeNull();

  // The answer to another request does not clear this one.
  await save({ ...opening, code: CODE, requestId: uuidOf(5) });
  expect(await open({ createOnly: true }).load()).toEqual(opening);
  // This answer has the request id of opening, so it takes the place of that request.
  await save({ ...opening, code: CODE });
  expect(await open({ createOnly: true }).load()).toBeNull();
  expect(await open().load()).toEqual({ ...opening, code: CODE });
});

test('seats are stored apart for each account, and for players without one', async () => {
  const { open, storage, save } = device();
  const rima = { accountScope: 'rima@x.org' };
  await save(seat, rima);
  expect(await open(rima).load()).toEqual(seat);
  for (const context of [{}, { accountScope: 'omar@x.org' }]) {
    expect(await open(context).load()).toBeNull();
    expect(await open({ ...context, initialCode: CODE }).load()).toBeNull();
  }
  const keys = [...storage.entries.keys()];
  // Looks for keys outside the account's prefix, in which the @ is written as %40; there must be
  // none.
  expect(keys.filter((key) => !key.startsWith('room.account.v1.rima%40x.org.'))).toEqual([]);
});

test('the single seat of an older version is still found', async () => {
  const { open, storage } = device();
  storage.entries.set('play-room.v1', JSON.stringify(seat));
  expect(await open().load()).toEqual(seat);
  expect(await open({ initialCode: CODE }).load()).toEqual(seat);
  expect(await open({ initialCode: 'F'.repeat(12) }).load()).toBeNull();
  // The old seat was saved without an account, so a signed-in one must not get it.
  expect(await open({ accountScope: 'rima@x.org' }).load()).toBeNull();
  // Broken JSON, a number, a code with no seat and a note without a code must each lead on to the
  // old seat.
  for (const pointer of ['{', '7', '{"code":"F00000000000"}', '{"intent":"device"}']) {
    storage.entries.set('room.v2.last', pointer);
    expect(await open().load()).toEqual(seat);
  }
});

test.each([
  ['no table to join', { code: undefined }],
  ['a code in small letters', { code: CODE.toLowerCase() }],
  ['no name', { identity: { ...seat.identity, name: ' ' } }],
  ['a gathering without a code', { gathering: { ...gathering, nuvraCode: 7 } }],
  ['an incomplete recovery', { recovery: { requestId: uuidOf(1) } }],
  ['an unknown action', { pending: { requestId: uuidOf(1), type: 'cheat', round: 0 } }],
])('a seat with %s is not saved', async (_case, changes) => {
  const { open, storage } = device();
  // The cast gets a malformed seat past the type check. The store must refuse it before the first
  // write, so storage stays empty.
  await expect(open().save({ ...seat, ...changes } as never)).rejects.toThrow('storage');
  expect(storage.entries.size).toBe(0);
});

test('seats are saved in order and as they were at the call, even after a failure', async () => {
  const { open } = device();
  const store = open();
  const changing = roomSession();
  // This code is not valid, so the save fails; the one after it must go ahead all the same.
  const refused = store.save({ ...seat, code: 'nowhere' });
  const first = store.save(changing);
  // The change comes after the call to save, so the store must already have taken its own copy:
  // the seat loaded below has no such change.
  changing.accountBound = true;
  await expect(refused).rejects.toThrow('storage');
  await first;
  await flushPromises();
  expect(await store.load()).toEqual(seat);
  await Promise.all([store.save(changing), store.save(null)]);
  expect(await store.load()).toBeNull();
});

describe('what leads to a seat', () => {
  const other = roomSession({ code: 'F'.repeat(12) });

  test('changes when a player sits down, not with their moves in another window', async () => {
    const { open } = device();
    const [here, there] = [open(), open()];
    for (const [store, taken] of [
      [here, seat],
      [there, other],
    ] as const) {
      await store.save(taken);
      await flushPromises();
    }
    const pending = { requestId: uuidOf(6), type: 'trix-pass', round: 0 } as const;
    // Saves a move and then its end in the first window. The seat changes under its code, while
    // the one used last stays that of the second window.
    for (const moved of [{ ...seat, pending }, seat]) {
      await here.save(moved);
      await flushPromises();
      expect(await open({ initialCode: CODE }).load()).toEqual(moved);
      expect(await open().load()).toEqual(other);
    }
  });

  test('does not hold up the seat, and is noted with the next one if the device refuses it', async () => {
    const { storage, open } = device();
    const write = storage.set.bind(storage);
    storage.set = (key, text) =>
      key === 'room.v2.used' ? Promise.reject(new Error('locked')) : write(key, text);
    const store = open();
    await store.save(seat);
    await flushPromises();
    expect(await open({ initialCode: CODE }).load()).toEqual(seat);
    expect(await open().recent(seat.game)).toEqual([]);
    storage.set = write;
    // Saves the very same seat again: a store that took it for already noted would leave the list
    // empty.
    await store.save(seat);
    await flushPromises();
    expect(await open().recent(seat.game)).toMatchObject([{ code: CODE }]);
  });

  test('is the new table or the request for it, whenever the app ends', async () => {
    const { storage, save } = device();
    await save(opening);
    const write = storage.set.bind(storage);
    const kept: Map<string, string>[] = [];
    // Keeps a copy after each write, which is what the device would hold if the app ended there.
    storage.set = async (key, text) => {
      await write(key, text);
      kept.push(new Map(storage.entries));
    };
    await save({ ...opening, code: CODE });
    for (const entries of kept) {
      const store = new RoomSessionStore(new MemoryStore(entries), { game: 'trix' }, isRoomSession);
      const isListed = (await store.recent('trix')).length > 0;
      const last = await store.load();
      // A game's tile finds a table only in the list.
      expect([last?.requestId, isListed || !last?.code]).toEqual([opening.requestId, true]);
    }
  });

  test('is that of the seat taken last, also on a slow device', async () => {
    const { storage, open } = device();
    const write = storage.set.bind(storage);
    // Each write waits first, so a note that did not keep its turn could land after a later one.
    storage.set = async (key, text) => {
      await flushPromises();
      return write(key, text);
    };
    const store = open();
    const asked = { ...opening, requestId: uuidOf(7) };
    // The request comes after null, so giving up the earlier seat must not clear it.
    await Promise.all([opening, seat, null, asked].map((taken) => store.save(taken)));
    await store.markDone([]);
    expect(await open().load()).toEqual(asked);
  });
});

test('the store refuses all work once another user has signed in', async () => {
  const { open, storage } = device();
  let current = true;
  const store = open({ accountScope: 'rima@x.org', isCurrent: () => current });
  await store.save(seat);
  await flushPromises();
  const before = new Map(storage.entries);

  const loading = store.load();
  const saving = store.save(null);
  // Both calls have begun but not finished, so the store must ask isCurrent again before it
  // returns or writes something.
  current = false;
  await expect(loading).rejects.toThrow('identity_changed');
  await expect(saving).rejects.toThrow('identity_changed');
  await expect(store.load()).rejects.toThrow('identity_changed');
  expect(storage.entries).toEqual(before);
});

test.each([
  ['is right', 0],
  ['is days behind', 3],
  ['is days ahead', -3],
])(
  'of a phone whose clock %s, only the last seats are kept, and those at tables that wait for their evening',
  async (_, ahead) => {
    // Sets the service's time apart from the phone's: with 3, the phone is three days behind.
    serviceClock.adjust(new Date(Date.now() + ahead * 24 * 3_600_000).toUTCString());
    const { storage, open, save } = device();
    const code = (place: number) => place.toString(16).toUpperCase().padStart(12, '0');
    const inDays = (days: number) =>
      new Date(serviceClock.now() + days * 24 * 3_600_000 + 60_000).toISOString();
    const waiting = roomSession({ code: CODE, expiresAt: inDays(5) });
    await save(waiting);
    for (let place = 0; place < 50; place += 1) {
      await save(roomSession({ code: code(place), expiresAt: inDays(1) }));
    }
    const kept = async (initialCode: string) => (await open({ initialCode }).load()) !== null;
    // Places 10 to 49 are the last 40 of the 50 seats saved in the loop, so the limit falls
    // between 9 and 10. The first seat is older than those but stays, as its table has five more
    // days to run.
    expect([await kept(CODE), await kept(code(9)), await kept(code(10))]).toEqual([
      true,
      false,
      true,
    ]);
    const size = [...storage.entries.values()].join('').length;
    await save(roomSession({ code: code(50) }));
    // One more seat must push an old one out of storage, not just out of the list, or the text
    // would grow by a whole seat.
    expect([...storage.entries.values()].join('').length - size).toBeLessThan(50);
    // The tests share this clock, so it goes back to the phone's time.
    serviceClock.adjust(new Date().toUTCString());
  },
);

test('the seat in an unfinished game is kept, however many other games have ended since', async () => {
  const { open, save } = device();
  await save(seat);
  // Fifty newer seats would push the first one out if finished games counted like unfinished ones.
  for (let place = 0; place < 50; place += 1) {
    const over = roomSession({ code: String(place).padStart(12, '0') });
    await save(over);
    await open().markDone([over]);
  }
  expect(await open({ initialCode: CODE }).load()).toEqual(seat);
});

test('giving up an old seat does not affect a new one that another window has taken', async () => {
  const { open, save } = device();
  // The table is the same but the request id is new, so markDone has to compare the id and not
  // just the code.
  const again = { ...seat, requestId: uuidOf(5) };
  await save(seat);
  await save(again);
  const isDone = async () => (await open().recent(seat.game)).map(({ done }) => done === true);
  await open().markDone([seat]);
  expect(await isDone()).toEqual([false]);
  await open().markDone([again]);
  expect(await isDone()).toEqual([true]);
});

test('a game’s tile leads back to a table for seven days', async () => {
  const { open, save } = device();
  const { game } = seat;
  await save(seat);
  const found = [];
  for (const days of [0, 6.9, 7]) {
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + days * 24 * 3_600_000);
    found.push((await open().recent(game)).length);
    // Without this, the next offset would be added to the mocked time: 6.9 and 7 days would make
    // 13.9.
    jest.restoreAllMocks();
  }
  expect(found).toEqual([1, 1, 0]);
});
