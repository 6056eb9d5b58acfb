/*
 * Maps a press of the back key to the next root state. Some screens are left at once, some first
 * ask through `leaveTarget`, and others handle the press themselves. The caller must tell null,
 * which passes the key on, from an unchanged state, which uses it up.
 */
import { exitFailedScreen, go, leaveRoom } from './moves';
import type { RootState } from './state';

/**
 * Returns the state after a press of the back key, or null if the screen's own handler or the
 * system must handle it.
 */
export function pressBack(state: RootState): RootState | null {
  // Must come before the check of `hubBusy`, or a failed screen could not be left while that is
  // set.
  if (state.failedScreen === state.screen) return exitFailedScreen(state);
  if (state.hubBusy) return state;

  switch (state.screen) {
    case 'home':
    case 'suggest':
    case 'chain':
    case 'timed':
    case 'speed':
      return null;
    // A counter rather than a flag, so that a second press is again a change the screen can
    // notice.
    case 'shedding':
      return { ...state, sheddingBackRequest: state.sheddingBackRequest + 1 };
    case 'create':
      return { ...state, createBackRequest: state.createBackRequest + 1 };
    case 'scoreboard':
      return { ...state, scoreBackRequest: state.scoreBackRequest + 1 };
    case 'join':
      return go(state, 'games');
    case 'room':
      return leaveRoom(state);
    case 'memory':
    case 'ludo':
    case 'domino':
    case 'tawla':
    case 'xo':
    case 'write':
    case 'party':
      return { ...state, leaveTarget: 'games' };
    case 'round':
      return state.voteRound?.phase === 'finished'
        ? { ...state, screen: 'home' }
        : { ...state, leaveTarget: 'games' };
    case 'language':
    case 'history':
      return { ...state, screen: 'profile' };
    case 'challenge':
    case 'daily':
    case 'setup':
      return { ...state, screen: 'games' };
    case 'gatherings':
    case 'invite':
    case 'games':
    case 'store':
    case 'profile':
      return { ...state, screen: 'home' };
  }
}
