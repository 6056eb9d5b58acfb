import { type PlayingCard, type Suit, SUITS } from '@/cards/trick/cards';
import { JACK, type LadderRow } from '@/cards/trick/trix/ladder';
import type { Size } from '@/packages/ui/layout';
import { cardIndex } from '@/table/play-layout';

export type LadderRows = Record<Suit, LadderRow | null>;

const ACE = 14;
const NARROWEST = 26;
const heightOf = (width: number) => Math.round(1.4 * width);

/** Returns the ranks that already lie in a suit. No screen uses it. */
export const ladderRun = (run: LadderRow | null): number[] =>
  run ? Array.from({ length: run.high - run.low + 1 }, (_, index) => run.low + index) : [];

/** Returns the suits and ranks of the hand's cards that can be laid now. */
export function ladderTargets(
  board: LadderRows,
  hand: readonly (PlayingCard & { legal: boolean })[],
): PlayingCard[] {
  return hand
    .filter(({ suit, rank, legal }) => {
      const run = board[suit];
      return legal && (run ? rank === run.low - 1 || rank === run.high + 1 : rank === JACK);
    })
    .map(({ suit, rank }) => ({ suit, rank }));
}

/**
 * Measures four columns in which each of the thirteen ranks has a fixed place. No screen uses it.
 */
export function ladderColumns({ width, height }: Size) {
  const col = Math.min(60, Math.floor(width / 4));
  const w = Math.max(NARROWEST, Math.min(48, col - 6));
  const card = { w, h: heightOf(w) };
  return { col, card, length: Math.min(height, 288 + card.h) };
}

/** Returns how far down in a column of `ladderColumns` a rank lies. No screen uses it. */
export const ladderOffset = (rank: number, length: number, cardHeight: number): number =>
  Math.round(((ACE - rank) * (length - cardHeight)) / 12);

/**
 * Measures four columns that have room only for the cards on the board and those that can be laid
 * next. The cards shrink where they would otherwise hide each other's ranks. No screen uses it.
 */
export function ladderLayout(
  board: LadderRows,
  targets: readonly PlayingCard[],
  { width, height }: Size,
) {
  const runs = SUITS.flatMap((suit) => board[suit] ?? []);
  const ranks = [
    ...runs.flatMap(({ low, high }) => [low, high]),
    ...targets.map(({ rank }) => rank),
  ];
  const above = Math.max(1, ...ranks.map((rank) => rank - JACK));
  const below = Math.max(1, ...ranks.map((rank) => JACK - rank));

  const col = Math.min(62, Math.floor(width / 4));
  const stepOf = (w: number) => {
    const fit = Math.floor((height - heightOf(w)) / (above + below));
    return Math.max(12, Math.min(Math.max(34, cardIndex(w).full + 3), fit));
  };
  let w = Math.max(NARROWEST, Math.min(50, col - 6));
  while (stepOf(w) < cardIndex(w).rank + 2 && w > NARROWEST) {
    w = Math.max(NARROWEST, w - 2);
  }

  const card = { w, h: heightOf(w) };
  const step = stepOf(w);
  const jackY = above * step;
  return {
    col,
    card,
    step,
    jackY,
    length: Math.min(height, jackY + below * step + card.h),
    offset: (rank: number) => jackY + (JACK - rank) * step,
  };
}
