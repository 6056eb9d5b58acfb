/*
 * Checks what `roomView` accepts, what it fills in or replaces while parsing, and where it reports
 * an error. The tests start from the shared `trixTable` and work on copies, so one test cannot
 * change the record for the next. `expectRefusals` first requires the unchanged record to be
 * valid, then one issue per change, at the changed path. A path in a list is therefore both the
 * place to change and the error expected there.
 */
import { expectRefusals, withChange } from '@/contracts/test-records';

import { trixTable } from './test-views';
import { roomView } from './view';

const player = trixTable.players[0];

test('a view loses unknown fields, and has 5 rounds if an older service does not say how many', () => {
  // `z.object` drops keys that it does not declare, so `weather` must be gone. The 8 below is the
  // highest number of rounds allowed and must survive: the default only replaces a missing value.
  expect(roomView.parse({ ...trixTable, weather: 'warm' })).toEqual({ ...trixTable, rounds: 5 });
  expect(roomView.parse({ ...trixTable, rounds: 8 }).rounds).toBe(8);
});

test.each([
  ['roof', 'roof'],
  ['marble', 'classic'],
  [null, 'classic'],
  [undefined, undefined],
])('the table theme %p is drawn as %p', (tableThemeId, drawn) => {
  // For undefined, `withChange` removes the key, and a missing theme must stay missing. Null is a
  // value that the list of themes lacks, so it becomes "classic".
  const view = roomView.parse(withChange(trixTable, ['tableThemeId', tableThemeId]));
  expect(view.tableThemeId).toBe(drawn);
});

test('a view with a wrong value is refused, and the error names the wrong part', () => {
  // Limits are tested just outside: 0 and 9 for rounds from 1 to 8, five bots where four may sit.
  // Null does not count as missing, so `rounds` gets no default for it. The key `salma` fails
  // although its level 3 is valid, because keys must be ids of players.
  expectRefusals(roomView, trixTable, [
    // By an error at `game`, an app learns that it is too old for this game.
    ['game', 'chess'],
    ['rounds', 0],
    ['rounds', 9],
    ['rounds', null],
    ['players.3.avatarId', 43],
    ['seating.seats', [null, null, null]],
    ['seating.seats', [null, null, null, null, null]],
    ['seating.reserved', Array(4).fill({ seat: 0, guestId: player.id, name: '', avatarId: 1 })],
    ['bots', Array(5).fill({ id: player.id, level: 'normal' })],
    ['playerLevels.salma', 3],
    [`playerLevels.${player.id}`, 0],
    ['xpEarned', null],
    ['turnClock.total', 0],
  ]);
  // A change needs an existing parent, so the record first gets a valid `xpEarned`. Its highest
  // amount is 1000.
  expectRefusals(roomView, { ...trixTable, xpEarned: { amount: 0, capped: true } }, [
    ['xpEarned.amount', 1001],
  ]);
});

test('a trix table with a wrong value is refused', () => {
  expectRefusals(roomView, trixTable, [
    ['trix.remaining', 21],
    ['trix.callable', Array(6).fill('king')],
    ['trix.points', [0, 0, 0]],
    ['trix.board.hearts.high', 15],
    ['trix.board.clubs', undefined],
    ['trix.hand.0.id', 'tarneeb-h2'],
    ['trix.hand.0.id', 'trix-h1'],
    ['trix.lastTrick.cards', []],
    ['trixLog', Array(21).fill(trixTable.trixLog[0])],
    ['trixLog.0.doubled.0.card.rank', 15],
  ]);
  // The view drops unknown keys, but these inner parts must refuse them. `expectRefusals` does not
  // fit here: Zod reports an unknown key at the object around it, not at the key's own path.
  for (const part of ['trix', 'trix.played.0', 'trix.hand.0', 'trix.board']) {
    expect(roomView.safeParse(withChange(trixTable, [`${part}.secret`, 1])).success).toBe(false);
  }
});

test('a tarneeb table with a wrong value is refused', () => {
  const table = {
    ...trixTable,
    tarneeb: {
      selfSeat: 0,
      phase: 'bidding',
      turn: 3,
      dealer: 0,
      bids: [null, 'pass', 7, null],
      biddable: [8, 9, 10, 11, 12, 13],
      contract: null,
      hand: [{ id: 'tarneeb-s14', suit: 'spades', rank: 14, legal: false }],
      handCounts: [13, 13, 13, 13],
      played: [],
      taken: [0, 0, 0, 0],
      scores: [-7, 12],
      target: 41,
      minimumBid: 7,
      lastTrick: null,
      lastHand: {
        seat: 1,
        tricks: 7,
        trump: 'hearts',
        taken: [8, 5],
        made: false,
        delta: [0, -7],
      },
    },
  };
  expectRefusals(roomView, table, [
    ['tarneeb.bids', [null, 'pass', 7]],
    ['tarneeb.bids.0', 14],
    ['tarneeb.bids.0', 'double'],
    ['tarneeb.hand.0.id', 'tarneeb-s15'],
    ['tarneeb.hand.0.id', 'trix-s14'],
    ['tarneeb.lastHand.trump', null],
  ]);
  expect(roomView.safeParse(withChange(table, ['tarneeb.hands', []])).success).toBe(false);
});

test('a table of domino, XO or speed proverbs with a wrong value is refused', () => {
  const tile = { id: 27, a: 6, b: 6 };
  const table = {
    ...trixTable,
    table: {
      kind: 'domino',
      turn: 1,
      done: false,
      hand: [tile],
      board: [tile],
      counts: [7, 6],
      boneyard: 14,
      moves: [{ tile: 27, end: 'left' }],
      canDraw: false,
      canPass: true,
      winners: [],
      recent: [
        { kind: 'play', seat: 0, tile: 27, end: 'left', drew: 0 },
        { kind: 'knock', seat: 1, drew: 2 },
      ],
    },
    board: { kind: 'xo', turn: 0, scores: [0, 1], done: true, cells: [null, 0, 1], winner: null },
    speed: { opensAt: 1, deadline: 2, serverNow: 3 },
  };
  // What a recent move needs depends on its `kind`: a play without `end` is refused, while the
  // knock in the valid record has none. Infinity reaches the schema because `withChange` sets the
  // value after its JSON copy, which would have made it null.
  expectRefusals(roomView, table, [
    ['table.kind', 'tawla'],
    ['table.recent.0.end', undefined],
    ['table.recent.1.kind', 'pass'],
    ['board.cells.0', 'X'],
    ['speed.deadline', Infinity],
  ]);
});
