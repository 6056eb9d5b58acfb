import { useEffect } from 'react';

import type { ScreenName } from '@/app/screens';
import { watchForeground } from '@/platform/app-state';
import { sheetEvenings } from '@/scorebook/sheet-evenings';

/** Results that found no line reach their evening while the player goes on through the app. */
export function useNightResults(screen: ScreenName): void {
  useEffect(
    () =>
      watchForeground((active) => {
        if (active) void sheetEvenings.send();
      }),
    [screen],
  );
}
