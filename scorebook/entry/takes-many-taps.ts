import type { RoundEntryState } from '@/scorebook/engine/entry/state';

/**
 * A round is often complete between two taps on a counter, a face or the number pad. Whatever comes in or
 * goes then must not push another key under the finger.
 */
export function takesManyTaps(entry: RoundEntryState): boolean {
  if (entry.kind !== 'trix') return entry.kind !== 'tarneeb';
  return entry.typed || entry.order.length > 0 || entry.counts.some((count) => count !== null);
}
