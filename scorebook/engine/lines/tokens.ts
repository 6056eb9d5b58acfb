import type { Suit } from '@/cards/trick';
import type { TrixContract } from '@/contracts/table/trix';
import type { RedealReason } from '@/scorebook/engine/round';
import type { RoundPoints } from '@/scorebook/engine/scoring/score-round';

type Card = { card: 'king' } | { card: 'queen'; suit: Suit };

/**
 * One fact of a round, independent of the language. `delta` is the points that it gave a player or
 * team.
 */
export type LineToken =
  | { kind: 'round'; qty: number }
  | { kind: 'king' | 'dealer'; seat: number }
  | { kind: 'contract' | 'typed'; contract: TrixContract }
  | { kind: 'points'; seat: number; delta: number }
  | { kind: 'points'; team: number; delta: number }
  /**
   * Who took a penalty card, who had doubled it, and, if both are the same player, who led the
   * trick.
   */
  | ({ kind: 'take' | 'double' | 'lead'; seat: number; delta?: number } & Card)
  /** When a player went out in the ladder: `qty` is 1 for the first. */
  | { kind: 'order'; seat: number; qty: number; delta: number }
  | { kind: 'count'; seat: number; qty: number }
  | { kind: 'bid'; seat: number; qty: number; suit: Suit | 'none' }
  /** The tricks that a team took. Its bid is in the token before this one. */
  | { kind: 'made' | 'broken'; qty: number; delta: number }
  | { kind: 'made' | 'broken'; seat: number; qty: number; taken: number; delta: number }
  | { kind: 'label'; text: string }
  | { kind: 'wentOut'; seat: number; delta: number }
  | { kind: 'redeal'; reason: RedealReason; qty?: number };

export type RoundDescription = RoundPoints & {
  /** In the order of the text. */
  tokens: LineToken[];
};
