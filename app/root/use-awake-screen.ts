import { useEffect } from 'react';

import { hasClock, type ScreenName } from '@/app/screens';
import { watchForeground } from '@/platform/app-state';
import { awakeScreen } from '@/platform/keep-awake';
import { onTouch } from '@/platform/touches';

/**
 * Keeps the phone awake for longer on screens where the player could miss a turn, for example while
 * the phone lies on the table.
 */
export function useAwakeScreen(screen: ScreenName): void {
  const clocked = hasClock(screen);
  useEffect(() => {
    if (!clocked) return;
    const stopWatching = watchForeground((active) =>
      active ? awakeScreen.stayOn() : awakeScreen.letGo(),
    );
    const stopListening = onTouch(awakeScreen.stayOn);
    return () => {
      stopWatching();
      stopListening();
      awakeScreen.letGo();
    };
  }, [clocked]);
}
