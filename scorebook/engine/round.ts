import type { Suit, trix } from '@/cards/trick';
import type { TrixContract } from '@/contracts/table/trix';

/** The most points that can be typed for one side in one round. */
export const MAX_ROUND_POINTS = 9999;

export type TrixFacts =
  | ({ contract: 'king' } & trix.PenaltyCardTake)
  | { contract: 'queens'; queens: trix.QueenTakes }
  | { contract: 'queens' | 'diamonds' | 'tricks'; counts: number[] }
  /** The seats in the order in which they went out. */
  | { contract: 'ladder'; order: number[] };

export type TarneebFacts = {
  bidder: number;
  bid: number;
  trump: Suit | 'none';
  bidderTeamTricks: number;
};

export type FreeFacts = {
  /** By team, or by seat where everybody plays alone. */
  points: number[];
  wentOut?: number;
  label?: string;
};

export type RedealReason = 'trixTwos' | 'allPass' | 'bidsTooLow';

/** One round of a sheet. `king` or `dealer` is the seat whose turn it was. */
export type SheetRound = { id: string; at: string; editedAt?: string } & (
  | { kind: 'trix'; king: number; facts: TrixFacts }
  | { kind: 'trix-typed'; king: number; contract: TrixContract; points: number[] }
  | { kind: 'tarneeb'; dealer: number; facts: TarneebFacts }
  | { kind: 'fortyone'; dealer: number; facts: { bids: number[]; taken: number[] } }
  | { kind: 'free'; facts: FreeFacts }
  | { kind: 'redeal'; dealer: number; reason: RedealReason; bids?: number[] }
);

/**
 * What the players enter for a round. In forty-one, `bids` may be missing if the sheet already
 * holds them.
 */
export type RoundInput =
  | { kind: 'trix'; facts: TrixFacts }
  | { kind: 'trix-typed'; contract: TrixContract; points: number[] }
  | { kind: 'tarneeb'; facts: TarneebFacts }
  | { kind: 'fortyone'; facts: { taken: number[]; bids?: number[] } }
  | { kind: 'free'; facts: FreeFacts };

export type TrixRound = Extract<SheetRound, { kind: 'trix' | 'trix-typed' }>;

export const isTrixRound = (round: SheetRound): round is TrixRound =>
  round.kind === 'trix' || round.kind === 'trix-typed';

export const contractOf = (round: TrixRound): TrixContract =>
  round.kind === 'trix' ? round.facts.contract : round.contract;

export const isScored = (round: SheetRound): boolean => round.kind !== 'redeal';

/** The seat whose turn a round was: its king or its dealer; null if the round records neither. */
export function turnOf(round: SheetRound): number | null {
  if ('king' in round) return round.king;
  return 'dealer' in round ? round.dealer : null;
}
