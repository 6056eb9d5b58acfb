import { useEffect, useState } from 'react';

import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { watchForeground } from '@/platform/app-state';

/** The tables that were left with the player's cards open. A covered app shows no table at all. */
const covered = new Set<string>();

/**
 * Whether the player's own cards are covered: whenever the app is left, until the player looks.
 * `seat` names a table and a chair at it, and is remembered while no table is shown.
 */
export function useConcealed(seat?: string): [boolean, (concealed: boolean) => void] {
  const [concealed, setConcealed] = useState(() => seat !== undefined && covered.has(seat));
  // Where the button was to show them, the cards come.
  useTapGuard(concealed);
  useEffect(
    () =>
      watchForeground((active) => {
        if (active) return;
        setConcealed(true);
        if (seat) covered.add(seat);
      }),
    [seat],
  );
  const show = (next: boolean) => {
    setConcealed(next);
    if (seat && !next) covered.delete(seat);
  };
  return [concealed, show];
}
