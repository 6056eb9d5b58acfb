/*
 * Checks how a room's view is reduced to a short summary, and how stored summaries lead a player
 * back to a table. The tests about a room start from a full view, which `summaryOf` changes,
 * parses and summarises; the tests about the list start from entries that `table` builds directly.
 * They share one fixed `now`, so that the age of an entry is a plain offset from it.
 */
import { colorTable, playerId, trixTable } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';
import { withChange, type Change } from '@/contracts/test-records';
import { myTurnIn } from '@/rooms/room-view/my-turn';

import {
  keepTable,
  readTables,
  resumeTable,
  tableSummary,
  type TableSummary,
  turnShown,
} from './table-summary';

const HOUR = 60 * 60_000;
const now = 1_777_665_600_000;

/**
 * The defaults describe a table that is offered to a player without an account: seated, still
 * running and seen just now. `changes` is spread last, so a test names only the fields it is
 * about.
 */
const table = (changes: Partial<TableSummary> = {}): TableSummary => ({
  code: '0A1B2C3D4E5F',
  game: 'trix',
  phase: 'voting',
  myTurn: true,
  seated: true,
  at: now,
  scope: null,
  ...changes,
});
const codes = (tables: TableSummary[]) => tables.map(({ code }) => code);
/**
 * One table more than the list keeps, each a millisecond older than the one before, so they
 * already stand in the order in which the list is sorted.
 */
const seven = [1, 2, 3, 4, 5, 6, 7].map((digit) =>
  table({ code: `${digit}`.repeat(12), at: now - digit }),
);

/**
 * The changes are made before `roomView.parse`, so the result of every case still has to be a
 * valid view.
 */
const summaryOf = (view: object, changes: Change[]) =>
  tableSummary(roomView.parse(changes.reduce(withChange, view)), 'rima@x.org', now);

/**
 * Takes the parts that belong to trix out of the view, so that the other games can be built on the
 * rest.
 */
const { trix, trixLog, trixDouble, trixTwos, ...plainTable } = trixTable;
const board = { kind: 'xo', turn: 0, scores: [0, 0], done: false };
/**
 * Seat 0 is both the viewer's and on turn. The case between two hands changes only the phase,
 * which shows that a matching `turn` alone is not enough.
 */
const tarneeb = {
  selfSeat: 0,
  phase: 'trump',
  turn: 0,
  dealer: 1,
  bids: [7, 'pass', 'pass', 'pass'],
  biddable: [],
  contract: null,
  hand: [],
  handCounts: [13, 13, 13, 13],
  played: [],
  taken: [0, 0, 0, 0],
  scores: [0, 0],
  target: 41,
  minimumBid: 7,
  lastTrick: null,
  lastHand: null,
};

// Each row holds a view, the changes to it and the expected `myTurn`. Several rows set `trix.turn`
// to the viewer's seat and still expect false, so that only the phase or the open doubling can be
// the reason. While a contract is called, `callable` counts instead: emptied, it gives false even
// with the turn at 0.
test.each<[string, object, Change[], boolean]>([
  ['trix, on another player’s turn', trixTable, [], false],
  ['trix, on their turn', trixTable, [['trix.turn', 0]], true],
  [
    'trix is over',
    trixTable,
    [
      ['trix.turn', 0],
      ['phase', 'finished'],
    ],
    false,
  ],
  [
    'trix, while kings may still be doubled',
    trixTable,
    [
      ['trix.turn', 0],
      ['trixDouble.open', true],
    ],
    false,
  ],
  ['trix, when they call the contract', trixTable, [['trix.phase', 'calling']], true],
  [
    'trix, when another player calls the contract',
    trixTable,
    [
      ['trix.phase', 'calling'],
      ['trix.callable', []],
      ['trix.turn', 0],
    ],
    false,
  ],
  ['tarneeb, when they name the trump', { ...plainTable, game: 'tarneeb', tarneeb }, [], true],
  [
    'tarneeb, between two hands',
    { ...plainTable, game: 'tarneeb', tarneeb },
    [['tarneeb.phase', 'hand-over']],
    false,
  ],
  ['colour cards, on their turn', colorTable, [], true],
  ['colour cards, after a round', colorTable, [['colorCards.round.phase', 'finished']], false],
  ['XO, on their turn', { ...plainTable, game: 'xo', board }, [], true],
  ['XO is won', { ...plainTable, game: 'xo', board }, [['board.done', true]], false],
  [
    'XO, on the other player’s turn',
    { ...plainTable, game: 'xo', board },
    [['board.turn', 1]],
    false,
  ],
  ['a vote', { ...plainTable, game: 'who' }, [], false],
])('whether the table waits for the player: %s', (_case, view, changes, myTurn) => {
  expect(summaryOf(view, changes).myTurn).toBe(myTurn);
});

test('in shedding, the seat tells whose turn it is, not the place in the list', () => {
  // Player 3 gets seat 0 and player 0, the viewer, gets seat 1. Taking the player's number for the
  // seat would swap the first two results below.
  const players = [3, 0].map((player, seat) => ({ playerId: playerId(player), seat }));
  const turnOf = (currentSeat: number, phase = 'playing') => {
    const shedding = { selfId: playerId(0), view: { phase, players, currentSeat } };
    // Only a part of a shedding view is filled in, so it is cast and given to `myTurnIn` directly,
    // without parsing.
    return myTurnIn({ ...plainTable, shedding } as unknown as RoomView);
  };
  expect([turnOf(1), turnOf(0), turnOf(1, 'finished')]).toEqual([true, false, false]);
});

// Being among the players is not enough: someone who has left is still listed there, but also in
// `standIns`. The last row makes the viewer someone who is not among the players at all.
test.each<[string, Change[], boolean]>([
  ['on a chair', [], true],
  ['after leaving', [['tableSeats.standIns', [playerId(0)]]], false],
  ['while asking for a chair', [['selfId', playerId(9)]], false],
])('whether the player has a seat: %s', (_case, changes, seated) => {
  expect(summaryOf(trixTable, changes).seated).toBe(seated);
});

test('no way leads back to a party game whose last round is scored, also if the host never shows the result', () => {
  const question = { id: 'who-1', version: 1, prompt: 'Who sings loudest?' };
  const answers: Change[] = [
    ['game', 'who'],
    ['phase', 'reveal'],
    ['question', question],
    ['rounds', 5],
  ];
  // Rounds count from 0. With five rounds, the reveal of round 3 leaves one to play, while round 4
  // is the last: its summary gets the phase 'finished', and the table is no longer offered.
  const offered = (round: number) =>
    resumeTable([summaryOf(plainTable, [...answers, ['round', round]])], now, 'rima@x.org');
  expect(offered(3)).not.toBeNull();
  expect(offered(4)).toBeNull();
});

test('reading a stored list returns its valid tables, at most six', () => {
  const { scope, ...older } = table();
  // Six entries, each invalid for a reason of its own; `older` lacks `scope`, which may be null
  // but not missing. They come first in the stored text, so cutting the list to six before
  // checking it would leave nothing.
  const broken = [
    older,
    null,
    'trix',
    table({ code: '0a1b2c3d4e5f' }),
    { ...table(), game: 'chess' },
    { ...table(), at: null },
  ];
  expect(readTables(JSON.stringify([...broken, ...seven]))).toEqual(seven.slice(0, 6));
  // Null is read like the empty text, which is not JSON, and neither is '{'. The last two can be
  // parsed but are not lists.
  for (const text of [null, '', '{', '{}', 'null']) expect(readTables(text)).toEqual([]);
});

test('a table replaces its older entry, or else the oldest table', () => {
  const six = seven.slice(0, 6).reduce(keepTable, []);
  expect(codes(six)).toEqual(codes(seven.slice(0, 6)));
  // The fifth table is seen again: it moves to the front, and the list stays at six because its
  // old entry is removed by code.
  const again = { ...six[4]!, at: now };
  expect(codes(keepTable(six, again))).toEqual(codes([again, ...six.filter((_, at) => at !== 4)]));
  // As old as `six[2]`. The new table is put in front before the stable sort, so it stays ahead at
  // equal times, and the oldest entry, `six[5]`, drops out.
  const other = table({ at: now - 3 });
  expect(codes(keepTable(six, other))).toEqual(
    codes([six[0]!, six[1]!, other, six[2]!, six[3]!, six[4]!]),
  );
});

test('the way back leads to the last table of the account, or of this phone without an account', () => {
  const tables = [table({ at: now - 5 }), table({ code: 'F'.repeat(12), at: now - 2 })];
  expect(resumeTable(tables, now, null)).toBe(tables[1]);
  expect(resumeTable(tables, now, undefined)).toBeNull();
  // A player who signs up during a game keeps the seat.
  expect(resumeTable(tables, now, 'rima@x.org')).toBe(tables[1]);
  const theirs = table({ scope: 'rima@x.org' });
  // It wins by its time, `now`, against two and five milliseconds earlier; tables without an
  // account remain candidates too.
  expect(resumeTable([...tables, theirs], now, 'rima@x.org')).toBe(theirs);
  expect(resumeTable([theirs], now, null)).toBeNull();
  expect(resumeTable([theirs], now, 'omar@x.org')).toBeNull();

  // Each change alone rules the table out. The limit is 24 hours in both directions, so 25 hours
  // is just beyond it.
  const over: Partial<TableSummary>[] = [
    { phase: 'finished' },
    { phase: 'closed' },
    { seated: false },
    { at: now - 25 * HOUR },
    { at: now + 25 * HOUR },
  ];
  for (const change of over) expect(resumeTable([table(change)], now, null)).toBeNull();
});

// The start is included and the end is not: 19,999 ms still counts as fresh, 20,000 does not. An
// age of -1 means that the clock now reads earlier than when the turn was seen.
test.each([
  [-1, false],
  [0, true],
  [19_999, true],
  [20_000, false],
])('a turn seen %i ms ago is shown: %p', (age, shown) => {
  expect(turnShown(table(), now + age)).toBe(shown);
  expect(turnShown(table({ myTurn: false }), now + age)).toBe(false);
});
