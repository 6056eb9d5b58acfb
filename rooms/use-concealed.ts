import { useEffect, useState } from 'react';

import { watchForeground } from '@/platform/app-state';

/** Whether the player's own cards are covered: whenever the app is left, until the player looks. */
export function useConcealed(): [boolean, (concealed: boolean) => void] {
  const [concealed, setConcealed] = useState(false);
  useEffect(
    () =>
      watchForeground((active) => {
        if (!active) setConcealed(true);
      }),
    [],
  );
  return [concealed, setConcealed];
}
