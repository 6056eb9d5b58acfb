import { z } from 'zod';

import type { RefusedRecord } from '@/games/session/local-session';
import type { KeyValueStore } from '@/platform/key-value-store';

export const LOCAL_DOMINO_UNREADABLE_KEY = 'lumora.local-domino-session.unreadable.v1';
const MAX_ENTRIES = 3;

const keptEntry = z.strictObject({ error: z.string(), raw: z.string() });
const kept = z.object({ entries: z.array(z.unknown()) });

/** Keeps a game that could not be read, so that it is not lost when the players discard it. */
export async function keepUnreadable(
  store: KeyValueStore,
  { error, raw }: RefusedRecord,
): Promise<void> {
  const entries = readEntries(await store.get(LOCAL_DOMINO_UNREADABLE_KEY));
  if (entries.some((entry) => entry.raw === raw)) return;
  const next = {
    kind: 'lumora-domino-unreadable',
    v: 1,
    entries: [{ error, raw }, ...entries].slice(0, MAX_ENTRIES),
  };
  await store.set(LOCAL_DOMINO_UNREADABLE_KEY, JSON.stringify(next));
}

function readEntries(text: string | null): RefusedRecord[] {
  try {
    return kept.parse(JSON.parse(text ?? '')).entries.flatMap((entry) => {
      const { data } = keptEntry.safeParse(entry);
      return data ? [data] : [];
    });
  } catch {
    return [];
  }
}
