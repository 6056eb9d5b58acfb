/*
 * Plays out what the player sees and what the device keeps while storage is slow or fails. Memory
 * runs ahead of storage here: an answer changes the shown table at once, and the saved text
 * follows when the held writes are released. To play an app that ended early, a test starts a
 * second one from a copy of the entries saved so far. Both talk to the same scripted service, so
 * its list of requests shows whether the second repeated the request of the first.
 */
import { flushPromises } from '@/account/test-service';
import { MemoryStore } from '@/platform/memory-store';
import { CODE } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import {
  ACT,
  CREATE,
  EMAIL,
  JOIN,
  READ,
  refusal,
  seatedTable,
  testTable,
  viewOf,
} from './test-table';

type World = ReturnType<typeof testTable>;

/** Lets all writes but the next `free` wait until the returned function is called. */
function holdWrites({ storage }: Pick<World, 'storage'>, free = 0): () => void {
  // Taking the method from the prototype, not from the instance, keeps a second call on the same
  // storage from wrapping the first replacement.
  const write = MemoryStore.prototype.set.bind(storage);
  let goOn = () => {};
  const held = new Promise<void>((resolve) => (goOn = resolve));
  let left = free;
  storage.set = async (key, text) => {
    // The count drops before the check: with `free` at 0 the first write waits (-1), with 1 the
    // first passes (0) and the second waits (-1). Once released, the promise stays resolved, so
    // later writes go straight through.
    if ((left -= 1) < 0) await held;
    return write(key, text);
  };
  return goOn;
}

/** Starts the app anew with what the device has saved so far. */
async function startAnew({ opening, ports, storage }: World) {
  // The map is copied, so a write that is released later reaches the old storage and not the new
  // app.
  const kept = new MemoryStore(new Map(storage.entries));
  const table = new OnlineTable(opening, { ...ports, storage: async () => kept });
  await table.findSeat();
  await flushPromises();
  return table;
}

describe('the answer to a move is shown while it is still being saved', () => {
  /** Makes a move whose answer cannot be saved yet. */
  async function moved(...options: Parameters<typeof testTable>) {
    const world = await seatedTable(...options);
    let goOn = () => {};
    world.service.answers[ACT] = () => {
      // Writes are held from the moment the service answers. The move itself was saved before it
      // was sent, so that save gets through and the one that would clear it hangs.
      goOn = holdWrites(world);
      return [200, viewOf({ revision: 6 })];
    };
    expect(await world.table.act('trix-pass')).toBe(true);
    const { room, session, busy } = world.table.snapshot();
    expect([room?.revision, session?.pending, busy]).toEqual([6, undefined, false]);
    expect(world.kept().pending).toMatchObject({ type: 'trix-pass' });
    world.service.answers[ACT] = [200, viewOf({ revision: 7 })];
    return { ...world, goOn: () => goOn() };
  }

  test('and the next move is sent only once it is saved itself', async () => {
    const { table, goOn, sent, kept } = await moved();
    const next = table.act('trix-play', { cardId: 'trix-h9' });
    await flushPromises();
    // The second move has to be saved before it is sent, and that save hangs too, so the service
    // has seen one request.
    expect(sent(ACT)).toHaveLength(1);
    goOn();
    expect(await next).toBe(true);
    expect(sent(ACT)[1]).toMatchObject({ type: 'trix-play', revision: 6 });
    await flushPromises();
    expect([table.snapshot().room?.revision, kept().pending]).toEqual([7, undefined]);
  });

  test('and an app that ends before repeats the move unchanged', async () => {
    const world = await moved();
    const again = await startAnew(world);
    const [first, second] = world.sent(ACT);
    // The copy still holds the first move as pending, so the new app sends it again with the same
    // body.
    expect(second).toEqual(first);
    expect(again.snapshot()).toMatchObject({ room: { revision: 7 }, problem: null });
  });

  test('and nothing of it is saved for another user who signs in before', async () => {
    const { table, goOn, service, storage } = await moved({}, EMAIL);
    service.answers['GET /api/account/session'] = refusal('unauthenticated');
    // Taken while the write hangs; releasing it after the change of user must not add a key.
    const before = [...storage.entries.keys()];
    await table.findSeat();
    goOn();
    await flushPromises();
    expect([...storage.entries.keys()]).toEqual(before);
    expect(table.snapshot()).toMatchObject({ session: null, room: null, problem: null });
  });
});

test('a device that cannot save the answer to a move lets the player go on', async () => {
  const { table, service, storage, kept } = await seatedTable();
  service.answers[ACT] = () => {
    // Storage breaks after the move was saved and sent, so what fails is the save of its answer.
    storage.failure = new Error('locked');
    return [200, viewOf({ revision: 6 })];
  };
  await table.act('trix-pass');
  await flushPromises();
  expect(table.snapshot()).toMatchObject({ room: { revision: 6 }, problem: null });
  expect(table.snapshot().session?.pending).toBeUndefined();

  storage.failure = null;
  service.answers[ACT] = [200, viewOf({ revision: 7 })];
  await table.act('trix-pass');
  await flushPromises();
  expect([table.snapshot().room?.revision, kept().pending]).toEqual([7, undefined]);
});

test.each<[string, object, string, (table: OnlineTable) => Promise<boolean>]>([
  ['joins a table', { initialCode: CODE }, JOIN, (table) => table.join()],
  ['opens one', {}, CREATE, (table) => table.create()],
  [
    'opens one against the computer',
    { solo: true },
    CREATE,
    (table) => table.create({ solo: true }),
  ],
])(
  'a player who %s sees it while the seat is still being saved, and has the same seat if the app ends before',
  async (_name, changes, request, sitDown) => {
    const world = testTable(changes);
    const { table, service, sent } = world;
    await table.findSeat();
    // Only what was saved before the request is there when the app ends.
    const goOn = holdWrites(world, 1);
    expect(await sitDown(table)).toBe(true);
    expect(table.snapshot()).toMatchObject({ busy: false, room: { code: CODE } });
    const [{ playerId, token }] = sent(request);
    service.answers[READ] = ({ headers }) =>
      headers['x-player-token'] === token
        ? [200, viewOf({ selfId: playerId })]
        : refusal('unauthorized');

    const again = await startAnew(world);
    // If the restart alone does not lead back to the table, sitting down again must reuse the
    // saved request; otherwise the set below would hold two tokens.
    if (!again.snapshot().room) await sitDown(again);
    expect(again.snapshot()).toMatchObject({ room: { selfId: playerId }, problem: null });
    expect(new Set(sent(request).map((body) => body.token))).toEqual(new Set([token]));

    goOn();
    await flushPromises();
    const later = await startAnew(world);
    expect(later.snapshot().wayBack ?? later.snapshot().room?.code).toBe(CODE);
  },
);

test('a player who leaves sees that at once, and takes the next seat only once the old one is given up', async () => {
  const world = await seatedTable();
  const { table, service, sent, forgotten } = world;
  let goOn = () => {};
  service.answers[ACT] = () => {
    goOn = holdWrites(world);
    return [200, viewOf({ phase: 'lobby', revision: 6 })];
  };
  const leaving = table.leave();
  await flushPromises();
  expect(table.snapshot()).toMatchObject({ room: null, session: null, notice: 'left' });
  expect(forgotten).toEqual([CODE]);
  // Leaving is not finished while a write hangs, so another table is refused until then.
  expect(await table.create()).toBe(false);
  goOn();
  expect(await leaving).toBe(true);

  service.answers[READ] = refusal('unauthorized', { reason: 'left' });
  expect((await startAnew(world)).snapshot()).toMatchObject({ session: null, problem: null });
  // With no answer for it, the request for a new table stays open, and its id must be found again
  // after a restart.
  delete service.answers[CREATE];
  await table.create();
  const again = await startAnew(world);
  expect(again.snapshot().session?.requestId).toBe(sent(CREATE)[0].requestId);
});
