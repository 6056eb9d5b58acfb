import { useEffect } from 'react';

import type { ScreenName } from '@/app/screens';
import { watchForeground } from '@/platform/app-state';
import { sheetEvenings } from '@/scorebook/evening/sheet-evenings';

/**
 * Sends the results that have not reached their evening yet, for example without a connection: on
 * each change of screen, and when the app comes to the foreground.
 */
export function useNightResults(screen: ScreenName): void {
  useEffect(
    () =>
      watchForeground((active) => {
        if (active) void sheetEvenings.send();
      }),
    [screen],
  );
}
