import { useEffect, useState } from 'react';

import { onRefresh } from '@/packages/ui/refresh';
import { progressionClient, watchProgressionIdentity } from '@/progression/client';

import { MyLevel } from './my-level';

/**
 * Returns the signed-in player's level, or null if it is not known. It is read again when the user
 * changes, and when the page is pulled down to reload it.
 */
export function useMyLevel(): number | null {
  const [client] = useState(progressionClient);
  const [level, setLevel] = useState<number | null>(null);

  useEffect(() => {
    if (!client) return;
    const mine = new MyLevel(client);
    const ends = [
      mine.subscribe(() => setLevel(mine.snapshot().level)),
      watchProgressionIdentity(client, mine.restart),
      onRefresh(mine.read),
    ];
    void mine.read();
    return () => {
      mine.stop();
      for (const end of ends) end();
    };
  }, [client]);
  return level;
}
