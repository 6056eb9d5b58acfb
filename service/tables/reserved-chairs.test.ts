/*
 * Checks which guests get the chairs of a new game when earlier tables of the same evening are
 * known. `storedGame` builds just the table fields that matter here, and `reserveChairs` gets
 * these tables together with the guests in order of their replies.
 */
import type { StoredGuest } from '@/service/gatherings/guests';

import { reserveChairs } from './reserved-chairs';
import type { Table } from './table';

const guest = (id: string) =>
  ({ id, name: id, reply: id, avatarId: 1, account: null, status: 'coming' }) as StoredGuest & {
    reply: string;
  };

/** A finished game of Lina and these guests, as an older service stored it. */
function storedGame(
  begunAt: number,
  guests: readonly string[],
  changes: Partial<Table> = {},
): Table {
  // Lina comes first, and each id serves as player, guest and chair alike. She is marked as absent
  // in every game, which alone does not count as leaving early.
  const ids = ['Lina', ...guests];
  const keys = ids.map((id) => ({ playerId: id, guest: id, hash: id, account: null }));
  const players = ids.map((id) => ({ id, name: id, avatarId: 1 }));
  const empty = {
    standIns: [],
    leftEarly: [],
    absent: ['Lina'],
    bots: [],
    reserved: [],
    late: [],
  };
  return { ...empty, begunAt, players, keys, chairs: ids, ...changes } as unknown as Table;
}

test('among games stored by older services, the last one that the host did not leave decides who gets the chairs', () => {
  const [first, second] = [
    ['Omar', 'Salma', 'Karim'],
    ['Nour', 'Rami', 'Tarek'],
  ] as const;
  const guests = [...first, ...second].map(guest);
  // With no open table and nobody playing, the stored games alone decide.
  const reservedAfter = (...all: Table[]) =>
    reserveChairs('trix', 'Lina', guests, { all, open: [], playing: new Set() }).map(
      ({ guestId }) => guestId,
    );

  expect(reservedAfter(storedGame(1, second), storedGame(2, first))).toEqual(first);
  // Lina left the newer game early, so the one before it counts.
  expect(
    reservedAfter(storedGame(1, second), storedGame(2, first, { leftEarly: ['Lina'] })),
  ).toEqual(second);
  // The others have played again since, at a newer service, which notes who played to the end.
  const { keys } = storedGame(3, first);
  // Everyone but Lina has a newer note of having played, so game 3 no longer speaks for them and
  // game 1 decides.
  const since = keys.map((key) => (key.guest === 'Lina' ? key : { ...key, lastPlayed: 3 }));
  expect(reservedAfter(storedGame(1, second), storedGame(3, first, { keys: since }))).toEqual(
    second,
  );
  // A game without a starting time ranks as the oldest, behind the one that began at 1.
  expect(
    reservedAfter(storedGame(3, second, { begunAt: undefined }), storedGame(1, first)),
  ).toEqual(first);
});

test('a guest whom the host has declined at a running table has no chair there', () => {
  const guests = ['Omar', 'Salma', 'Karim', 'Nour'].map(guest);
  const [omar] = guests;
  const late = [{ player: omar, seat: 1, status: 'declined' }] as unknown as Table['late'];
  const { keys } = storedGame(1, ['Omar']);
  // Omar's key is still at the table, but he is not among its players and his request for seat 1
  // was declined.
  const running = storedGame(1, [], { keys, late });
  const next = { all: [running], open: [running], playing: new Set<string>() };
  const reserved = reserveChairs('trix', 'Lina', guests, next).map(({ guestId }) => guestId);
  // Omar does not count as seated at the running table, so he gets a chair here. Three chairs are
  // left beside Lina's, and Nour, the fourth guest, goes without.
  expect(reserved).toEqual(['Omar', 'Salma', 'Karim']);
});
