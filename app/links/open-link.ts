import { parseChallengeCode, parseSharedLink } from '@/contracts/links';

import { go, openChallenge } from '../root/moves';
import type { RootState } from '../root/state';

/** Where a link that reached the app leads; a link that is not ours changes nothing. */
export function openLink(state: RootState, link: string, webOrigin: string): RootState {
  const target = parseSharedLink(link, webOrigin);
  if (!target) {
    const code = parseChallengeCode(link, webOrigin);
    return code ? openChallenge(leaveTable(state), code) : state;
  }

  const from: RootState = { ...state, soloTable: false, tableGame: null };
  switch (target.kind) {
    case 'invite':
      return go({ ...leaveTable(from), autoJoin: target.code }, 'home');
    case 'host':
      return go(leaveTable(from), 'gatherings');
    case 'challenge':
      return openChallenge(leaveTable(from), target.code);
    case 'game': {
      const table = { tableContext: null, roomCodeToOpen: target.code };
      return { ...from, ...table, leaveTarget: null, screen: 'room' };
    }
  }
}

/** A table left by a link must not be the one that the next game opens. */
function leaveTable(state: RootState): RootState {
  return state.screen === 'room' ? { ...state, roomCodeToOpen: null, joinNow: false } : state;
}
