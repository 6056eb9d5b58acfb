import { useEffect } from 'react';

import { watchForeground } from '@/platform/app-state';
import { localXp } from '@/progression/local-xp/local-xp';

/** Games that were finished offline earn their points when the app comes to the foreground. */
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
