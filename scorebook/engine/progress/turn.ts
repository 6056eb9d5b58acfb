import { trixKingdom } from '@/cards/trick';
import type { TrixContract } from '@/contracts/table/trix';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { contractCount, progressOf, type SheetProgress } from './progress';

const { CONTRACTS_PER_KINGDOM, KINGDOMS, TRIX_CONTRACTS } = trixKingdom;
const ALL_CONTRACTS = KINGDOMS * CONTRACTS_PER_KINGDOM;

type Crown = {
  /** The seat that chooses the next contract. */
  king: number;
  /** Whether no kingdom is in progress, so that the players may choose the next king. */
  boundary: boolean;
  done: boolean;
};

export const hasContractsLeft = ({ contracts }: SheetProgress, seat: number): boolean =>
  contracts[seat].length < CONTRACTS_PER_KINGDOM;

/**
 * Returns who is king in the next contract. A king stays for five contracts; then comes the player
 * who was chosen, or the next one who has contracts left.
 */
export function crownAfter(
  progress: SheetProgress,
  { start, nextKing }: Pick<ScoreSheet, 'start' | 'nextKing'>,
): Crown {
  const { king } = progress;
  if (king === null) return { king: start, boundary: true, done: false };
  if (hasContractsLeft(progress, king)) return { king, boundary: false, done: false };

  const played = contractCount(progress);
  const chosen = nextKing?.atContract === played ? [nextKing.seat] : [];
  const next = [...chosen, ...[1, 2, 3].map((steps) => (king + steps) % 4)];
  return {
    king: next.find((seat) => hasContractsLeft(progress, seat)) ?? king,
    boundary: true,
    done: played === ALL_CONTRACTS,
  };
}

export const dealerAfter = (
  { deals }: SheetProgress,
  { start }: Pick<ScoreSheet, 'start'>,
): number => (start + deals) % 4;

export type SheetTurn =
  | {
      kind: 'trix';
      king: number;
      kingdom: number;
      contractNo: number;
      remaining: TrixContract[];
      boundary: boolean;
      done: boolean;
    }
  | {
      kind: 'deal';
      dealer: number;
      firstBidder: number;
      phase: 'bid' | 'bids' | 'tricks' | 'points';
      roundNo: number;
    }
  | { kind: 'free'; roundNo: number };

/** Whose turn it is, and what is played next. */
export function nextUp(sheet: ScoreSheet): SheetTurn {
  const progress = progressOf(sheet);
  const roundNo = progress.scored + 1;
  switch (GAME_SHAPES[sheet.game].firstTurn) {
    case null:
      return { kind: 'free', roundNo };
    case 'dealer': {
      const dealer = dealerAfter(progress, sheet);
      return {
        kind: 'deal',
        dealer,
        firstBidder: (dealer + 1) % 4,
        phase: phaseOf(sheet),
        roundNo,
      };
    }
    case 'king': {
      const { king, boundary, done } = crownAfter(progress, sheet);
      const finished = [0, 1, 2, 3].filter((seat) => !hasContractsLeft(progress, seat)).length;
      return {
        kind: 'trix',
        king,
        kingdom: Math.min(finished + 1, KINGDOMS),
        contractNo: Math.min(roundNo, ALL_CONTRACTS),
        remaining: TRIX_CONTRACTS.filter((one) => !progress.contracts[king].includes(one)),
        boundary,
        done,
      };
    }
  }
}

function phaseOf({ game, pending }: ScoreSheet) {
  if (game === 'tarneeb') return 'bid';
  if (game === 'baloot') return 'points';
  return pending ? 'tricks' : 'bids';
}
