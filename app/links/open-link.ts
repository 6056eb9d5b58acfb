import { go, openChallenge } from '@/app/root/moves';
import type { RootState } from '@/app/root/state';
import { isTask } from '@/app/screens';
import { isGatheringLink, parseChallengeCode, parseSharedLink } from '@/contracts/links';

/** Where a link that reached the app leads; a link that is not ours changes nothing. */
export function openLink(state: RootState, link: string, webOrigin: string): RootState {
  const target = parseSharedLink(link, webOrigin);
  if (!target) {
    const code = parseChallengeCode(link, webOrigin);
    if (code) return openChallenge(leaveTable(state), code);
    // Home says that a part of the link is missing. A game or a half-planned gathering is not closed
    // only to show that message.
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

/** A table left by a link must not be the one that the next game opens. */
function leaveTable(state: RootState): RootState {
  if (state.screen !== 'room') return state;
  return { ...state, roomCodeToOpen: null, soloTable: false, joinNow: false };
}
