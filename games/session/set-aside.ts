import { z } from 'zod';

import type { KeyValueStore } from '@/platform/key-value-store';

const MAX_ENTRIES = 3;

const unreadable = z.object({ key: z.string().optional(), error: z.unknown(), raw: z.string() });
const stored = z.object({ entries: z.array(z.unknown()) });

/** A text that could not be read. `key` says where it was stored, if the store holds several. */
export type Unreadable = z.infer<typeof unreadable>;

/**
 * Copies an unreadable text to `key`, so that its data is not lost when the original is replaced.
 * Only the latest `MAX_ENTRIES` copies are kept.
 */
export async function setAside(
  store: KeyValueStore,
  key: string,
  heading: Record<string, string | number>,
  refused: Unreadable,
): Promise<void> {
  const entries = readEntries(await store.get(key));
  if (entries.some((entry) => entry.key === refused.key && entry.raw === refused.raw)) return;
  const next = { ...heading, entries: [refused, ...entries].slice(0, MAX_ENTRIES) };
  await store.set(key, JSON.stringify(next));
}

function readEntries(text: string | null): Unreadable[] {
  try {
    const { entries } = stored.parse(JSON.parse(text ?? ''));
    return entries.flatMap((entry) => unreadable.safeParse(entry).data ?? []);
  } catch {
    return [];
  }
}
