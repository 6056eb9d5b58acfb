/*
 * Checks which seat a shared phone offers, depending on who is signed in. The tests open the table
 * again and again on the same phone, because what it remembers from earlier visits decides the
 * outcome. Signing in or out goes through the account client that the phone was given, so a table
 * that is already open has to follow the change, and the tests wait for that.
 */
import type { WebAccountClient } from '@/account/web-account/client';
import type { OnlineTable } from '@/rooms/online-table/online-table';
import { offersSeat } from '@/rooms/online-table/parts/table-state';
import { startService, waitUntil } from '@/service/test-service';

import { codeOf, phoneAt, waysOf } from './test-phone';
import { seatAt } from './test-table';

const PASSWORD = 'tea at seven';
const signUp = (account: WebAccountClient, name: string) =>
  account.signUp(`${name}@example.org`, PASSWORD);

/** Lina's phone, on which others of her family sign in as well, and a table that Salma hosts. */
async function startFamily() {
  const service = await startService();
  const account = service.phone();
  const salma = seatAt(service, 'Salma');
  const { code } = await salma.open('tarneeb');
  const link = { initialCode: code };
  return { service, account, salma, code, link, phone: phoneAt(service, { account }) };
}

type Family = Awaited<ReturnType<typeof startFamily>>;

/**
 * Lina sits down as a guest, links the seat to her new account, and logs out. Returns her id at the
 * table.
 */
async function linkSeat({ account, phone, link }: Family) {
  const guest = await phone.open('tarneeb', { ...link, joinNow: true });
  // She must be seated before she signs up, or the seat would not be one that she took as a guest.
  await waitUntil(() => codeOf(guest));
  await signUp(account, 'lina');
  // Signing up does not link the seat by itself. The table first offers it as a seat from before
  // the account, and only then can it be claimed.
  await waitUntil(() => guest.snapshot().legacySeat);
  expect(await guest.claimLegacy()).toBe(true);
  const { selfId } = guest.snapshot().room!;
  await account.signOut();
  return selfId;
}

test.each<[string, (family: Family) => Promise<unknown>]>([
  [
    'the table had refused',
    async ({ phone, salma, code, link }) => {
      // This leaves no room for Lina, so her phone has tried to join but never got a seat.
      await salma.act(code, 'bot-fill');
      expect(await (await phone.open('tarneeb', link)).join()).toBe(false);
    },
  ],
  ['another account of the family has', linkSeat],
  [
    'has moved to another phone',
    async (family) => {
      await linkSeat(family);
      const { service, link } = family;
      const account = service.phone();
      await account.login('lina@example.org', PASSWORD);
      const tablet = await phoneAt(service, { account }).open('tarneeb', link);
      // Recovering gives the seat a new secret, so the one that the family's phone used is out of
      // date.
      expect(await tablet.recover()).toBe(true);
    },
  ],
  [
    'the host has declined',
    async ({ phone, salma, code, link }) => {
      await salma.act(code, 'bot-fill');
      const late = await phone.open('tarneeb', link);
      await late.join();
      expect(await late.askForChair(1)).toBe(true);
      // Whoever asks for a chair is not among the players yet, so the id comes from the phone's
      // own session.
      const { playerId } = late.snapshot().session!.identity;
      await salma.act(code, 'seat-decline', { playerId });
    },
  ],
])('a seat that %s is not offered to who signs in', async (_seat, use) => {
  const family = await startFamily();
  const { account, phone, link } = family;
  await use(family);
  // This account has never sat at the table, so nothing that the phone did before may be offered
  // to it.
  await signUp(account, 'omar');
  const table = await phone.open('tarneeb', link);
  expect(offersSeat(table.snapshot())).toBe(false);
  expect(waysOf(table)).toEqual({ form: true, back: false });
  // Omar has done nothing wrong yet, so he must not read about the trouble with the earlier seat
  // either.
  expect(table.snapshot().problem).toBeNull();
});

const selfAt = (table: OnlineTable) => {
  const { selfId, players = [] } = table.snapshot().room ?? {};
  return players.find(({ id }) => id === selfId);
};

test.each(['the link', 'the code'])(
  'a guest gets a new seat by %s of a table where an account has the old one, and both keep theirs',
  async (way) => {
    const family = await startFamily();
    const { account, phone, code, link } = family;
    const id = await linkSeat(family);
    const profile = { name: 'Omar', avatar: 0, ring: '#3DE0B0' };
    // For 'the code' the condition is false and spreading it adds nothing, so the phone learns of
    // the table only from the form below.
    const table = await phone.open('tarneeb', { profile, ...(way === 'the link' && link) });
    table.editForm({ code });
    expect(await table.join()).toBe(true);
    expect(selfAt(table)).toMatchObject({ name: 'Omar' });

    await account.login('lina@example.org', PASSWORD);
    // The table that is already open moves to the account's seat without being opened again.
    await waitUntil(() => selfAt(table)?.id === id);
    expect(selfAt(await phone.open('tarneeb', link))).toMatchObject({ id });
    await account.signOut();
    // The guest's seat was not replaced by the login. The phone returns to it as soon as no
    // account is signed in.
    expect(selfAt(await phone.open('tarneeb', link))).toMatchObject({ name: 'Omar' });
  },
);
