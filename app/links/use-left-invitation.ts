import { useEffect, useRef } from 'react';

import type { RootState } from '@/app/root/state';
import { leaveInvitationAddress } from '@/platform/address';

/** Whether an invitation is open, or the user is about to come back to one. */
function isAtInvitation(root: RootState): boolean {
  const { screen, tableContext, scoreContext, openCode, waitingCode } = root;
  const ofGathering = screen === 'room' ? tableContext : screen === 'scoreboard' && scoreContext;
  return screen === 'invite' || Boolean(ofGathering || openCode || waitingCode);
}

/** Has a browser that loads the page again open an invitation only until its guest has left it. */
export function useLeftInvitation(root: RootState): void {
  const { screen } = root;
  const isThere = isAtInvitation(root);
  const shown = useRef(screen);
  useEffect(() => {
    // The first screen stays while the invitation is read.
    if (screen !== shown.current && !isThere) leaveInvitationAddress();
    shown.current = screen;
  }, [screen, isThere]);
}
