/*
 * Checks what becomes of a seat when one account is used on two phones: which of them holds it,
 * and what the other still offers. Four of the tests begin with `moveSeat`, which leaves the seat
 * on the tablet and the old screen open on the phone; the last two set up their own table. Salma
 * acts through the requests of `seatAt`, while the account's phones go through `phoneAt` and are
 * judged by the snapshots of their screens. A snapshot may lag behind the service, so `waitUntil`
 * comes before reads that depend on a change.
 */
import { offersSeat } from '@/rooms/online-table/parts/table-state';
import { startService, waitUntil } from '@/service/test-service';

import { codeOf, phoneAt, waysOf } from './test-phone';
import { seatAt } from './test-table';

const EMAIL = 'lina@example.org';
const PASSWORD = 'tea at seven';

/** Lina has sat down at Salma's table with her phone, and taken the seat to her tablet. */
async function moveSeat() {
  const service = await startService();
  const [account, sameAccount] = [service.phone(), service.phone()];
  await account.signUp(EMAIL, PASSWORD);
  await sameAccount.login(EMAIL, PASSWORD);
  const phone = phoneAt(service, { account });
  const tablet = phoneAt(service, { account: sameAccount });

  const salma = seatAt(service, 'Salma');
  const { code } = await salma.open('xo');
  const left = await phone.open('xo', { initialCode: code, joinNow: true });
  // The seat has to be bound to the account first, because the account is all that the tablet is
  // given in common with the phone.
  await waitUntil(() => left.snapshot().session?.accountBound);
  const taken = await tablet.open('xo', { initialCode: code });
  expect(await taken.recover()).toBe(true);
  return { code, phone, tablet, salma, left, taken };
}

/**
 * Gathers what a screen offers: `form` and `back` come from `waysOf`, `seat` from `offersSeat`.
 * Without a problem `says` is undefined, which `toEqual` treats like a missing key, so an
 * expectation may leave it out.
 */
const offerOf = (table: Parameters<typeof waysOf>[0]) => {
  const state = table.snapshot();
  const { error } = state.problem ?? {};
  return { ...waysOf(table), seat: offersSeat(state), says: error && (error as Error).message };
};

test('a phone whose seat has moved can open another table, and take the seat back', async () => {
  const { code, phone, salma, left } = await moveSeat();
  await salma.act(code, 'start');
  const moved = { back: false, seat: true, says: 'seat_recovered' };
  // The lost code and the offer are awaited one after the other, since the first need not mean
  // that the second is there yet.
  await waitUntil(() => !codeOf(left));
  await waitUntil(() => offersSeat(left.snapshot()));
  expect(offerOf(left)).toEqual({ ...moved, form: false });
  await phone.home.refreshActiveTable();
  expect(phone.home.snapshot().tables).toMatchObject([{ seated: false }]);

  // Opened without a code, the screen has the form besides the offer, so the player is not tied to
  // the moved seat.
  const tile = await phone.open('xo');
  expect(offerOf(tile)).toEqual({ ...moved, form: true });
  expect(await tile.create()).toBe(true);
  const own = codeOf(tile);
  expect(codeOf(await phone.open('xo'))).toBe(own);

  const again = await phone.open('xo', { initialCode: code });
  expect(await again.recover()).toBe(true);
  // The phase shows that the seat is back in the game that Salma started, and not in a new lobby.
  expect([codeOf(again), again.snapshot().room?.phase]).toEqual([code, 'voting']);
});

test('a phone still offers to take a moved seat back after another game, and after a lost answer', async () => {
  const { code, phone, salma } = await moveSeat();
  await salma.act(code, 'start');
  await (await phone.open('ludo')).create();
  await phone.home.refreshActiveTable();
  const tile = await phone.open('xo');
  expect(offerOf(tile)).toMatchObject({ form: true, seat: true });

  // The screen is closed before an answer has come.
  void tile.recover();
  // Without this wait, the next screen could open before the recovery has left any trace in the
  // session, and the test would not cover a lost answer.
  await waitUntil(() => tile.snapshot().session?.recovery);
  const later = await phone.open('xo');
  expect(offerOf(later)).toMatchObject({ form: true, seat: true });
  expect(await later.recover()).toBe(true);
  expect(codeOf(later)).toBe(code);
});

test('once the game has ended on the tablet, the phone offers no seat and shows the end', async () => {
  const { code, phone, salma } = await moveSeat();
  await salma.act(code, 'start');
  // The offer must be there before the table closes, or its absence afterwards would prove
  // nothing.
  expect(offersSeat((await phone.open('xo')).snapshot())).toBe(true);
  await salma.act(code, 'close');
  expect(offerOf(await phone.open('xo'))).toEqual({ form: true, back: false, seat: false });
  const end = await phone.open('xo', { initialCode: code });
  expect(end.snapshot().room?.phase).toBe('closed');
});

// The phone learns of the loss in two ways: by asking for the seat itself, or by being hidden and
// shown again.
test.each(['at once', 'after a look at another app'])(
  'a seat that was given up on the tablet cannot be taken back on the phone: %s',
  async (when) => {
    const { code, phone, taken } = await moveSeat();
    const page = await phone.open('xo', { initialCode: code });
    expect(offersSeat(page.snapshot())).toBe(true);
    expect(await taken.leave()).toBe(true);
    if (when === 'at once') expect(await page.recover()).toBe(false);
    else [false, true].forEach((visible) => page.setVisible(visible));
    // Both conditions are needed: `says` is read from the problem, and the offer only counts once
    // the seat's status is known.
    await waitUntil(() => page.snapshot().problem && page.snapshot().seatStatus === 'known');
    const { form, seat, says } = offerOf(page);
    expect([form, seat, says]).toEqual([true, false, 'unauthorized']);
    expect(page.snapshot().problem?.error).toMatchObject({ reason: 'left' });
    // Giving up the seat does not bar the player from the table: nobody has started the game here,
    // so joining anew works.
    expect(await page.join()).toBe(true);
  },
);

test('the tablet continues a game against the computer that was moved to it', async () => {
  const service = await startService();
  const [account, sameAccount] = [service.phone(), service.phone()];
  await account.signUp(EMAIL, PASSWORD);
  await sameAccount.login(EMAIL, PASSWORD);
  const left = await phoneAt(service, { account }).open('trix', { solo: true });
  const code = codeOf(left);
  await waitUntil(() => left.snapshot().session?.accountBound);
  const tablet = phoneAt(service, { account: sameAccount });
  expect(await (await tablet.open('trix', { initialCode: code })).recover()).toBe(true);
  // No code is given here, so the tablet has to find the moved game by itself instead of beginning
  // a second one.
  expect(codeOf(await tablet.open('trix', { solo: true }))).toBe(code);
});

test('after a new seat was refused, the seat from before the sign-in is still offered', async () => {
  const service = await startService();
  const account = service.phone();
  const phone = phoneAt(service, { account });
  const salma = seatAt(service, 'Salma');
  const { code } = await salma.open('xo');
  const guest = await phone.open('xo', { initialCode: code, joinNow: true });
  await waitUntil(() => codeOf(guest));
  // The game has to be running before the guest tries to join again, so that the new seat is
  // refused.
  await salma.act(code, 'start');
  await account.signUp(EMAIL, PASSWORD);
  await waitUntil(() => guest.snapshot().legacySeat);
  guest.declineLegacy();
  expect(await guest.join()).toBe(false);

  // The refused attempt must not have replaced the old seat: `back` is still true even on a screen
  // that was opened without the code.
  expect(waysOf(await phone.open('xo'))).toEqual({ form: true, back: true });
  const table = await phone.open('xo', { initialCode: code });
  expect(offersSeat(table.snapshot())).toBe(true);
  expect(await table.claimLegacy()).toBe(true);
  expect(codeOf(table)).toBe(code);
});
