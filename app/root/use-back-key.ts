import { useEffect } from 'react';

import { onBackKey } from '@/platform/back-key';

import { pressBack } from './back-key';
import type { RootState } from './state';
import type { Move } from '../frame/Frame';

/**
 * Answers the phone's back key. The handler is registered anew with each screen, so that it is asked
 * before what the screen registered when it appeared.
 */
export function useBackKey(root: RootState, move: Move): void {
  useEffect(
    () =>
      onBackKey(() => {
        const handled = pressBack(root) !== null;
        if (handled) move((state) => pressBack(state) ?? state);
        return handled;
      }),
    [root, move],
  );
}
