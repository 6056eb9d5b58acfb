/*
 * Tests how a player gets back to a seat, or learns that it is gone, by scripting the service's
 * answers and reading the table's snapshot. Most tests save a seat with keep or join, change an
 * entry in service.answers and then search again. Deleting the READ entry stands for a lost
 * answer, which leaves a saved seat 'away' rather than gone. An entry must be changed before the
 * call that is meant to get it.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';
import { CODE, roomSession } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import { canReturn, offersSeat } from './parts/table-state';
import {
  EMAIL,
  JOIN,
  LOOK_UP,
  problemOf,
  READ,
  refusal,
  seatedTable,
  testTable,
  viewOf,
} from './test-table';

describe('the way back', () => {
  test('is not offered to a player who never had a seat at the table', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep();
    delete service.answers[READ];
    await table.findSeat();
    // The first search leaves the matter open. The retry learns that the saved seat is not
    // accepted, and the player sees no error about it.
    service.answers[READ] = refusal('unauthorized');
    table.retrySearch();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', session: null, problem: null });
  });

  test.each([
    ['expired', false],
    ['not_found', false],
    ['seat_taken', false],
    ['name_taken', false],
    ['unavailable', true],
  ] as const)(
    'is offered after a failed request to join only if the player may have got the seat (%s)',
    async (error, isOffered) => {
      const { table, opening, ports, service } = testTable({ initialCode: CODE });
      await table.findSeat();
      service.answers[JOIN] = refusal(error);
      await table.join();
      // Only 'unavailable' leaves open whether the request got the seat; the other four are clear
      // refusals.
      expect([problemOf(table), canReturn(table.snapshot())]).toEqual([error, isOffered]);

      service.answers[READ] = refusal('expired');
      // A second table on the same ports knows only what the first one left behind there. Even
      // after 'unavailable', an expired table then offers no way back.
      const later = new OnlineTable(opening, ports);
      await later.findSeat();
      expect([problemOf(later), canReturn(later.snapshot())]).toEqual(['expired', false]);
    },
  );

  test('stays on the page of a table that has expired for a player who sat there', async () => {
    const { table, service } = testTable({ initialCode: CODE });
    await table.findSeat();
    await table.join();
    // The join above went through, which is what makes canReturn true here; a failed join followed
    // by the same refusal gives false.
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([problemOf(table), canReturn(table.snapshot())]).toEqual(['expired', true]);
  });

  test('to a table that has expired brings its error only once', async () => {
    const { table, service, forgotten } = await seatedTable();
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([problemOf(table), table.snapshot().session]).toEqual(['expired', null]);
    expect(forgotten).toContain(CODE);
    // The search before this has already dropped the session and forgotten the code, so there is
    // nothing left to report.
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', problem: null });
  });

  test('to a table that has expired is forgotten, even if the player was there long ago', async () => {
    const { table, ports, service, storage, keep, forgotten } = testTable();
    keep();
    storage.entries.delete('room.v2.used');
    const remembered = { code: CODE, game: 'trix', phase: 'voting', myTurn: false, seated: true };
    ports.tables = () => [{ ...remembered, game: 'trix', at: 0, scope: null }];
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    // Comparing the whole list also proves that the code is forgotten exactly once.
    expect([table.snapshot().seatStatus, forgotten]).toEqual(['known', [CODE]]);
  });

  test('after a lost answer does not lead to a game that is over by then', async () => {
    const { table, service, keep } = testTable({ solo: true });
    keep({ solo: true });
    delete service.answers[READ];
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'away', session: { code: CODE } });
    service.answers[READ] = [200, viewOf({ phase: 'finished' })];
    table.retrySearch();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', session: null, wayBack: null });
  });

  test('after a lost answer does not offer the seat of a game that is over by then', async () => {
    const { table, service, keep } = testTable({}, EMAIL);
    keep({ accountBound: true });
    const { playerId: id, name, avatarId } = roomSession().identity;
    // The lookup goes on naming this player's seat, so the finished view has to outweigh it.
    service.answers[LOOK_UP] = [200, { seat: { playerId: id, name, avatarId } }];
    delete service.answers[READ];
    await table.findSeat();
    service.answers[READ] = [200, viewOf({ phase: 'finished' })];
    table.retrySearch();
    await flushPromises();
    expect(offersSeat(table.snapshot())).toBe(false);
    expect(canReturn(table.snapshot())).toBe(false);
  });

  test('works on a slow connection, however often it is tapped', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep();
    delete service.answers[READ];
    await table.findSeat();
    const slow = laterAnswer();
    service.answers[READ] = slow.answer;
    // Not awaited, because the answer is held back until slow.give.
    void table.restore();
    await flushPromises();
    void table.restore();
    await flushPromises();
    delete service.answers[READ];
    // With the entry gone, a request sent by this third tap would get no answer. The room can
    // therefore only come from the slow answer, which the later taps must not discard.
    void table.restore();
    slow.give([200, viewOf()]);
    await flushPromises();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  test('leads a host to a table that could not be read at first', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep({ kind: 'create' });
    delete service.answers[READ];
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'away', room: null });
    service.answers[READ] = [200, viewOf()];
    await table.restore();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  test.each([
    ['keeps the seat that the service may still know', 'unavailable', true],
    ['takes a new seat if the old one is gone', 'unauthorized', false],
  ] as const)('joining by code %s', async (_name, error, same) => {
    const { table, service, keep, sent } = testTable({ initialCode: CODE });
    const { identity } = keep();
    service.answers[READ] = refusal(error);
    await table.findSeat();
    await table.join();
    // After 'unavailable' the saved seat is in doubt, so its token is sent again; 'unauthorized'
    // settles that it is gone, so the token is a new one.
    expect(sent(JOIN)[0].token === identity.token).toBe(same);
    // The form suggests the name of the saved seat or, once that is gone, the profile's.
    expect(sent(JOIN)[0].name).toBe(same ? identity.name : 'Salma');
  });
});
