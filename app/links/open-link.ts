import { go, openChallenge } from '@/app/root/moves';
import { NO_TABLE, type RootState } from '@/app/root/state';
import { isTask } from '@/app/screens';
import { isGatheringLink, parseChallengeCode, parseSharedLink } from '@/contracts/links';

/**
 * Returns the state after following a link that has reached the app. A link that is not the app's
 * own changes nothing.
 */
export function openLink(state: RootState, link: string, webOrigin: string): RootState {
  const target = parseSharedLink(link, webOrigin);
  if (!target) {
    const code = parseChallengeCode(link, webOrigin);
    if (code) return openChallenge(leaveTable(state), code);
    // For an incomplete link to a gathering, the home screen says that a part is missing. A game or
    // a half-planned gathering is not closed just for that message.
    const isFree = !isTask(state.screen) && state.screen !== 'create';
    return isFree && isGatheringLink(link, webOrigin) ? openInvitation(state, link) : state;
  }

  const from: RootState = { ...state, soloTable: false, tableGame: null };
  switch (target.kind) {
    case 'invite':
      return openInvitation(from, target.code);
    case 'host':
      return go(leaveTable(from), 'gatherings');
    case 'challenge':
      return openChallenge(leaveTable(from), target.code);
    case 'game': {
      const table = { tableContext: null, roomCodeToOpen: target.code, joinNow: false };
      return { ...from, ...table, leaveTarget: null, screen: 'room' };
    }
  }
}

const openInvitation = (state: RootState, autoJoin: string): RootState =>
  go({ ...leaveTable(state), autoJoin }, 'home');

const leaveTable = (state: RootState): RootState =>
  state.screen === 'room' ? { ...state, ...NO_TABLE } : state;
