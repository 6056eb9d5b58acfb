import { useEffect, useState } from 'react';

import { onBackKey } from '@/platform/back-key';

/**
 * Returns what `PartyFrame` needs to let the players leave a game that is not saved. While it is
 * under way, they are asked first, also when they press the phone's back key.
 */
export function useLeaveQuestion(underWay: boolean, onExit: () => void) {
  const [leaving, setLeaving] = useState(false);
  useEffect(() => {
    if (!underWay) return;
    return onBackKey(() => {
      setLeaving(true);
      return true;
    });
  }, [underWay]);
  return {
    underWay,
    leaving,
    onBack: () => (underWay ? setLeaving(true) : onExit()),
    onStay: () => setLeaving(false),
    onExit,
  };
}
