/*
 * Tests what clients may send to a table: identities, table codes, new tables, actions and the
 * capability header. Most cases start from a valid record and pass `expectRefusals` pairs of a
 * field and a bad value, so the baseline has to stay valid for a refusal to prove anything about
 * that field. Limits are tested with values on either side of them, such as chair 3, which passes,
 * and chair 4, which does not.
 */
import { expectRefusals } from '@/contracts/test-records';

import { roomAction } from './action';
import { roomClientGames, roomGameAdmitted } from './capabilities';
import { createRoomInput, pickOptions, roomSeatRequest } from './create';
import { roomPlayerLimits } from './games';
import { roomCode, roomIdentity } from './identity';
import { playerId } from './test-views';
import { isTableThemeId } from './themes';

/**
 * The token joins two ids of 36 characters into 72, within the allowed 64 to 100. The spaces
 * around the name are deliberate: the first test expects them to be trimmed.
 */
const identity = {
  playerId: playerId(1),
  token: `${playerId(2)}${playerId(3)}`,
  name: '  سلمى  ',
  avatarId: 42,
};

test('a player who sits down needs a valid token, name, face and chair', () => {
  expect(roomIdentity.parse(identity).name).toBe('سلمى');
  // Lengths 63 and 101 lie just outside the token's range. The token with an underscore has 73
  // characters, so its length is fine and only the character can cause the refusal.
  expectRefusals(roomIdentity, identity, [
    ['token', 'a'.repeat(63)],
    ['token', 'a'.repeat(101)],
    ['token', `${identity.token}_`],
    ['name', '   '],
    ['name', 'س'.repeat(25)],
    ['avatarId', 43],
  ]);
  // `roomIdentity` is a strict object, so even a valid chair is an unknown key here.
  // `roomSeatRequest` adds that key and makes it required.
  expect(roomIdentity.safeParse({ ...identity, seat: 1 }).success).toBe(false);
  expectRefusals(roomSeatRequest, { ...identity, seat: 3 }, [
    ['seat', 4],
    ['seat', undefined],
  ]);
});

test('a table code is twelve upper-case hexadecimal digits', () => {
  // The last code ends in a line break. It is refused because `$` without the `m` flag matches
  // only at the very end of the text.
  const codes = ['0A1B2C3D4E5F', '0a1b2c3d4e5f', '0A1B2C3D4E5', '0A1B2C3D4E5F6', '0A1B2C3D4E5F\n'];
  expect(codes.filter((code) => roomCode.safeParse(code).success)).toEqual(['0A1B2C3D4E5F']);
});

test('a new table with an unknown game or option is refused', () => {
  const table = { ...identity, requestId: playerId(9), game: 'domino', locale: 'ar' };
  // `dominoMatch` accepts `true` or nothing, so `false` is refused below, whereas `partners` takes
  // `false` and turns it into `undefined`.
  const domino = { ...table, dominoRules: 'levantine', dominoMatch: true };
  expectRefusals(createRoomInput, domino, [
    ['dominoMatch', false],
    ['dominoRules', 'classic'],
    ['level', 4],
    ['game', 'chess'],
    ['locale', 'AR'],
  ]);
  // Extending the strict identity keeps it strict, so an option that the schema does not list is
  // refused instead of being dropped.
  expect(createRoomInput.safeParse({ ...table, theme: 'roof' }).success).toBe(false);
});

test('a request that says "not in pairs" opens the same table as one that says nothing', () => {
  const table = { ...identity, requestId: playerId(9), game: 'trix', locale: 'ar' };
  const request = createRoomInput.parse({ ...table, partners: false });
  // The schema turns `false` into `undefined`, and `pickOptions` leaves out undefined options.
  // Comparing the JSON text checks the form in which two requests would look the same.
  expect(JSON.stringify(pickOptions(request))).toBe('{}');
});

describe('an action', () => {
  const start = { requestId: playerId(9), type: 'start', round: 4 };

  test('can have more fields than its type needs, if each is valid', () => {
    const action = {
      ...start,
      cardId: 'trix-h12',
      choice: 27,
      seat: 3,
      authors: [1, 2].map(playerId),
    };
    // The baseline sits on several limits: round 4, choice 27 and seat 3 pass, while 5, 28 and 4
    // are refused. Two authors pass and one does not.
    expectRefusals(roomAction, action, [
      ['type', 'Start'],
      ['round', 5],
      ['round', undefined],
      ['choice', 28],
      ['seat', 4],
      ['revision', -1],
      ['authors', [playerId(1)]],
      ['value', 1_000_001],
      ['text', ' '],
      ['themeId', 'Classic'],
    ]);
    expect(roomAction.safeParse({ ...start, token: 'a' }).success).toBe(false);
  });

  test('can only name cards that exist', () => {
    const good = [
      'shedding-ray-number-10',
      'shedding-arc-action-skip',
      'trix-s14',
      'tarneeb-c2',
      'colors:blue:number:0:2',
      'colors:red:draw-two:1',
      'colors:wild:4',
      'colors:wild-draw-four:1',
    ];
    // Near misses: ranks just outside 2 to 14, a leading zero, extra text before or after a valid
    // id, and copy numbers one too high.
    const bad = [
      'shedding-arc-number-0',
      'shedding-arc-number-11',
      'shedding-arc-skip',
      'trix-s1',
      'trix-s15',
      'trix-s02',
      'xtrix-s2',
      'trix-s2 ',
      'colors:red:number:10:1',
      'colors:red:number:1:3',
      'colors:red:wild:1',
      'colors:wild:5',
    ];
    const known = (cardId: string) => roomAction.safeParse({ ...start, cardId }).success;
    // `filter` keeps the order, so this one comparison fails both if a good id is refused and if a
    // bad one gets through.
    expect([...good, ...bad].filter(known)).toEqual(good);
  });
});

test('a newer game is only open to clients that name its capability', () => {
  // The entries cover surrounding spaces, a capital letter, an empty entry, a name without a
  // version and a repeat. Spaces are trimmed and repeats are kept; the other three are dropped.
  const header = ' color-cards@1 ,Trix@1,,domino,a@2,a@2';
  expect(roomClientGames(header)).toEqual(['color-cards@1', 'a@2', 'a@2']);
  expect(roomClientGames(Array(20).fill('a@1').join())).toHaveLength(16);
  // At 200 characters the header is still read, and only the long entry without a version is
  // dropped. One more character makes the whole header count as empty, including its valid first
  // entry.
  expect(roomClientGames('a@1,'.padEnd(200, 'a'))).toEqual(['a@1']);
  for (const header of ['a@1,'.padEnd(201, 'a'), '', null, undefined]) {
    expect(roomClientGames(header)).toEqual([]);
  }

  expect(roomGameAdmitted('color-cards', ['color-cards@2'])).toBe(false);
  expect(roomGameAdmitted('color-cards', ['color-cards@1'])).toBe(true);
  // Games without a required capability are open to clients that name none. "toString" guards
  // against a lookup that finds inherited object properties.
  expect(['trix', 'toString', ''].every((game) => roomGameAdmitted(game, []))).toBe(true);
});

test('unknown themes are recognised, and unknown games get a guess of how many can play', () => {
  expect(['classic', 'Classic', '', null, 0].filter(isTableThemeId)).toEqual(['classic']);
  expect(['trix', 'toString', ''].map(roomPlayerLimits)).toEqual([
    { min: 4, max: 4 },
    { min: 2, max: 8 },
    { min: 2, max: 8 },
  ]);
});
