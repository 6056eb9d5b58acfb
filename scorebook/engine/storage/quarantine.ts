import { z } from 'zod';

import type { KeyValueStore } from '@/platform/key-value-store';

export const SCORE_SHEET_UNREADABLE_KEY = 'score-sheet.unreadable.v1';
const MAX_ENTRIES = 3;

const setAside = z.strictObject({ key: z.string(), error: z.unknown(), raw: z.string() });
const stored = z.object({ entries: z.array(z.unknown()) });

type Unreadable = z.infer<typeof setAside>;

/** Keeps a copy of a text that could not be read, the newest ones first. */
export async function quarantine(store: KeyValueStore, unreadable: Unreadable): Promise<void> {
  const entries = readEntries(await store.get(SCORE_SHEET_UNREADABLE_KEY));
  const { key, raw } = unreadable;
  if (entries.some((entry) => entry.key === key && entry.raw === raw)) return;
  const next = {
    kind: 'lumora-score-sheet-unreadable',
    schemaVersion: 1,
    entries: [unreadable, ...entries].slice(0, MAX_ENTRIES),
  };
  await store.set(SCORE_SHEET_UNREADABLE_KEY, JSON.stringify(next));
}

function readEntries(text: string | null): Unreadable[] {
  try {
    return stored.parse(JSON.parse(text ?? '')).entries.flatMap((entry) => {
      const { data } = setAside.safeParse(entry);
      return data ? [data] : [];
    });
  } catch {
    return [];
  }
}
