/*
 * Functions that each take the root state and return the next one without changing the old. Most
 * set the fields that the new screen opens with and then pass the result to `go`, which sets the
 * screen and can hold the move back while a vote is running. A held move waits in `leaveTarget`
 * until `leaveGame` or `keepPlaying` clears it. Tables and the score book store where to return,
 * and their leave functions prefer the gathering they came from.
 */
import { isTask, type ScreenName, type Tab } from '@/app/screens';
import type { RoomGame } from '@/contracts/table/games';
import type { TileOpen } from '@/games/library/tile';
import type { TimedMode } from '@/games/timed/rules';
import type { VoteMode } from '@/games/vote/rules';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';

import { NO_TABLE, type RootState } from './state';

/** Opens a screen. During a vote, the app first asks whether to leave it. */
export function go(state: RootState, target: ScreenName): RootState {
  const voting = state.voteRound !== null && state.voteRound.phase !== 'finished';
  // From 'round' to 'games' with an unfinished vote, only `leaveTarget` changes, to 'games'; the
  // screen stays and no tap is counted.
  if (voting && state.screen === 'round' && target !== 'round') {
    return { ...state, leaveTarget: target };
  }
  // If 'ludo' failed, opening 'home' clears the failure and raises `boundaryResets` by one, while
  // opening 'ludo' again leaves both as they are.
  const leavesFailure = state.failedScreen !== null && state.failedScreen !== target;
  return {
    ...state,
    screen: target,
    taps: state.taps + 1,
    leaveTarget: null,
    tableContext: target === 'room' ? state.tableContext : null,
    ...(leavesFailure && { failedScreen: null, boundaryResets: state.boundaryResets + 1 }),
  };
}

export function selectTab(state: RootState, tab: Tab): RootState {
  return go(state, tab === 'gatherings' ? 'home' : tab);
}

// Tables

export function openCardTable(
  state: RootState,
  game: RoomGame,
  soloTable: boolean,
  returnScreen: ScreenName,
): RootState {
  // `go` keeps `tableContext` when the target is 'room', so it is cleared here; otherwise
  // `leaveRoom` would lead to the gathering of an earlier table.
  const table = { tableContext: null, roomCodeToOpen: null, tableGame: game };
  return go({ ...state, ...table, soloTable, returnScreen }, 'room');
}

/** Opens an online table for a game that the player has open on one phone. */
export function playOnline(state: RootState, game: RoomGame): RootState {
  return go({ ...state, tableGame: game }, 'room');
}

/**
 * A context without a game sets `tableGame` to null, so the game of an earlier table does not
 * carry over.
 */
export function openGatheringTable(state: RootState, context: GatheringTableContext): RootState {
  return go({ ...state, tableContext: context, tableGame: context.game ?? null }, 'room');
}

export function joinByCode(state: RootState, code: string): RootState {
  const table = { tableContext: null, tableGame: null, soloTable: false };
  const joining = { roomCodeToOpen: code, joinNow: true };
  return go({ ...state, ...table, ...joining, returnScreen: 'games' }, 'room');
}

export function returnToTable(state: RootState, game: RoomGame, code: string): RootState {
  // While the hub is busy, the state comes back unchanged and no table opens.
  if (state.hubBusy) return state;
  const returnScreen = state.screen === 'games' ? 'games' : 'home';
  const table = { tableContext: null, tableGame: game, roomCodeToOpen: code };
  return go({ ...state, ...table, returnScreen }, 'room');
}

export function leaveRoom(state: RootState): RootState {
  const { tableContext, returnScreen } = state;
  const left = { ...state, ...NO_TABLE };
  // `tableContext` comes from the old state, because `go` clears it for every target but 'room'.
  if (!tableContext) return go(left, returnScreen);
  return go({ ...left, openCode: tableContext.nuvraCode }, 'gatherings');
}

// The score book

export function openScoreBook(
  state: RootState,
  scoreContext: GatheringScoreContext | null,
  returnScreen: ScreenName = state.returnScreen,
): RootState {
  return go({ ...state, scoreContext, returnScreen }, 'scoreboard');
}

export function leaveScoreBook(state: RootState): RootState {
  const { scoreContext, returnScreen } = state;
  // Without a score context, `openCode` becomes null, so the hub is not told to open a gathering.
  const left = { ...state, scoreContext: null, openCode: scoreContext?.code ?? null };
  return go(left, scoreContext ? 'gatherings' : returnScreen);
}

// The library and its games

export function openFromGrid(state: RootState, open: TileOpen): RootState {
  // Set before the switch because `openScoreBook` takes its default return screen from the state
  // it is given.
  const from: RootState = { ...state, returnScreen: 'games' };
  switch (open.kind) {
    case 'solo':
      return openCardTable(from, open.game, true, 'games');
    case 'room':
      return openCardTable(from, open.game, false, 'games');
    case 'challenge':
      return openChallenge(from, null);
    case 'local':
      return openLocalGame(from, open.id);
  }
}

function openLocalGame(state: RootState, id: string): RootState {
  switch (id) {
    case 'who':
    case 'two':
      // 'local' has to be written after `setupVote`, which resets `votePlayChoice` to null.
      return { ...setupVote(state, id), votePlayChoice: 'local' };
    case 'scoreboard':
      return openScoreBook(state, null);
    case 'memory':
    case 'memory-solo':
      return go({ ...state, memoryDuel: id === 'memory' }, 'memory');
    case 'proverb':
    case 'number':
    case 'challenge': {
      // 'number' gives number without a duel, 'proverb' gives proverb without one, and 'challenge'
      // gives proverb with a duel.
      const partyMode = id === 'number' ? 'number' : 'proverb';
      return go({ ...state, partyMode, partyDuel: id === 'challenge' }, 'party');
    }
    case 'yesno':
    case 'charades':
    case 'banned':
      return go({ ...state, timedMode: id satisfies TimedMode }, 'timed');
    case 'suggest':
    case 'daily':
    case 'write':
    case 'chain':
    case 'xo':
    case 'speed':
    case 'shedding':
    case 'domino':
    case 'ludo':
    case 'tawla':
      // These ids are also screen names, so each opens the screen of the same name.
      return go(state, id);
    default:
      // An id without a case keeps the current screen and counts no tap.
      return { ...state, comingSoonGame: id };
  }
}

export function setupVote(state: RootState, game: VoteMode): RootState {
  const noErrors = { voteSetupError: false, customError: null };
  return go({ ...state, ...noErrors, voteGame: game, votePlayChoice: null }, 'setup');
}

export function openChallenge(state: RootState, code: string | null): RootState {
  return go({ ...state, challengeCode: code }, 'challenge');
}

// Dialogs

export function askForAccount(state: RootState): RootState {
  return { ...state, gateVisible: true };
}

export function keepPlaying(state: RootState): RootState {
  return { ...state, leaveTarget: null };
}

/** Leaves the running game and opens the screen that the player wanted to go to. */
export function leaveGame(state: RootState): RootState {
  // Does not use `go`, which would hold the move back again while the round is unfinished. Without
  // a target, 'home' opens.
  return { ...state, voteRound: null, leaveTarget: null, screen: state.leaveTarget ?? 'home' };
}

/** Leaves a screen that has failed while it was drawn. */
export function exitFailedScreen(state: RootState): RootState {
  return {
    ...state,
    ...NO_TABLE,
    failedScreen: null,
    boundaryResets: state.boundaryResets + 1,
    tableGame: null,
    tableContext: null,
    screen: state.tableContext ? 'gatherings' : screenBehind(state.screen),
  };
}

function screenBehind(screen: ScreenName): ScreenName {
  // Both count as tasks, so without this check they would lead to 'games', as 'ludo' does.
  if (screen === 'language' || screen === 'history') return 'profile';
  return isTask(screen) ? 'games' : 'home';
}
