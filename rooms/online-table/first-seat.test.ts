/*
 * Runs `firstSeat` on plain data, with no table, service or storage behind it. `place` turns a
 * name, a view or refusal and some fields of the seat into what is known of one table, and the
 * cases pass lists of these, the one used last first. Three groups follow the branches of
 * `firstSeat`: a screen for a game, one against the computer, and one that has a table's code. The
 * name of a place is also its code, which is how an expected way back is written as a place and
 * compared as a string.
 */
import type { RefusalCode } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { RoomError } from '@/rooms/requests/room-error';
import { roomSession } from '@/rooms/seat/test-sessions';

import { firstSeat, type Place } from './first-seat';
import { viewOf } from './test-table';

type Seat = Partial<NonNullable<Place['seat']>>;

const ME = roomSession().identity.playerId;
const FRIEND = 'friend';

/**
 * A string becomes a `RoomError`, so the place has a seat but no view. An object is laid over a
 * view whose host is the friend, so the player is a guest unless `hostId: ME` is given.
 */
const place = (name: string, view: Partial<RoomView> | RefusalCode, seat: Seat = {}): Place => ({
  seat: roomSession({ code: name, ...seat }),
  table:
    typeof view === 'string'
      ? new RoomError(view)
      : viewOf({ code: name, selfId: ME, hostId: FRIEND, game: 'xo', ...view }),
});

const solo = { solo: true } as const;
const computer = (name: string, phase: RoomView['phase'] = 'voting') =>
  place(name, { phase, hostId: ME }, solo);
const hosted = place('hosted', { phase: 'voting', hostId: ME });
const visited = place('visited', { phase: 'voting' });
const lobby = place('lobby', { phase: 'lobby' });
const over = place('over', { phase: 'finished', hostId: ME });
const closed = place('closed', 'expired');
const claimed = place('claimed', 'unauthenticated');
const unread = place('unread', 'unavailable');
const evening = place('evening', { phase: 'lobby', eveningAt: '2026-12-31T19:00:00Z' });
/**
 * Without a code and without a table: the request for it is still unanswered.
 */
const asked: Place = { seat: roomSession({ kind: 'create', code: undefined }) };
const accountSeat = { playerId: ME, name: 'Lina', avatarId: 1 };
/**
 * Needs both the refusal and the account's seat, since `firstSeat` offers a moved seat only where
 * the account has one.
 */
const moved: Place = { ...place('moved', 'seat_recovered'), accountSeat };
const match = { game: 'color-cards', phase: 'finished' } as const;
const standIns = { standIns: [ME], requests: [] };

describe('a screen that was opened for a game', () => {
  test.each<[string, Place[], Place | null, Place | null]>([
    ['offers nothing to whoever comes first', [], null, null],
    ['leads to a lobby', [lobby], lobby, null],
    [
      'leads a host to the game of their friends',
      [computer('a'), visited, hosted],
      hosted,
      visited,
    ],
    ['leaves a guest the choice', [visited], null, visited],
    ['forgets a game that is over', [over, closed, claimed], null, null],
    ['offers a game against the computer last', [computer('a'), visited], null, visited],
    ['offers a game against the computer', [computer('a')], null, computer('a')],
    ['waits for a line', [unread, visited], unread, null],
    ['does not go to another day’s evening', [evening], null, evening],
    ['offers the next match', [place('cards', match)], null, place('cards', match)],
    ['knows who has left', [place('cards', { ...match, tableSeats: standIns })], null, null],
    ['offers a seat that another device has', [moved], moved, null],
    ['keeps a request that found no answer', [asked, visited], asked, visited],
  ])('%s', (_name, places, at, wayBack) => {
    // In the case with three tables, `hosted` calls the player because host and viewer are the
    // same. `computer('a')` and `visited` remain as running, and the way back prefers the one with
    // friends although the other was used later.
    const first = firstSeat({ solo: false, waits: false }, places);
    expect(first).toEqual({ at, wayBack: wayBack?.seat?.code ?? null });
  });

  // With `waits` false, `hosted` would come first, as it does in the cases above.
  test('opens what was asked for a moment ago before anything else', () => {
    expect(firstSeat({ solo: false, waits: true }, [asked, hosted]).at).toBe(asked);
  });
});

test.each<[string, Place[], Place | null]>([
  ['goes on', [visited, computer('a'), computer('b')], computer('a')],
  ['does not take up one that is over', [computer('a', 'finished')], null],
  ['waits for a line', [place('a', 'unavailable', solo)], place('a', 'unavailable', solo)],
  ['is not the table that friends were asked to', [asked], null],
])('a game against the computer %s', (_name, places, at) => {
  expect(firstSeat({ solo: true, waits: false }, places)).toEqual({ at, wayBack: null });
});

describe('a screen that was opened for a table', () => {
  const other = { ...accountSeat, playerId: FRIEND };
  const recovery = { requestId: 'r', token: 't' };
  // The same seat gives three results by `accountSeat`: the same player goes on, null means that
  // the account has given the seat up, and undefined means that nobody knows yet, so it is kept.
  const taking = { seat: roomSession({ recovery }) };

  test.each<[string, Place, boolean]>([
    ['shows the seat, whatever has become of the table', { ...over, accountSeat: null }, true],
    ['offers the account’s seat in place of another', { ...visited, accountSeat: other }, false],
    ['goes on taking the account’s seat over', { ...taking, accountSeat }, true],
    ['lets go of a seat that was given up elsewhere', { ...taking, accountSeat: null }, false],
    ['keeps it while nobody knows', { ...taking, table: new Error('unavailable') }, true],
  ])('%s', (_name, known, keeps) => {
    const { at } = firstSeat({ code: 'CODE', solo: false, waits: false }, [known]);
    expect(at).toEqual(keeps ? known : { seat: null, accountSeat: known.accountSeat });
  });
});
