import type { TrixContract } from '@/contracts/table/trix';

import type { IntroRoom } from './timeline';

/** A short note over the felt between contracts and deals. */
export type Interstitial =
  | { kind: 'call'; seat: number; contract: TrixContract }
  | { kind: 'kingdom'; seat: number; from: number }
  | { kind: 'hand'; dealer: number }
  | { kind: 'result'; contract: TrixContract; points: readonly number[] };

/** How long each note stays. */
export const INTERSTITIAL_MS: Record<Interstitial['kind'], number> = {
  call: 1300,
  kingdom: 1700,
  hand: 1500,
  result: 1800,
};

/** Returns the first note about a change of the table; null if there is nothing to tell. */
function interstitialFor(before: IntroRoom | null, after: IntroRoom): Interstitial | null {
  if (!before || before.code !== after.code || before.game !== after.game) return null;
  if (after.phase === 'finished' || after.game === 'color-cards') return null;
  return after.game === 'trix' ? trixNote(before, after) : tarneebNote(before, after);
}

function tarneebNote(before: IntroRoom, after: IntroRoom): Interstitial | null {
  const dealtAgain = after.settled > before.settled && after.phase !== 'hand-over';
  const passedOn = after.owner !== before.owner && after.phase === 'bidding';
  return dealtAgain || passedOn ? { kind: 'hand', dealer: after.owner } : null;
}

function trixNote(before: IntroRoom, after: IntroRoom): Interstitial | null {
  const { owner, contract, lastResult } = after;
  if (after.settled === before.settled + 1 && lastResult?.points.length === 4) {
    return { kind: 'result', ...lastResult };
  }
  if (owner !== before.owner) return { kind: 'kingdom', seat: owner, from: before.owner };
  if (contract && contract !== before.contract)
    return { kind: 'call', seat: owner, contract: contract as TrixContract };
  return null;
}

/**
 * Returns the notes about a change, in order: a result may be followed by a note on what came after
 * it.
 */
export function interstitialsFor(before: IntroRoom | null, after: IntroRoom): Interstitial[] {
  const first = interstitialFor(before, after);
  if (!before || !first) return [];
  if (first.kind !== 'result') return [first];
  const second = interstitialFor({ ...before, settled: after.settled }, after);
  return second ? [first, second] : [first];
}
