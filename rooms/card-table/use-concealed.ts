import { useEffect, useState } from 'react';

import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { watchForeground } from '@/platform/app-state';

/**
 * The seats whose cards were on screen when the app went to the background. Kept outside the hook,
 * because the table is unmounted until the app is back.
 */
const covered = new Set<string>();

/**
 * Whether the player's own cards are hidden: from when the app goes to the background until the
 * player taps to see them. `seat` names the table and the player, so that the cards are still
 * hidden when the table is mounted again.
 */
export function useConcealed(seat?: string): [boolean, (concealed: boolean) => void] {
  const [concealed, setConcealed] = useState(() => seat !== undefined && covered.has(seat));
  // The cards appear where the button to show them was: a double tap on it must not play one.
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
