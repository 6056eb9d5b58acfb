import { useEffect } from 'react';

import { watchForeground } from '@/platform/app-state';
import { localXp } from '@/progression/local-xp/local-xp';

/**
 * Sends the games that were finished offline when the app comes to the foreground, so that they
 * earn their points.
 */
export function useXpUpload(): void {
  useEffect(
    () =>
      watchForeground((active) => {
        if (active)
          void localXp()
            ?.flush()
            .catch(() => undefined);
      }),
    [],
  );
}
