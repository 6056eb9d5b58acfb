import { useEffect, useRef } from 'react';

import type { RootState } from '@/app/root/state';
import { leaveInvitationAddress } from '@/platform/address';

/** Whether an invitation is open, or the user is about to come back to one. */
function isAtInvitation(root: RootState): boolean {
  const { screen, tableContext, scoreContext, openCode, waitingCode } = root;
  const ofGathering = screen === 'room' ? tableContext : screen === 'scoreboard' && scoreContext;
  return screen === 'invite' || Boolean(ofGathering || openCode || waitingCode);
}

/**
 * Removes an invitation from the browser's address once the guest has left it, so that loading the
 * page again does not open it.
 */
export function useLeftInvitation(root: RootState): void {
  const { screen } = root;
  const isThere = isAtInvitation(root);
  const shown = useRef(screen);
  useEffect(() => {
    // The first screen stays visible while the invitation is being read, and the address must stay
    // until then.
    if (screen !== shown.current && !isThere) leaveInvitationAddress();
    shown.current = screen;
  }, [screen, isThere]);
}
