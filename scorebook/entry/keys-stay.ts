import type { RoundEntryState } from '@/scorebook/engine/entry/state';

/**
 * A round is complete before the last finger has left the counters, the faces, the number pad or the number
 * of tricks. What comes in then must not push another key, or the button that records, under that finger.
 */
export function keysStay(entry: RoundEntryState): boolean {
  if (entry.kind !== 'trix') return true;
  return entry.typed || entry.order.length > 0 || entry.counts.some((count) => count !== null);
}
