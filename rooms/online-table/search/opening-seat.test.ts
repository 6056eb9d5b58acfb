/*
 * Passes hand-built candidates to `openingSeat` and checks which one the screen begins with and
 * which table it offers as the way back. The groups follow the branches of that function: a screen
 * opened for a game, one for tables against the computer, and one for a table with a known code.
 * Where several candidates could fit, their order in the list is part of the case.
 */
import type { RefusalCode } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { viewOf } from '@/rooms/online-table/test-table';
import { RoomError } from '@/rooms/requests/room-error';
import { roomSession } from '@/rooms/seat/test-sessions';

import { openingSeat, type SeatCandidate } from './opening-seat';

type Seat = Partial<NonNullable<SeatCandidate['seat']>>;

const ME = roomSession().identity.playerId;
const FRIEND = 'friend';

/**
 * A string becomes the error that came instead of a view. Otherwise `view` overrides defaults in
 * which a friend hosts, so a case that needs the player as host must set `hostId`. `name` is the
 * code of both seat and view, which lets a way back be compared by code.
 */
const candidate = (
  name: string,
  view: Partial<RoomView> | RefusalCode,
  seat: Seat = {},
): SeatCandidate => ({
  seat: roomSession({ code: name, ...seat }),
  room:
    typeof view === 'string'
      ? new RoomError(view)
      : viewOf({ code: name, selfId: ME, hostId: FRIEND, game: 'xo', ...view }),
});

const solo = { solo: true } as const;
/**
 * The player hosts here too, so only `solo` on the seat keeps such a table from opening at once on
 * a screen for a game.
 */
const computer = (name: string, phase: RoomView['phase'] = 'voting') =>
  candidate(name, { phase, hostId: ME }, solo);
const hosted = candidate('hosted', { phase: 'voting', hostId: ME });
const visited = candidate('visited', { phase: 'voting' });
const lobby = candidate('lobby', { phase: 'lobby' });
const over = candidate('over', { phase: 'finished', hostId: ME });
const closed = candidate('closed', 'expired');
const claimed = candidate('claimed', 'unauthenticated');
/**
 * Unlike the two refusals above, this one is not final: the player may still have a seat, so the
 * screen waits instead of passing the table over.
 */
const unread = candidate('unread', 'unavailable');
/**
 * Without `eveningAt`, this would open at once, just as `lobby` does.
 */
const evening = candidate('evening', { phase: 'lobby', eveningAt: '2026-12-31T19:00:00Z' });
const asked: SeatCandidate = { seat: roomSession({ kind: 'create', code: undefined }) };
const accountSeat = { playerId: ME, name: 'Lina', avatarId: 1 };
const moved: SeatCandidate = { ...candidate('moved', 'seat_recovered'), accountSeat };
/**
 * A finished match of this game still counts as running, whereas `over`, a finished xo game, does
 * not. Adding `standIns` with the player's own id marks them as having left, and the way back
 * disappears.
 */
const match = { game: 'color-cards', phase: 'finished' } as const;
const standIns = { standIns: [ME], requests: [] };

describe('a screen that was opened for a game', () => {
  // The last two columns are the table to begin with and the one whose code is expected as the way
  // back. An unread table leaves the way back null even if `visited` is running.
  test.each<[string, SeatCandidate[], SeatCandidate | null, SeatCandidate | null]>([
    ['offers no table to a player who has none', [], null, null],
    ['opens a lobby where the player waits', [lobby], lobby, null],
    ['opens the game that the player hosts', [computer('a'), visited, hosted], hosted, visited],
    ['only offers the way back to a game that a friend hosts', [visited], null, visited],
    [
      'offers neither a game that is over nor a table that refuses the player',
      [over, closed, claimed],
      null,
      null,
    ],
    [
      'offers a game with friends rather than one against the computer',
      [computer('a'), visited],
      null,
      visited,
    ],
    [
      'offers a game against the computer if there is no other',
      [computer('a')],
      null,
      computer('a'),
    ],
    ['waits for a table that could not be read', [unread, visited], unread, null],
    ['only offers the way back to a gathering’s table', [evening], null, evening],
    [
      'offers the way back to a table between two matches',
      [candidate('cards', match)],
      null,
      candidate('cards', match),
    ],
    [
      'does not offer a table that the player has left',
      [candidate('cards', { ...match, tableSeats: standIns })],
      null,
      null,
    ],
    ['offers the account’s seat that another device has taken over', [moved], moved, null],
    ['keeps a request for a new table that got no answer', [asked, visited], asked, visited],
  ])('%s', (_name, candidates, at, wayBack) => {
    const first = openingSeat({ solo: false, waits: false }, candidates);
    expect(first).toEqual({ at, wayBack: wayBack?.seat?.code ?? null });
  });

  // With `waits` false, `hosted` would win here, because a table that opens at once comes before
  // an unanswered request.
  test('prefers the new table that was just asked for to any other', () => {
    expect(openingSeat({ solo: false, waits: true }, [asked, hosted]).at).toBe(asked);
  });
});

test.each<[string, SeatCandidate[], SeatCandidate | null]>([
  ['continues the last one', [visited, computer('a'), computer('b')], computer('a')],
  ['does not continue one that is over', [computer('a', 'finished')], null],
  [
    'waits for one that could not be read',
    [candidate('a', 'unavailable', solo)],
    candidate('a', 'unavailable', solo),
  ],
  ['ignores a request for a table with friends', [asked], null],
])('a screen for games against the computer %s', (_name, candidates, at) => {
  expect(openingSeat({ solo: true, waits: false }, candidates)).toEqual({ at, wayBack: null });
});

describe('a screen that was opened for a table', () => {
  const other = { ...accountSeat, playerId: FRIEND };
  const recovery = { requestId: 'r', token: 't' };
  const taking = { seat: roomSession({ recovery }) };

  // The view's `selfId` counts before the saved player id, so the latecomer's seat matches `other`
  // although this device still has the old id. For a seat with `recovery`, a null `accountSeat`
  // means it is lost, while an undefined one means not known, and the seat stays.
  test.each<[string, SeatCandidate, boolean]>([
    ['keeps this phone’s seat, even if the game is over', { ...over, accountSeat: null }, true],
    [
      'offers the account’s seat in place of this phone’s other one',
      { ...visited, accountSeat: other },
      false,
    ],
    [
      'keeps the seat of a latecomer who has got a chair, and its player’s id, in the meantime',
      { ...candidate('CODE', { selfId: FRIEND }, { seat: 1 }), accountSeat: other },
      true,
    ],
    ['continues to take over the account’s seat', { ...taking, accountSeat }, true],
    [
      'drops a seat that the account gave up on another phone',
      { ...taking, accountSeat: null },
      false,
    ],
    [
      'keeps a seat that is being taken over while the service gives no answer',
      { ...taking, room: new Error('unavailable') },
      true,
    ],
  ])('%s', (_name, known, keeps) => {
    const { at } = openingSeat({ code: 'CODE', solo: false, waits: false }, [known]);
    // A dropped seat takes its `room` with it, as that was read through the seat; only the
    // account's seat remains to be offered.
    expect(at).toEqual(keeps ? known : { seat: null, accountSeat: known.accountSeat });
  });
});
