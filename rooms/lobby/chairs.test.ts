/*
 * Checks the lobby rules as pure functions on made-up rooms: what each chair shows and does when
 * tapped, swaps by the host, the choices at a chair, the main button, who begins, and which guests
 * are suggested. Rooms come from `lobbyRoom`, with each case overriding just the fields it is
 * about. The numbers given to `seated` are player numbers in seat order, with null for a free
 * chair.
 */
import type { RoomView } from '@/contracts/table/view';

import { lobbyTap } from './chair-swap';
import { firstSeat, heldNames, lobbyAnchor, lobbyChairs } from './chairs';
import { chairChoices, lobbyPrimary, lobbySettings, primaryEnabled } from './choices';
import { inviteSuggestions } from './invite';
import { heldNote } from './lobby-words';
import { lobbyRoom, playerId, seated } from './test-lobby';

/**
 * The neutral viewer state: no chair picked and no anchor, so the viewer's own chair is drawn at
 * the bottom.
 */
const untouched = { pick: null, canRemove: true, anchor: null };
const guest = { selfId: playerId(1) };
const reservedAt = (seat: number, name = 'هالة') => ({
  seat,
  name,
  guestId: playerId(9),
  avatarId: 5,
});
const bot = [{ id: playerId(1), level: 'normal' as const }];

describe('the chairs', () => {
  const free = seated(0, 1, null, 3);
  // Each list holds the expected `tap` for seats 0 to 3. The host picks occupied chairs and opens
  // a menu on the free one, while a guest needs a chair of their own to get that menu.
  test.each([
    ['the host', {}, ['pick', 'pick', 'menu', 'pick']],
    ['a guest on a chair', guest, [null, null, 'menu', null]],
    ['a player without a chair', { selfId: playerId(8) }, [null, null, null, null]],
    [
      'players of a table that does not let them choose chairs',
      { seating: undefined },
      [null, null, null, null],
    ],
    [
      'a guest, where the free chair is reserved for somebody else',
      { ...guest, seating: { ...free, reserved: [reservedAt(2)] } },
      [null, null, null, null],
    ],
  ])('react correctly to taps by %s', (_who, changes, taps) => {
    const room = { ...lobbyRoom({ seating: free }), ...changes };
    expect(lobbyChairs(room, untouched).map(({ tap }) => tap)).toEqual(taps);
  });

  test('show who sits there, and for whom a free one is reserved', () => {
    // Seat 1 is both taken and reserved. The occupant must win, so only the reservation at seat 3
    // shows up below.
    const seating = {
      ...seated(0, 1, null, null),
      reserved: [reservedAt(3), reservedAt(1, 'سالم')],
    };
    const room = lobbyRoom({ seating, bots: bot });
    expect(lobbyChairs(room, untouched)).toMatchObject([
      { kind: 'me', place: 'bottom', host: true, first: true, tag: null },
      { kind: 'bot', place: 'right', role: 'rival', tag: 'rival', removable: true },
      { kind: 'empty', place: 'top', role: 'partner', name: '' },
      { kind: 'held', place: 'left', name: 'هالة', id: null, tap: 'menu' },
    ]);
    expect(heldNames(room)).toEqual(['هالة']);
  });

  // The viewer moves from seat 0 to seat 1. The anchor keeps seat 0 at the bottom, so the new
  // chair is drawn on the right and needs the "me" tag, although `from` still calls it the bottom.
  test('stay where they are when the player moves to another one', () => {
    const anchor = lobbyAnchor(null, lobbyRoom());
    const moved = lobbyRoom({ seating: seated(null, 0, 2, 3) });
    // `toBe` demands the very same object, not just an equal one.
    expect(lobbyAnchor(anchor, moved)).toBe(anchor);
    expect(lobbyChairs(moved, { ...untouched, anchor })[1]).toMatchObject({
      kind: 'me',
      place: 'right',
      from: 'bottom',
      tag: 'me',
    });
    // Another table code makes the old anchor void, and the viewer's current seat 1 takes over.
    expect(lobbyAnchor(anchor, { ...moved, code: 'AAAAAAAAAAAA' })?.seat).toBe(1);
  });
});

describe('the host picks a chair', () => {
  const [p, q] = [playerId(1), playerId(3)];
  const state = { seats: [playerId(0), p, null, q], revision: 7, host: true, self: playerId(0) };
  // The columns are first tap, second tap and expected move. A move names one player even in a
  // swap. With 2 then 3 the picked chair is free, so the player at 3 goes to 2 instead.
  test.each([
    ['and swaps its player with another one', 1, 3, { playerId: p, seat: 3 }],
    ['and moves its player to a free one', 1, 2, { playerId: p, seat: 2 }],
    ['that is free, and moves a player there', 2, 3, { playerId: q, seat: 2 }],
    ['and gives up the swap by tapping it again', 1, 1, null],
  ])('%s', (_how, first, second, move) => {
    const { pick } = lobbyTap({ ...state, pick: null }, first);
    expect(lobbyTap({ ...state, pick }, second)).toEqual({ pick: null, move });
  });

  test('which no longer counts once the table has changed', () => {
    // Revision 6 no longer matches the table's 7, so the tap on seat 3 counts as a first tap and
    // moves nobody.
    const pick = { seat: 1, revision: 6 };
    expect(lobbyTap({ ...state, pick }, 3)).toEqual({ pick: { seat: 3, revision: 7 }, move: null });
  });
});

describe('the choices at a chair', () => {
  // Seat 1 is taken, seat 2 is free and seat 3 is reserved, which covers the three situations that
  // the cases ask about.
  const seating = { ...seated(0, 1, null, null), reserved: [reservedAt(3)] };
  const all = { botsAllowed: true, canShare: true };
  test.each([
    ['for the host', {}, 2, all, ['invite', 'bot', 'sit']],
    [
      'for the host of a table without computer players',
      {},
      2,
      { ...all, botsAllowed: false },
      ['invite', 'sit'],
    ],
    ['for a guest', guest, 2, all, ['invite', 'sit']],
    ['for the host, if it is reserved for a guest', {}, 3, all, ['bot', 'release']],
    ['for a guest, if it is reserved for another one', guest, 3, all, []],
    ['when it is taken: there are none', {}, 1, all, []],
  ])('are right %s', (_whom, changes, seat, allowed, choices) => {
    expect(chairChoices({ ...lobbyRoom({ seating }), ...changes }, seat, allowed)).toEqual(choices);
  });
});

describe('the large button', () => {
  const filling = { leave: true, bots: true, fill: true };
  const three = seated(0, 1, 2, null);
  const two = seated(0, 1, null, null);
  const colors = { game: 'color-cards' as const, seating: two };
  // The last column tells whether the button can be pressed. Colour cards can start with two
  // players, but in pairs they need four, so two seated leave `missing` at 2.
  test.each([
    ['waits for the fourth player', { seating: three }, { kind: 'start', missing: 1 }, false],
    ['starts a full table', {}, { kind: 'start', missing: 0 }, true],
    [
      'puts computer players on the free chairs',
      { seating: three, lobby: filling },
      { kind: 'fill', empty: 1 },
      true,
    ],
    ['starts colour cards with two', colors, { kind: 'start', missing: 0 }, true],
    [
      'starts colour cards with two while computer players can still be added',
      { ...colors, lobby: filling },
      { kind: 'start', missing: 0, fill: 2 },
      true,
    ],
    [
      'needs four players for colour cards in pairs',
      { ...colors, partners: true },
      { kind: 'start', missing: 2 },
      false,
    ],
    [
      'tells a guest who can start the game',
      { ...guest, seating: three, lobby: filling },
      { kind: 'wait', host: 'سلمى', empty: 1, fills: false },
      false,
    ],
    [
      'tells a guest that computer players take the free chairs',
      {
        ...guest,
        seating: three,
        lobby: filling,
        bots: [{ id: playerId(2), level: 'normal' as const }],
      },
      { kind: 'wait', host: 'سلمى', empty: 1, fills: true },
      false,
    ],
  ])('%s', (_what, changes, primary, enabled) => {
    const shown = lobbyPrimary(lobbyRoom(changes), { botsAllowed: true });
    expect(shown).toEqual(primary);
    expect(primaryEnabled(shown, false)).toBe(enabled);
    // With true as the second argument, no case may be enabled, not even a full table.
    expect(primaryEnabled(shown, true)).toBe(false);
  });
});

test('the 7 of hearts decides who begins in trix, and the first chair in other games', () => {
  const tarneeb = lobbyRoom();
  const trix = lobbyRoom({ game: 'trix' });
  expect(lobbySettings(tarneeb)).toMatchObject({ first: { name: 'سلمى' }, sevenChoice: false });
  expect(lobbySettings(trix)).toMatchObject({ first: { kind: 'seven' }, sevenChoice: true });
  // Trix has no default starter, so without a chosen player the result is −1; naming player 2
  // gives seat 2.
  expect(firstSeat(trix)).toBe(-1);
  const chosen = { ...seated(0, 1, 2, 3), first: playerId(2) };
  expect(firstSeat(lobbyRoom({ game: 'trix', seating: chosen }))).toBe(2);
  // With seat 0 free there is no first player. `firstSeat` has to test for null before searching,
  // because looking up null among the chairs would find the free seat 0.
  expect(lobbySettings(lobbyRoom({ seating: seated(null, 0, 1, 2) })).first).toBeNull();
});

test('the note about reserved chairs cuts long names to fit, and keeps the text direction of each', () => {
  const names = ['Abdulrahman Mohammad', 'عبد الرحمن المصري', 'Mohammad 2'];
  // Names are cut after ten characters, so "Mohammad 2", which has exactly ten, stays whole. In
  // the English text only the Arabic name is wrapped in a direction mark and isolates; in the
  // Arabic text below, both names are.
  expect(heldNote(names, 'en')).toContain('Abdulrahma…, \u200e\u2068عبد الرحمن…\u2069, Mohammad 2');
  expect(heldNote(['Lina', 'عمر'], 'ar')).toContain(
    '\u200f\u2068Lina\u2069، \u200f\u2068عمر\u2069',
  );
});

describe('guests of the gathering are suggested', () => {
  const guestOf = (id: number, name: string, status: 'coming' | 'maybe' | 'no') => ({
    id: playerId(id),
    name,
    status,
    adults: 1,
    kids: 0,
    avatarId: 1,
    color: 'mint' as const,
    isHost: false,
  });
  // The order is deliberately mixed: those coming must be listed before those who may come, and
  // those who declined are left out. The fourth name is in full-width letters with spaces around
  // it, yet must match the seated "Sara", whose id differs.
  const guests = [
    guestOf(1, 'Maybe', 'maybe'),
    guestOf(2, 'Coming', 'coming'),
    guestOf(3, 'Not', 'no'),
    guestOf(4, ' ＳＡＲＡ ', 'coming'),
    guestOf(5, 'Myself', 'coming'),
  ];
  const players = [{ id: playerId(7), name: 'Sara', avatarId: 1 }];
  const names = (room: RoomView, of = guests) =>
    inviteSuggestions(room, of, playerId(5)).map(({ name }) => name);

  test('until they sit at the table', () => {
    const room = lobbyRoom({ seating: seated(7, null, null, null), players });
    expect(names(room)).toEqual(['Coming', 'Maybe']);
    // Without a guest list there is nobody to suggest.
    expect(inviteSuggestions(room)).toEqual([]);
  });

  test('by the names that they play under, but invited by the names that they gave', () => {
    const room = lobbyRoom({ seating: seated(7, null, null, null), players });
    const omars = [guestOf(1, 'Omar', 'coming'), guestOf(2, 'Omar', 'coming')];
    // The second Omar gets a number to tell the two apart at the table, while `reply` keeps the
    // name as given.
    expect(inviteSuggestions(room, omars)).toMatchObject([
      { name: 'Omar', reply: 'Omar' },
      { name: 'Omar 2', reply: 'Omar' },
    ]);
  });

  test('only while they would find a chair', () => {
    const chairs = seated(0, 1, 2, null);
    // The last free chair is reserved for player 1, the guest called "Maybe", so nobody else would
    // find a place.
    const mine = { ...reservedAt(3), guestId: playerId(1) };
    const full = { seating: { ...chairs, reserved: [mine] }, players };
    expect(names(lobbyRoom(full))).toEqual(['Maybe']);
    // With a computer player at the table, "Coming" is suggested as well, although no chair is
    // free and unreserved.
    expect(names(lobbyRoom({ ...full, bots: bot }))).toEqual(['Coming', 'Maybe']);
  });
});
