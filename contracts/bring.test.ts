/*
 * Checks which requests and answers the schemas for shared things and game tables accept. Each
 * table row changes one valid object by spreading over it, so a rejected row differs from an
 * accepted one only in the field it names.
 */
import { bringList, createBringInput } from './bring';
import { nuvraGames } from './gathering-tables';

const id = '5f3c1e0a-0000-4000-8000-00000000000a';
/**
 * The prefix counts towards the length, so photo(120_000) is exactly as long as the limit allows.
 */
const photo = (length: number) => 'data:image/png;base64,'.padEnd(length, 'A');

// "pizza" is an appearance but not an icon. An undefined mode overwrites the valid one in the
// spread, which makes a required field missing.
test.each([
  [{}, true],
  [{ appearance: 'pizza', photoData: null }, true],
  [{ icon: 'pizza' }, false],
  [{ label: '  ' }, false],
  [{ mode: undefined }, false],
  [{ photoData: `${photo(40)}==` }, true],
  [{ photoData: 'data:image/gif;base64,AAAA' }, false],
  [{ photoData: `${photo(40)} A` }, false],
])('a request to bring a thing with %j is valid: %s', (change, valid) => {
  const item = { label: 'Knafeh', mode: 'single', icon: 'cake', ...change };
  expect(createBringInput.safeParse(item).success).toBe(valid);
});

test('a photo can have at most 120,000 characters', () => {
  const item = { label: 'Knafeh', mode: 'open', icon: 'cake' };
  const sizes = [120_000, 120_001].map(
    (length) => createBringInput.safeParse({ ...item, photoData: photo(length) }).success,
  );
  expect(sizes).toEqual([true, false]);
});

const path = `/api/nuvra/ABCD2345/bring/${id}/photo`;
const claimant = { id, name: 'Omar', avatarId: 42, color: 'blue' };
// The path must be relative, with a lower-case id and a code without the digits 0 and 1. The photo
// may be null but not left out, and a claimant needs no status.
test.each([
  [{ photoUrl: path }, true],
  [{ photoUrl: path.replace(id, id.toUpperCase()) }, false],
  [{ photoUrl: path.replace('2345', '2341') }, false],
  [{ photoUrl: `https://elsewhere.test${path}` }, false],
  [{ photoUrl: undefined }, false],
  [{ claimants: [{ ...claimant, avatarId: 43 }] }, false],
])('a list of things to bring, one with %j, is valid: %s', (change, valid) => {
  const item = {
    id,
    photoUrl: null,
    label: 'Knafeh',
    mode: 'single',
    icon: 'cake',
    addedByGuestId: null,
    mine: false,
    claimants: [claimant],
  };
  const list = { canAdd: true, canClaim: true, isHost: false, closed: false };
  expect(bringList.safeParse({ ...list, items: [{ ...item, ...change }] }).success).toBe(valid);
});

// The time must be given in UTC with a "Z"; an offset such as +02:00 is rejected.
test.each([
  [{}, true],
  [{ held: 3, mine: true }, true],
  [{ held: 4 }, false],
  [{ playerCount: 9 }, false],
  [{ expiresAt: '2026-05-02T02:00:00+02:00' }, false],
  [{ code: '0a1b2c3d4e5f' }, false],
  [{ game: 'chess' }, false],
])('a list of tables, one with %j, is valid: %s', (change, valid) => {
  const table = {
    code: '0A1B2C3D4E5F',
    game: 'trix',
    phase: 'lobby',
    playerCount: 2,
    expiresAt: '2026-05-02T02:00:00.000Z',
  };
  const games = [{ ...table, ...change }];
  expect(nuvraGames.safeParse({ games, ended: false }).success).toBe(valid);
});
