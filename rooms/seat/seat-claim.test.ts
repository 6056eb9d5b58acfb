/*
 * Checks when a seat saved on the device may be bound to an account without asking the player. The
 * base `facts` allow a claim, and each refusal case changes a single one of them, so a null result
 * can only come from that change.
 */
import { autoClaimSeat, seatAtTable, type SeatClaimFacts, seatClaimPending } from './seat-claim';
import { CODE, roomSession, uuidOf } from './test-sessions';

const saved = roomSession();
const { playerId, name, avatarId } = saved.identity;
const own = { playerId, name, avatarId };
/**
 * Differs from `own` in the player id alone, which is all that `claimKey` compares.
 */
const other = { ...own, playerId: uuidOf(9) };
/**
 * Has the form that `claimKey` builds, so passing it as the second argument stands for an earlier
 * attempt on this very seat.
 */
const key = `${CODE}:${playerId}`;

const facts: SeatClaimFacts = {
  scope: 'rima@x.org',
  grants: true,
  roomCode: CODE,
  saved,
  legacy: false,
  accountSeat: null,
};

test('a seat is claimed only once, and no longer waited for if that has failed', () => {
  for (const accountSeat of [null, own]) {
    expect(autoClaimSeat({ ...facts, accountSeat }, null)).toBe(key);
  }
  expect(autoClaimSeat(facts, key)).toBeNull();
  expect(seatClaimPending(facts, null)).toBe(true);
  expect(seatClaimPending(facts, key)).toBe(false);
});

test.each<[string, Partial<SeatClaimFacts>]>([
  ['nobody is signed in', { scope: null }],
  ['it is not known yet who is signed in', { scope: undefined }],
  ['accounts can’t hold seats at this table', { grants: false }],
  ['no table is open', { roomCode: undefined }],
  ['there is no seat', { saved: null }],
  ['the seat is at another table', { roomCode: 'F'.repeat(12) }],
  ['the seat already has its account', { saved: { ...saved, accountBound: true } }],
  ['the seat is being taken over', { saved: { ...saved, recovery: { requestId: '', token: '' } } }],
  ['a seat from before the sign-in waits for the player to claim it', { legacy: true }],
  ['the account has another seat at the table', { accountSeat: other }],
])('nothing is claimed when %s', (_case, changes) => {
  expect(autoClaimSeat({ ...facts, ...changes }, null)).toBeNull();
  expect(seatClaimPending({ ...facts, ...changes }, null)).toBe(false);
});

test('a seat counts only at the table that it was looked up for', () => {
  expect(seatAtTable(own, CODE, CODE)).toBe(own);
  expect(seatAtTable(own, CODE, 'F'.repeat(12))).toBeNull();
  // The two codes are equal here, but with no table open the seat must not count.
  expect(seatAtTable(own, undefined, undefined)).toBeNull();
  expect(seatAtTable(null, CODE, CODE)).toBeNull();
});
