import { useEffect, useRef } from 'react';

import { onBackKey } from '@/platform/back-key';

import { pressBack } from './back-key';
import type { Navigate, RootState } from './state';

/**
 * Handles the phone's back key. The newest handler is asked first. This one is registered anew with
 * each screen, so that only handlers which the screen adds later, for example for an open page,
 * come before it.
 */
export function useBackKey(root: RootState, move: Navigate): void {
  const latest = useRef(root);
  useEffect(() => {
    latest.current = root;
  }, [root]);

  // Without `hubBusy`: after each action, this listener would come before that of an open page.
  const { screen, voteRound, failedScreen, tableContext, returnScreen } = root;
  const phase = voteRound?.phase;
  useEffect(
    () =>
      onBackKey(() => {
        const handled = pressBack(latest.current) !== null;
        if (handled) move((state) => pressBack(state) ?? state);
        return handled;
      }),
    [move, screen, phase, failedScreen, tableContext, returnScreen],
  );
}
