/*
 * Reads the card face and the outcome, which stored states and public events have in common, so
 * that both decoders apply the same rules to them.
 */
import {
  assertInput,
  exactList,
  exactRecord,
  isPlainRecord,
  oneOf,
  playerId,
  wholeNumber,
} from '@/cards/kernel';

import { SHEDDING_ACTIONS, SHEDDING_CATEGORIES, type SheddingCardIdentity } from './deck';
import type { SheddingOutcome } from './state';

export function readIdentity(value: unknown): SheddingCardIdentity {
  // Picks the one field allowed besides `category` and `kind`. Whatever is not a number card is
  // read as an action card, and `oneOf` then refuses a wrong kind.
  const face = isPlainRecord(value) && value.kind === 'number' ? 'rank' : 'action';
  const raw = exactRecord(value, ['category', 'kind', face]);
  const category = oneOf(raw.category, SHEDDING_CATEGORIES);
  return face === 'rank'
    ? { category, kind: 'number', rank: wholeNumber(raw[face], 1, 10) }
    : { category, kind: oneOf(raw.kind, ['action']), action: oneOf(raw[face], SHEDDING_ACTIONS) };
}

export function readOutcome(value: unknown): SheddingOutcome | null {
  if (value === null) return null;
  const { reason, winnerPlayerIds } = exactRecord(value, ['reason', 'winnerPlayerIds']);
  // Several players can win with equally few cards, but nobody may be listed twice.
  const winners = exactList(winnerPlayerIds, 1, Infinity).map(playerId);
  assertInput(new Set(winners).size === winners.length);
  return { reason: oneOf(reason, ['shed', 'exhausted', 'bounded']), winnerPlayerIds: winners };
}
