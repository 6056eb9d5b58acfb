/*
 * Checks how earlier games decide which guests get the chairs at the host's next table. The tests
 * call `keptChairs` directly with hand-built tables that hold just the fields set here, and
 * compare the guest ids in order. As three chairs are free beside the host, the order of the
 * guests shows who was preferred.
 */
import type { StoredGuest } from '@/service/gatherings/guests';

import { keptChairs } from './kept-chairs';
import type { Table } from './table';

const guest = (id: string) =>
  ({ id, name: id, reply: id, avatarId: 1, account: null, status: 'coming' }) as StoredGuest & {
    reply: string;
  };

/** A finished game of Lina and these guests, as an older service stored it. */
function keptGame(begunAt: number, guests: readonly string[], changes: Partial<Table> = {}): Table {
  // One list of ids serves as players, keys and chairs, so a test can compare ids without a
  // lookup.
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
  const keptAfter = (...all: Table[]) =>
    keptChairs('trix', 'Lina', guests, { all, open: [], playing: new Set() }).map(
      ({ guestId }) => guestId,
    );

  // Both games count although Lina is marked absent in them, and the later one, begun at 2, wins.
  expect(keptAfter(keptGame(1, second), keptGame(2, first))).toEqual(first);
  expect(keptAfter(keptGame(1, second), keptGame(2, first, { leftEarly: ['Lina'] }))).toEqual(
    second,
  );
  // The others have played again since, at a newer service, which notes who played to the end.
  const { keys } = keptGame(3, first);
  // Lina's key alone lacks `lastPlayed`, so this game counts as one she did not finish.
  const since = keys.map((key) => (key.guest === 'Lina' ? key : { ...key, lastPlayed: 3 }));
  expect(keptAfter(keptGame(1, second), keptGame(3, first, { keys: since }))).toEqual(second);
  // A table whose game never began is passed over, even in favour of an older one.
  expect(keptAfter(keptGame(3, second, { begunAt: undefined }), keptGame(1, first))).toEqual(first);
});

test('a guest whom the host has declined at a running table has no chair there', () => {
  const guests = ['Omar', 'Salma', 'Karim', 'Nour'].map(guest);
  const [omar] = guests;
  const late = [{ player: omar, seat: 1, status: 'declined' }] as unknown as Table['late'];
  const { keys } = keptGame(1, ['Omar']);
  const running = keptGame(1, [], { keys, late });
  const next = { all: [running], open: [running], playing: new Set<string>() };
  const kept = keptChairs('trix', 'Lina', guests, next).map(({ guestId }) => guestId);
  // If Omar's old key still counted as a chair, he would come after the guests without one, and
  // Nour would get the third place.
  expect(kept).toEqual(['Omar', 'Salma', 'Karim']);
});
