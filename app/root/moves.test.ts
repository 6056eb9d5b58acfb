import { startGame } from '@/games/vote/rules';

import { pressBack } from './back-key';
import * as moves from './moves';
import { INITIAL, type RootState } from './state';

const CODE = '0123456789AB';
const context = { nuvraCode: 'ABCD2345', nuvraName: 'Friday', guests: [], myGuestId: null };
const gatheringTable = { screen: 'room', tableContext: context } as const;
const voting = startGame(['Lina', 'Omar', 'Sama'], 2);
const round = { screen: 'round', voteRound: voting } as const;
const voted = { screen: 'round', voteRound: { ...voting, phase: 'finished' } } as const;

type Case = [what: string, from: Partial<RootState>, move: Move, to: Partial<RootState>];
type Move = (state: RootState) => RootState;

const check = (cases: Case[]) =>
  test.each(cases)('%s', (_, from, move, to) => {
    expect(move({ ...INITIAL, ...from })).toMatchObject(to);
  });

describe('the rule behind every move', () => {
  const toStore: Move = (state) => moves.go(state, 'store');
  check([
    ['goes at once and is heard', {}, toStore, { screen: 'store', taps: 1 }],
    [
      'asks while a vote is running',
      round,
      toStore,
      { screen: 'round', leaveTarget: 'store', taps: 0 },
    ],
    ['goes after the last result', voted, toStore, { screen: 'store', leaveTarget: null }],
    ['never holds a move to the round', round, (s) => moves.go(s, 'round'), { leaveTarget: null }],
    ['drops the gathering of a table', gatheringTable, toStore, { tableContext: null }],
    [
      'keeps it on the way to the table',
      { tableContext: context },
      (s) => moves.go(s, 'room'),
      gatheringTable,
    ],
    [
      'forgets a failure elsewhere',
      { screen: 'home', failedScreen: 'home' },
      toStore,
      { failedScreen: null, boundaryResets: 1 },
    ],
    [
      'stays on a screen that failed',
      { screen: 'store', failedScreen: 'store' },
      toStore,
      { failedScreen: 'store', boundaryResets: 0 },
    ],
  ]);
});

describe('tables, score book and tabs', () => {
  const old = { tableContext: context, roomCodeToOpen: CODE, soloTable: true, joinNow: true };
  const fresh = { tableContext: null, roomCodeToOpen: null, screen: 'room' } as const;
  check([
    [
      'a card table alone',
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
      "a gathering's table",
      { tableGame: 'trix' },
      (s) => moves.openGatheringTable(s, context),
      { ...gatheringTable, tableGame: null },
    ],
    [
      'back to a table from the library',
      { screen: 'games' },
      (s) => moves.resumeTable(s, 'ludo', CODE),
      { screen: 'room', roomCodeToOpen: CODE, returnScreen: 'games' },
    ],
    [
      'not while the hub is busy',
      { hubBusy: true },
      (s) => moves.resumeTable(s, 'ludo', CODE),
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
      'the score book of a gathering returns there',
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
    ['the first tab is home', {}, (s) => moves.selectTab(s, 'gatherings'), { screen: 'home' }],
  ]);
});

describe('what a tile of the library opens', () => {
  const local =
    (id: string): Move =>
    (state) =>
      moves.openFromGrid(state, { kind: 'local', id });
  check([
    [
      'solo',
      {},
      (s) => moves.openFromGrid(s, { kind: 'solo', game: 'trix' }),
      { screen: 'room', soloTable: true },
    ],
    [
      'room',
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
    ['who', {}, local('who'), { screen: 'setup', voteGame: 'who', votePlayChoice: 'local' }],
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
});

describe('leaving a game and a failed screen', () => {
  const failed = (screen: RootState['screen'], more = {}) => ({
    screen,
    failedScreen: screen,
    ...more,
  });
  check([
    [
      'keep playing',
      { ...round, leaveTarget: 'games' },
      moves.keepPlaying,
      { ...round, leaveTarget: null },
    ],
    [
      'leave',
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
  const back: Move = (state) => pressBack(state)!;
  const silent = { taps: 0 };
  check([
    [
      'leaves a failed screen, busy or not',
      { screen: 'ludo', failedScreen: 'ludo', hubBusy: true },
      back,
      { screen: 'games' },
    ],
    ['waits for the hub', { screen: 'invite', hubBusy: true }, back, { screen: 'invite' }],
    [
      'is handed to the shedding game',
      { screen: 'shedding' },
      back,
      { screen: 'shedding', sheddingBackRequest: 1 },
    ],
    ['is handed to the wizard', { screen: 'create' }, back, { createBackRequest: 1 }],
    ['is handed to the score book', { screen: 'scoreboard' }, back, { scoreBackRequest: 1 }],
    ['join', { screen: 'join' }, back, { screen: 'games', taps: 1 }],
    ['ludo asks', { screen: 'ludo' }, back, { screen: 'ludo', leaveTarget: 'games' }],
    ['a vote asks', round, back, { screen: 'round', leaveTarget: 'games' }],
    ['a round without votes asks', { screen: 'round' }, back, { leaveTarget: 'games' }],
    ['a finished vote', voted, back, { screen: 'home', ...silent }],
    ['language', { screen: 'language' }, back, { screen: 'profile', ...silent }],
    ['daily', { screen: 'daily' }, back, { screen: 'games', ...silent }],
    ['store', { screen: 'store' }, back, { screen: 'home', ...silent }],
    [
      "a gathering's table",
      gatheringTable,
      back,
      { screen: 'gatherings', openCode: 'ABCD2345', taps: 1 },
    ],
  ]);

  test('is left to the screen itself, or to the phone', () => {
    for (const screen of ['home', 'suggest', 'chain', 'timed', 'speed'] as const) {
      expect(pressBack({ ...INITIAL, screen })).toBeNull();
    }
  });
});
