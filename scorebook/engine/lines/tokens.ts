import type { Suit, trixKingdom } from '@/cards/trick';
import type { RedealReason } from '@/scorebook/engine/round';
import type { RoundPoints } from '@/scorebook/engine/scoring/score-round';

type Card = { card: 'king' } | { card: 'queen'; suit: Suit };

/** One fact of a round, in no language. `delta` is what it changed in somebody's points. */
export type LineToken =
  | { kind: 'round'; qty: number }
  | { kind: 'king' | 'dealer'; seat: number }
  | { kind: 'contract' | 'typed'; contract: trixKingdom.TrixContract }
  | { kind: 'points'; seat: number; delta: number }
  | { kind: 'points'; team: number; delta: number }
  /** Who took a penalty card, who had doubled it, and who led the trick in which its holder took it. */
  | ({ kind: 'take' | 'double' | 'lead'; seat: number; delta?: number } & Card)
  /** A place in the ladder. */
  | { kind: 'order'; seat: number; qty: number; delta: number }
  | { kind: 'count'; seat: number; qty: number }
  | { kind: 'bid'; seat: number; qty: number; suit: Suit | 'none' }
  /** Of a team: the tricks that it took for the bid before this. */
  | { kind: 'made' | 'broken'; qty: number; delta: number }
  | { kind: 'made' | 'broken'; seat: number; qty: number; taken: number; delta: number }
  | { kind: 'label'; text: string }
  | { kind: 'wentOut'; seat: number; delta: number }
  | { kind: 'redeal'; reason: RedealReason; qty?: number };

export type RoundDescription = RoundPoints & {
  /** In the order in which they read. */
  tokens: LineToken[];
};
