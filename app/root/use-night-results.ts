import { useEffect } from 'react';

import type { ScreenName } from '@/app/screens';
import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';
import { sheetEvenings } from '@/scorebook/evening/sheet-evenings';

const AGAIN_MS = 60_000;

/**
 * Sends the results that have not reached their evening yet, for example without a connection: on
 * each change of screen, when the app comes to the foreground and, until they have been sent, every
 * minute.
 */
export function useNightResults(screen: ScreenName): void {
  useEffect(
    () =>
      watchForeground((active) => {
        if (active) void sheetEvenings.send();
      }),
    [screen],
  );
  const { isBehind } = useObservable(sheetEvenings);
  usePolling(isBehind ? AGAIN_MS : null, () => void sheetEvenings.send());
}
