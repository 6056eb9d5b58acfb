import { useEffect, useState } from 'react';

import { connection } from '@/account/gatherings/connection';
import { serviceClock } from '@/account/service-clock';
import type { Gathering } from '@/contracts/gathering';

import { eveningAt } from './evening-at';

/** How long a game takes, roughly. It belongs to the evening that is going on at its last round. */
const GAME_MS = 3_600_000;

async function findEvening(page: string | null): Promise<Gathering | null> {
  const client = await connection();
  // Home has read them already, unless a link has led here.
  const entries = client.latestEntries ?? (await client.list());
  const opened = entries.find(({ code }) => code === page)?.event ?? null;
  return eveningAt(entries, serviceClock.now() + GAME_MS, { page }) ?? opened;
}

/**
 * Returns the gathering at which a new game is played; null if there is none, or while that is not
 * known. `page` is the code of the gathering from whose page the score book was opened, or null.
 */
export function useEvening(page: string | null): Gathering | null {
  const [evening, setEvening] = useState<Gathering | null>(null);
  useEffect(() => {
    let isShown = true;
    const look = async () => {
      const found = await findEvening(page);
      if (isShown) setEvening(found);
    };
    void look().catch(() => undefined);
    return () => {
      isShown = false;
    };
  }, [page]);
  return evening;
}
