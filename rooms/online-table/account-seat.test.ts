/*
 * Checks how a table finds, offers, takes over and binds the seat of an account. Each test sets
 * the answers of a test service by request, lets the table act, and then looks at the snapshot, at
 * what was sent and at what the phone has stored. Deleting an answer leaves that request without
 * one. The answers have to be set before the call that meets them, which is why they change in the
 * middle of a test.
 */
import { flushPromises } from '@/account/test-service';
import { playerId } from '@/contracts/table/test-views';
import { CODE, roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import { canReturn, offersSeat } from './parts/table-state';
import {
  ACT,
  BIND,
  EMAIL,
  LOOK_UP,
  problemOf,
  READ,
  refusal,
  seatedTable,
  testTable,
  viewOf,
} from './test-table';

describe('the seat of the account', () => {
  const seat = { playerId: playerId(0), name: 'Salma', avatarId: 1 };

  // The first `recover` gets no answer, but the seat is already stored with its `recovery`,
  // because `takeOver` hands the service call a callback that saves it. A second attempt can then
  // repeat the same request.
  test('is taken over with a secret that was saved before it was sent', async () => {
    const { table, service, sent, kept } = testTable({ initialCode: CODE }, EMAIL);
    service.answers[LOOK_UP] = [200, { seat }];
    delete service.answers[BIND];
    await table.findSeat();
    expect(table.snapshot().accountSeat).toEqual(seat);
    await table.recover();
    expect(kept()).toMatchObject({ recovery: {}, identity: seat });

    service.answers[BIND] = [200, viewOf()];
    await table.findSeat();
    await table.recover();
    // Equal requests show that the secret was made once and reused. The token that the phone keeps
    // must be the one it sent, or it could not prove its seat later.
    const [first, second] = sent(BIND);
    expect(second).toEqual(first);
    expect(kept()).toMatchObject({ identity: { token: first.token }, accountBound: true });
    // `toMatchObject` ignores extra fields, so a `recovery` left behind would pass the check
    // above.
    expect(kept().recovery).toBeUndefined();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  // A failed read says nothing about who holds the seat, so the phone must go on trusting its own.
  // Only the refusal `seat_recovered` shows that another device has it.
  test('is not offered to the phone that has it, if only the table cannot be read', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE }, EMAIL);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    delete service.answers[READ];
    await table.findSeat();
    expect(offersSeat(table.snapshot())).toBe(false);
    service.answers[READ] = refusal('seat_recovered');
    await table.restore();
    expect(offersSeat(table.snapshot())).toBe(true);
  });

  test('that was given up on another device is no longer offered', async () => {
    const { table, service } = testTable({ initialCode: CODE }, EMAIL);
    service.answers[LOOK_UP] = [200, { seat }];
    await table.findSeat();
    service.answers[BIND] = refusal('unauthorized');
    await table.recover();
    expect(offersSeat(table.snapshot())).toBe(false);
    expect(table.snapshot()).toMatchObject({ session: null, accountSeat: null });
    // With no seat found for the account, `join` can seat the player as a newcomer.
    service.answers[LOOK_UP] = [200, { seat: null }];
    await table.join();
    expect(table.snapshot()).toMatchObject({ problem: null, room: { code: CODE } });
  });

  // The move belonged to a seat that this phone no longer holds, so it must not stay saved to be
  // sent again.
  test('that another device has taken over is offered back, and the unanswered move is dropped', async () => {
    const { table, service, kept } = await seatedTable({}, EMAIL);
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[ACT] = refusal('seat_recovered');
    await table.act('trix-pass');
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: seat });
    expect(kept().pending).toBeUndefined();
  });

  test('that another device took over while this one was offline is not shown as an offline table', async () => {
    const { table, service } = await seatedTable({}, EMAIL);
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[READ] = refusal('seat_recovered');
    table.onLiveStatus('offline');
    // The test itself passes the failed read on as a `terminal` status. `onLiveStatus` is not
    // awaited, so `flushPromises` lets the work it starts come to an end.
    await table.refresh().catch((error) => table.onLiveStatus('terminal', error));
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: seat, notice: null });
  });

  // Here the sign-in has ended, not just the hold on the seat. The lookup would still answer with
  // a seat, yet none may be offered.
  test('is no longer offered once the session of that account is over', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE }, EMAIL);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    await table.findSeat();
    service.answers[READ] = refusal('unauthenticated');
    await table.refresh().catch((error) => table.onLiveStatus('terminal', error));
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: null });
  });

  test('stays when the player types the code of another table, which has expired', async () => {
    const { table, opening, ports, service, keep, forgotten } = testTable({}, EMAIL);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[READ] = refusal('seat_recovered');
    await table.findSeat();
    const other = 'F0F0F0F0F0F0';
    // Both the lookup of the account's seat and the joining are refused for the other code, while
    // the answers for `CODE` stay as they were.
    service.answers[`GET /api/play/rooms/${other}/account`] = refusal('expired');
    service.answers[`POST /api/play/rooms/${other}`] = refusal('expired');
    table.editForm({ code: other });
    await table.join();
    expect([problemOf(table), forgotten.includes(CODE)]).toEqual(['expired', false]);

    // A new table on the same ports shares only what was stored, so finding the seat again proves
    // that the failed visit did not erase it.
    const later = new OnlineTable(opening, ports);
    await later.findSeat();
    expect(later.snapshot().accountSeat).toEqual(seat);
  });

  // On `recovery_limit`, `takeOver` saves `recovery.previous` instead of the new seat, so the
  // stored session must equal the earlier one in full.
  test('stays as it was on this phone if it has moved to other phones too often', async () => {
    const { table, service, keep, kept } = testTable({ initialCode: CODE }, EMAIL);
    const before = keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[BIND] = refusal('recovery_limit');
    delete service.answers[READ];
    await table.findSeat();
    await table.recover();
    expect(kept()).toEqual(before);
    expect(problemOf(table)).toBe('recovery_limit');
    expect(canReturn(table.snapshot())).toBe(false);
  });

  test('may be one that was taken before the sign-in', async () => {
    const { table, storage, kept } = testTable({ initialCode: CODE }, EMAIL);
    const { identity } = roomSession();
    // A token of its own lets the last check tell that binding kept this seat's secret.
    const legacy = roomSession({ identity: { ...identity, token: uuidOf(8) + uuidOf(9) } });
    storage.entries.set(`room.v2.room.${CODE}`, JSON.stringify(legacy));
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ legacySeat: legacy, session: null });
    await table.claimLegacy();
    expect(kept()).toEqual({ ...legacy, accountBound: true });
    expect(table.snapshot()).toMatchObject({ legacySeat: null, room: { code: CODE } });
  });

  // Each row gives a refusal and whether the seat is still offered after it: `unavailable` may
  // pass, so the player can try again, while `seat_claimed` settles the matter.
  test.each([
    ['unavailable', true],
    ['seat_claimed', false],
  ] as const)(
    'from before the sign-in is still offered after a failed claim (%s): %s',
    async (error, isOffered) => {
      const { table, service, storage } = testTable({ initialCode: CODE }, EMAIL);
      storage.entries.set(`room.v2.room.${CODE}`, JSON.stringify(roomSession()));
      delete service.answers[READ];
      await table.findSeat();
      service.answers[BIND] = refusal(error);
      await table.claimLegacy();
      expect([problemOf(table), offersSeat(table.snapshot())]).toEqual([error, isOffered]);
    },
  );
});
