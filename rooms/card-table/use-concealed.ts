import { useEffect, useState } from 'react';

import { watchForeground } from '@/platform/app-state';

/**
 * The seats whose cards have been hidden since the app went to the background. Kept outside the
 * hook, because the table is unmounted until the app is back.
 */
const covered = new Set<string>();

/**
 * Returns whether the player's own cards are hidden, and the function to hide or show them. They
 * are also hidden when the app goes to the background. `seat` names the table and the player, so
 * that the cards are still hidden when the table is mounted again.
 */
export function useConcealed(seat: string): [boolean, (concealed: boolean) => void] {
  const [concealed, setConcealed] = useState(() => covered.has(seat));
  useEffect(
    () =>
      watchForeground((active) => {
        if (active) return;
        setConcealed(true);
        covered.add(seat);
      }),
    [seat],
  );
  const show = (next: boolean) => {
    setConcealed(next);
    if (!next) covered.delete(seat);
  };
  return [concealed, show];
}
