/*
 * Checks what becomes of a player's action when its answer is late, lost or a refusal, and how
 * that fits with reading the table, binding the seat and leaving. An action is saved as `pending`
 * in the stored session until it is settled, so the tests compare the stored session, the requests
 * sent and the snapshot. Revisions rise within a test, as the table moves on. `flushPromises`
 * stands where the table goes on working after the awaited call has ended.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';
import { CODE } from '@/rooms/seat/test-sessions';

import { ACT, BIND, EMAIL, problemOf, READ, refusal, seatedTable, viewOf } from './test-table';

describe('a move', () => {
  // The player asks for a pass, but the saved card goes out first, unchanged and still with
  // revision 5, the one the move was made at.
  test('without an answer is saved, and sent again before any other', async () => {
    const { table, service, sent, kept } = await seatedTable();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    expect(kept().pending).toMatchObject({ type: 'trix-play', cardId: 'trix-h9', revision: 5 });

    service.answers[ACT] = [200, viewOf({ revision: 7 })];
    await table.act('trix-pass');
    const [first, second] = sent(ACT);
    expect(second).toEqual(first);
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(7);
  });

  // No second `act` is called here: the successful read alone sets off the repeat, which `refresh`
  // does not wait for.
  test('without an answer is sent again by itself once the table can be read', async () => {
    const { table, service, sent, kept } = await seatedTable();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    service.answers[ACT] = [200, viewOf({ revision: 7 })];
    await table.refresh();
    await flushPromises();
    const [first, second] = sent(ACT);
    expect(second).toEqual(first);
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(7);
  });

  // The repeat is refused as stale, so three things must follow: the saved move is dropped, the
  // table is read again at revision 9, and the player sees why the card was not played.
  test('without an answer is sent again when the app returns to the foreground, and its refusal shown', async () => {
    const { table, service, kept } = await seatedTable();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    table.setVisible(false);
    service.answers[ACT] = refusal('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    table.setVisible(true);
    await flushPromises();
    expect(kept().pending).toBeUndefined();
    expect([problemOf(table), table.snapshot().room?.revision]).toEqual(['stale_revision', 9]);
  });

  // A closed table answers false and leaves the snapshot, the stored seat and the service
  // untouched. `findSeat` opens it again.
  test('does nothing after `close`, until `findSeat`', async () => {
    const { table, seat, sent, kept } = await seatedTable();
    table.close();
    const before = table.snapshot();
    expect(await table.act('trix-play', { cardId: 'trix-h9' })).toBe(false);
    expect(table.snapshot()).toEqual(before);
    expect([kept(), sent(ACT)]).toEqual([seat, []]);

    await table.findSeat();
    expect(await table.act('trix-play', { cardId: 'trix-h9' })).toBe(true);
  });

  // The request to leave was made in the lobby at revision 6, but its repeat is answered with a
  // game in progress at revision 7. That answer must not bring the player back to the table.
  test('that gives the chair back is repeated even if a party game has begun, and ends the stay', async () => {
    const { table, service } = await seatedTable();
    service.answers[READ] = [200, viewOf({ phase: 'lobby', revision: 6 })];
    await table.refresh();
    delete service.answers[ACT];
    await table.leave();
    const begun = [200, viewOf({ game: 'chain', phase: 'voting', revision: 7 })] as const;
    // The move and the read share one answer, so the table looks the same whichever comes first.
    // The spread makes a plain array of the readonly tuple.
    service.answers[ACT] = service.answers[READ] = [...begun];
    await table.refresh();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  });

  // A refusal with the reason `left` means that the first request did arrive, so it counts as
  // success and shows no problem.
  test('that gives the chair back ends the stay even if its answer was lost', async () => {
    const { table, service } = await seatedTable();
    service.answers[READ] = [200, viewOf({ phase: 'lobby', revision: 6 })];
    await table.refresh();
    delete service.answers[ACT];
    await table.leave();
    service.answers[ACT] = refusal('unauthorized', { reason: 'left' });
    await table.refresh();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  });

  test('is answered with the new table, so the phone does not read that as well', async () => {
    const { table, service, sent } = await seatedTable();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    // Counted beforehand, because reads made while sitting down would otherwise spoil the
    // comparison at the end.
    const reads = sent(READ).length;
    const move = table.act('trix-pass');
    await flushPromises();
    // Called while the move is still open: it must wait for that answer and give its revision, 6,
    // without a read of its own.
    const heard = table.refresh();
    give([200, viewOf({ revision: 6 })]);
    expect(await heard).toBe(6);
    await move;
    expect(sent(READ)).toHaveLength(reads);
  });

  test('refused because the host removed the player leaves no table to read', async () => {
    const { table, service } = await seatedTable();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    const move = table.act('trix-pass');
    await flushPromises();
    const heard = table.refresh();
    give(refusal('unauthorized', { reason: 'removed' }));
    // The waiting refresh still has to end, though the table is gone. It gives 5, the revision
    // known before the refusal.
    expect(await heard).toBe(5);
    await move;
    expect(table.snapshot()).toMatchObject({ session: null, room: null });
  });

  test('that the service refuses is dropped, and the table is read again', async () => {
    const { table, service, kept } = await seatedTable();
    service.answers[ACT] = refusal('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    await table.act('trix-pass');
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(9);
    expect(problemOf(table)).toBe('stale_revision');
  });

  test('that came too late leaves its error on screen until the player’s next turn', async () => {
    const { table, service } = await seatedTable();
    // Reads a table in which it is the turn of the given seat.
    const turn = async (seat: number, revision: number) => {
      service.answers[READ] = [200, viewOf({ revision, trix: { ...viewOf().trix, turn: seat } })];
      await table.refresh();
    };
    service.answers[ACT] = refusal('stale_revision');
    await table.act('trix-pass');
    const { selfSeat } = viewOf().trix!;
    // First the turn is another seat's and the error stays; at revision 7 it is the player's own,
    // and the old error would only confuse the new move.
    await turn(selfSeat + 1, 6);
    expect(problemOf(table)).toBe('stale_revision');
    await turn(selfSeat, 7);
    expect(table.snapshot().problem).toBeNull();
  });

  // Covers both orders: the error is shown in the lobby and cleared when the game is read, or the
  // read that follows the refusal already finds the game, at revision 9, and no error is left at
  // all.
  test('that came too late in the lobby leaves no error in the game', async () => {
    const { table, service } = await seatedTable();
    // `trix` is set to undefined to take the game out of the default view, since a lobby has none
    // yet.
    const lobby = { phase: 'lobby', trix: undefined };
    service.answers[READ] = [200, viewOf({ ...lobby, revision: 6 })];
    await table.refresh();
    service.answers[ACT] = refusal('stale_revision');
    await table.act('seat-move', { seat: 1 });
    expect(problemOf(table)).toBe('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 7 })];
    await table.refresh();
    expect(table.snapshot().problem).toBeNull();

    service.answers[READ] = [200, viewOf({ ...lobby, revision: 8 })];
    await table.refresh();
    // Here, the phone hears only by the refusal that the game has begun.
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    await table.act('seat-move', { seat: 1 });
    expect(table.snapshot().problem).toBeNull();
  });

  // The result can come after the error, which it must clear, or before it: then the saved move is
  // repeated and refused while the result is on screen, and the refusal must stay silent.
  test('that came too late leaves no error below the result', async () => {
    const { table, service } = await seatedTable();
    service.answers[ACT] = refusal('stale_revision');
    await table.act('trix-pass');
    expect(problemOf(table)).toBe('stale_revision');
    service.answers[READ] = [200, viewOf({ phase: 'finished', revision: 6 })];
    await table.refresh();
    expect(table.snapshot().problem).toBeNull();

    // Here, the phone sends the action again after it has shown the result.
    service.answers[READ] = [200, viewOf({ revision: 7 })];
    await table.refresh();
    delete service.answers[ACT];
    await table.act('trix-pass');
    service.answers[ACT] = refusal('stale_revision');
    service.answers[READ] = [200, viewOf({ phase: 'finished', revision: 8 })];
    await table.refresh();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ problem: null, session: { pending: undefined } });
  });

  test('is sent once: a second tap meanwhile is ignored', async () => {
    const { table, sent } = await seatedTable();
    // Not awaited on purpose, so that the second tap falls while the first is still being sent.
    const first = table.act('trix-pass');
    expect(await table.act('trix-pass')).toBe(false);
    expect(await first).toBe(true);
    expect(sent(ACT)).toHaveLength(1);
  });

  // The binding starts first and ends last. If it wrote back the whole session it began with, the
  // pending move saved meanwhile would be lost; `bind` therefore hands `updateSeat` only the
  // fields it changes.
  test('and the binding of the seat to the account do not undo each other’s changes', async () => {
    const { table, service, kept } = await seatedTable({}, EMAIL);
    const claim = laterAnswer();
    service.answers[BIND] = claim.answer;
    delete service.answers[ACT];
    table.claimSeat();
    await table.act('trix-pass');
    claim.give([200, viewOf()]);
    await flushPromises();
    expect(kept()).toMatchObject({ accountBound: true, pending: { type: 'trix-pass' } });
  });
});

// The reason is `removed`, but the player had asked to leave, so the notice says `left` and the
// seat is forgotten just once.
test('a player whom the host removed while they were leaving has left the table', async () => {
  const { table, service, forgotten } = await seatedTable();
  service.answers[ACT] = refusal('unauthorized', { reason: 'removed' });
  await table.leave();
  expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  expect(forgotten).toEqual([CODE]);
});

test('a player who returns to the table while the seat is still being given up keeps the table on screen', async () => {
  const { table, storage } = await seatedTable({ initialCode: CODE });
  // Keeps the real `set`, bound to its storage, for the slow version that replaces it below.
  const write = storage.set.bind(storage);
  let goOn = () => {};
  // The function given to a promise runs at once, so `goOn` already releases the write by the time
  // it is called.
  const slow = new Promise<void>((resolve) => (goOn = resolve));
  storage.set = async (key, text) => {
    if (key.endsWith('.used')) await slow;
    return write(key, text);
  };
  // Stops halfway at the held write. `findSeat` then brings the table back, so when the write goes
  // on, `forget` has to notice that, answer false and leave the screen alone.
  const forgetting = table.forget();
  await flushPromises();
  await table.findSeat();
  expect(table.snapshot().room?.code).toBe(CODE);
  goOn();
  expect(await forgetting).toBe(false);
  expect(table.snapshot().room?.code).toBe(CODE);
});

// The answer to `close` is lost, but a read shows the phase `closed`, so the request has done its
// work. The pending entry is dropped, and the stored list of used tables marks this one `done`.
test('a host whose last request has closed the table is neither asked to send it again nor led back', async () => {
  const { table, service, storage, kept } = await seatedTable();
  delete service.answers[ACT];
  await table.act('close');
  expect(table.snapshot().session?.pending?.type).toBe('close');
  service.answers[READ] = [200, viewOf({ phase: 'closed', revision: 6 })];
  await table.refresh();
  await flushPromises();
  expect(table.snapshot()).toMatchObject({ room: { phase: 'closed' }, problem: null });
  expect(kept().pending).toBeUndefined();
  expect(JSON.parse(storage.entries.get('room.v2.used')!)).toMatchObject([{ done: true }]);
});
