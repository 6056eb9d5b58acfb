import { autoClaimSeat, seatAtTable, type SeatClaimFacts, seatClaimPending } from './seat-claim';
import { CODE, roomSession, uuidOf } from './test-sessions';

const saved = roomSession();
const { playerId, name, avatarId } = saved.identity;
const own = { playerId, name, avatarId };
const other = { ...own, playerId: uuidOf(9) };
const key = `${CODE}:${playerId}`;

const facts: SeatClaimFacts = {
  scope: 'rima@x.org',
  grants: true,
  roomCode: CODE,
  saved,
  legacy: false,
  accountSeat: null,
};

test('a seat is claimed once, and no longer awaited once that has failed', () => {
  for (const accountSeat of [null, own]) {
    expect(autoClaimSeat({ ...facts, accountSeat }, null)).toBe(key);
  }
  expect(autoClaimSeat(facts, key)).toBeNull();
  expect(seatClaimPending(facts, null)).toBe(true);
  expect(seatClaimPending(facts, key)).toBe(false);
});

test.each<[string, Partial<SeatClaimFacts>]>([
  ['nobody is signed in', { scope: null }],
  ['nobody knows who is signed in', { scope: undefined }],
  ['accounts hold no seats here', { grants: false }],
  ['no table is open', { roomCode: undefined }],
  ['there is no seat', { saved: null }],
  ['the seat is at another table', { roomCode: 'F'.repeat(12) }],
  ['the seat has its account', { saved: { ...saved, accountBound: true } }],
  ['it is being taken over', { saved: { ...saved, recovery: { requestId: '', token: '' } } }],
  ['an older seat is offered', { legacy: true }],
  ['the account sits on another chair', { accountSeat: other }],
])('nothing is claimed when %s', (_case, changes) => {
  expect(autoClaimSeat({ ...facts, ...changes }, null)).toBeNull();
  expect(seatClaimPending({ ...facts, ...changes }, null)).toBe(false);
});

test('a seat counts only at the table that it was looked up for', () => {
  expect(seatAtTable(own, CODE, CODE)).toBe(own);
  expect(seatAtTable(own, CODE, 'F'.repeat(12))).toBeNull();
  expect(seatAtTable(own, undefined, undefined)).toBeNull();
  expect(seatAtTable(null, CODE, CODE)).toBeNull();
});
