/*
 * Tests the moves between screens as functions from one root state to the next, without drawing
 * anything. Each case lays a few fields over `INITIAL`, applies one move and compares only the
 * fields it names, so a field left out is not checked. `check` registers the cases with Jest and
 * therefore has to be called directly in a `describe`. The expected `taps` and `boundaryResets`
 * are totals that count from 0, so 1 means that the move raised them once.
 */
import { gridTiles } from '@/games/library/game-facts';
import { SITUATIONS } from '@/games/library/tile';
import { startGame } from '@/games/vote/rules';

import { pressBack } from './back-key';
import * as moves from './moves';
import { INITIAL, type RootState } from './state';

const CODE = '0123456789AB';
const context = { nuvraCode: 'ABCD2345', nuvraName: 'Friday', guests: [], myGuestId: null };
/**
 * `as const` keeps "room" a literal type; as a plain string it would not fit `RootState` when the
 * object is used in a case.
 */
const gatheringTable = { screen: 'room', tableContext: context } as const;
const voting = startGame(['Lina', 'Omar', 'Sama'], 2);
const round = { screen: 'round', voteRound: voting } as const;
/**
 * Differs from `round` only in the phase, so a different outcome for the two can come only from
 * that.
 */
const voted = { screen: 'round', voteRound: { ...voting, phase: 'finished' } } as const;

type Case = [what: string, from: Partial<RootState>, move: Move, to: Partial<RootState>];
type Move = (state: RootState) => RootState;

const check = (cases: Case[]) =>
  test.each(cases)('%s', (_, from, move, to) => {
    expect(move({ ...INITIAL, ...from })).toMatchObject(to);
  });

describe('opening a screen', () => {
  const toStore: Move = (state) => moves.go(state, 'store');
  // The same move to the store gives two results for a vote: `round` stays where it is with
  // `leaveTarget` "store" and no tap, while `voted` goes there at once. The last two cases belong
  // together as well: leaving a failed screen for another clears `failedScreen` and raises
  // `boundaryResets` to 1, but going to the failed screen itself changes neither.
  check([
    ['happens at once, with the sound of a tap', {}, toStore, { screen: 'store', taps: 1 }],
    [
      'asks first while a vote is running',
      round,
      toStore,
      { screen: 'round', leaveTarget: 'store', taps: 0 },
    ],
    [
      'does not ask after the last result of a vote',
      voted,
      toStore,
      { screen: 'store', leaveTarget: null },
    ],
    [
      'does not ask if the screen is the vote itself',
      round,
      (s) => moves.go(s, 'round'),
      { leaveTarget: null },
    ],
    [
      'forgets the gathering to which a table belongs',
      gatheringTable,
      toStore,
      { tableContext: null },
    ],
    [
      'keeps the gathering on the way to its table',
      { tableContext: context },
      (s) => moves.go(s, 'room'),
      gatheringTable,
    ],
    [
      'forgets that another screen has failed',
      { screen: 'home', failedScreen: 'home' },
      toStore,
      { failedScreen: null, boundaryResets: 1 },
    ],
    [
      'does not draw a failed screen again if it is the same one',
      { screen: 'store', failedScreen: 'store' },
      toStore,
      { failedScreen: 'store', boundaryResets: 0 },
    ],
  ]);
});

describe('tables, score book and tabs', () => {
  // Holds what an earlier table may leave behind. A move that forgets to reset one of these fields
  // fails, which it would not do when starting from `INITIAL`.
  const old = { tableContext: context, roomCodeToOpen: CODE, soloTable: true, joinNow: true };
  const fresh = { tableContext: null, roomCodeToOpen: null, screen: 'room' } as const;
  // A table has two ways back. Without a gathering, `leaveRoom` goes to `returnScreen`; with one,
  // it goes to the gatherings and puts the gathering's code, here "ABCD2345", into `openCode`, so
  // that the right one opens. The score book follows the same rule with `scoreContext`. While
  // `hubBusy` is set, `returnToTable` must not move at all.
  check([
    [
      'a card table against the computer is a new table',
      old,
      (s) => moves.openCardTable(s, 'trix', true, 'home'),
      { ...fresh, tableGame: 'trix', soloTable: true, returnScreen: 'home' },
    ],
    [
      'a table joined by its code',
      old,
      (s) => moves.joinByCode(s, CODE),
      {
        tableContext: null,
        soloTable: false,
        joinNow: true,
        roomCodeToOpen: CODE,
        returnScreen: 'games',
      },
    ],
    [
      "a gathering's table belongs to the gathering",
      { tableGame: 'trix' },
      (s) => moves.openGatheringTable(s, context),
      { ...gatheringTable, tableGame: null },
    ],
    [
      'a table opened again from the library returns there',
      { screen: 'games' },
      (s) => moves.returnToTable(s, 'ludo', CODE),
      { screen: 'room', roomCodeToOpen: CODE, returnScreen: 'games' },
    ],
    [
      'no table is opened again while the gatherings are busy',
      { hubBusy: true },
      (s) => moves.returnToTable(s, 'ludo', CODE),
      { screen: 'home', roomCodeToOpen: null },
    ],
    [
      'a table returns to where it was opened',
      {
        screen: 'room',
        returnScreen: 'home',
        roomCodeToOpen: CODE,
        joinNow: true,
        soloTable: true,
      },
      moves.leaveRoom,
      { screen: 'home', roomCodeToOpen: null, joinNow: false, soloTable: false, openCode: null },
    ],
    [
      "a gathering's table returns to its gathering",
      gatheringTable,
      moves.leaveRoom,
      { screen: 'gatherings', openCode: 'ABCD2345', tableContext: null },
    ],
    [
      'the score book of a gathering returns to the gathering',
      { screen: 'scoreboard', scoreContext: { code: 'ABCD2345', guests: [] } },
      moves.leaveScoreBook,
      { screen: 'gatherings', openCode: 'ABCD2345', scoreContext: null },
    ],
    [
      'the score book of the home screen returns home',
      {},
      (s) => moves.leaveScoreBook(moves.openScoreBook(s, null, 'home')),
      { screen: 'home', openCode: null },
    ],
    [
      'the first tab opens the home screen',
      {},
      (s) => moves.selectTab(s, 'gatherings'),
      { screen: 'home' },
    ],
  ]);
});

describe('what a tile of the library opens', () => {
  // Takes the id first and the state later, so that `local('who')` is itself a move and fits into
  // a case.
  const local =
    (id: string): Move =>
    (state) =>
      moves.openFromGrid(state, { kind: 'local', id });
  // "challenge" has two meanings here: as the kind of a tile it opens the challenge by link, but
  // as the id of a local tile it opens the party screen as a duel. "number" shares that screen,
  // and only `partyMode` and `partyDuel` tell them apart. Several cases start with the opposite
  // value, such as `memoryDuel: true` before "memory-solo", to show that the move overwrites it.
  // An id without a screen, here "chess", stays on the home screen and is noted in
  // `comingSoonGame`.
  check([
    [
      'a table against the computer',
      {},
      (s) => moves.openFromGrid(s, { kind: 'solo', game: 'trix' }),
      { screen: 'room', soloTable: true },
    ],
    [
      'an online table',
      { returnScreen: 'home', roomCodeToOpen: CODE, soloTable: true },
      (s) => moves.openFromGrid(s, { kind: 'room', game: 'ludo' }),
      {
        screen: 'room',
        soloTable: false,
        roomCodeToOpen: null,
        tableGame: 'ludo',
        returnScreen: 'games',
      },
    ],
    [
      'challenge by link',
      { challengeCode: CODE },
      (s) => moves.openFromGrid(s, { kind: 'challenge' }),
      { screen: 'challenge', challengeCode: null },
    ],
    [
      'the vote game',
      {},
      local('who'),
      { screen: 'setup', voteGame: 'who', votePlayChoice: 'local' },
    ],
    [
      'a vote without the errors of the one before',
      { voteSetupError: true, customError: 'empty' },
      local('two'),
      { voteGame: 'two', voteSetupError: false, customError: null },
    ],
    [
      'score book',
      { scoreContext: { code: '', guests: [] } },
      local('scoreboard'),
      { scoreContext: null },
    ],
    ['memory for two', {}, local('memory'), { screen: 'memory', memoryDuel: true }],
    ['memory alone', { memoryDuel: true }, local('memory-solo'), { memoryDuel: false }],
    ['number', {}, local('number'), { screen: 'party', partyMode: 'number', partyDuel: false }],
    ['duel', {}, local('challenge'), { screen: 'party', partyMode: 'proverb', partyDuel: true }],
    ['charades', {}, local('charades'), { screen: 'timed', timedMode: 'charades' }],
    ['tawla', {}, local('tawla'), { screen: 'tawla' }],
    ['a game still to come', {}, local('chess'), { screen: 'home', comingSoonGame: 'chess' }],
  ]);

  test('no game of the library is still to come', () => {
    const tiles = SITUATIONS.flatMap((situation) => gridTiles(situation, { soloTables: true }));
    // Each tile is opened from `INITIAL`, not from the state after the previous tile, so one
    // result cannot hide or cause another. If the test fails, the remaining list names the games
    // concerned.
    const opened = tiles.map(({ open }) => moves.openFromGrid(INITIAL, open).comingSoonGame);
    expect(opened.filter(Boolean)).toEqual([]);
  });
});

describe('leaving a game and a failed screen', () => {
  // Sets both fields to the same screen, which is the condition under which `pressBack` calls
  // `exitFailedScreen`.
  const failed = (screen: RootState['screen'], more = {}) => ({
    screen,
    failedScreen: screen,
    ...more,
  });
  // `keepPlaying` withdraws only the question, while `leaveGame` also drops the round. A failed
  // screen is left without a question, even ludo, which otherwise asks. Home has nowhere else to
  // go, so it stays and only `boundaryResets` rises. A failed table of a gathering must also lose
  // its code and `joinNow`, or the next table would inherit them.
  check([
    [
      'the player keeps playing',
      { ...round, leaveTarget: 'games' },
      moves.keepPlaying,
      { ...round, leaveTarget: null },
    ],
    [
      'the player leaves',
      { ...round, leaveTarget: 'games' },
      moves.leaveGame,
      { screen: 'games', voteRound: null, leaveTarget: null },
    ],
    ['failed home', failed('home'), moves.exitFailedScreen, { screen: 'home', boundaryResets: 1 }],
    ['failed history', failed('history'), moves.exitFailedScreen, { screen: 'profile' }],
    ['failed ludo', failed('ludo'), moves.exitFailedScreen, { screen: 'games' }],
    [
      "failed gathering's table",
      failed('room', { tableContext: context, roomCodeToOpen: CODE, joinNow: true }),
      moves.exitFailedScreen,
      { screen: 'gatherings', tableContext: null, roomCodeToOpen: null, joinNow: false },
    ],
  ]);
});

describe('the back key', () => {
  // The `!` only satisfies the type: a null result would still fail the comparison. Screens that
  // return null have their own test below.
  const back: Move = (state) => pressBack(state)!;
  // Back steps that only replace `screen` make no tap, unlike those that go through `go` or
  // `leaveRoom`, where the cases expect 1.
  const silent = { taps: 0 };
  // The first two cases fix the order of the checks in `pressBack`: with `hubBusy` set in both,
  // the failed screen is left and the other one stays. The vote without a round shows that a
  // missing `voteRound` counts as unfinished, so the player is asked.
  check([
    [
      'leaves a failed screen, even while the gatherings are busy',
      { screen: 'ludo', failedScreen: 'ludo', hubBusy: true },
      back,
      { screen: 'games' },
    ],
    [
      'does nothing while the gatherings are busy',
      { screen: 'invite', hubBusy: true },
      back,
      { screen: 'invite' },
    ],
    [
      'is handed to the shedding game',
      { screen: 'shedding' },
      back,
      { screen: 'shedding', sheddingBackRequest: 1 },
    ],
    [
      'is handed to the form for a new gathering',
      { screen: 'create' },
      back,
      { createBackRequest: 1 },
    ],
    ['is handed to the score book', { screen: 'scoreboard' }, back, { scoreBackRequest: 1 }],
    [
      'leads from joining a table to the library',
      { screen: 'join' },
      back,
      { screen: 'games', taps: 1 },
    ],
    [
      'asks before it leaves ludo',
      { screen: 'ludo' },
      back,
      { screen: 'ludo', leaveTarget: 'games' },
    ],
    ['asks before it leaves a vote', round, back, { screen: 'round', leaveTarget: 'games' }],
    [
      'asks before it leaves a vote that has no round yet',
      { screen: 'round' },
      back,
      { leaveTarget: 'games' },
    ],
    ['leaves a finished vote without asking', voted, back, { screen: 'home', ...silent }],
    [
      'leads from the languages to the profile',
      { screen: 'language' },
      back,
      { screen: 'profile', ...silent },
    ],
    [
      'leads from the daily proverb to the library',
      { screen: 'daily' },
      back,
      { screen: 'games', ...silent },
    ],
    [
      'leads from the store to the home screen',
      { screen: 'store' },
      back,
      { screen: 'home', ...silent },
    ],
    [
      "leads from a gathering's table to the gathering",
      gatheringTable,
      back,
      { screen: 'gatherings', openCode: 'ABCD2345', taps: 1 },
    ],
  ]);

  test('is left to the screen itself or to the phone on some screens', () => {
    // These are the five screens for which `pressBack` returns null; a screen that gets or loses
    // its own handling of the key must be changed in both places.
    for (const screen of ['home', 'suggest', 'chain', 'timed', 'speed'] as const) {
      expect(pressBack({ ...INITIAL, screen })).toBeNull();
    }
  });
});
