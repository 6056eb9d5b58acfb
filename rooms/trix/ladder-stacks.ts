import { type PlayingCard, type Suit, SUITS } from '@/cards/trick/cards';
import { JACK, type LadderRow } from '@/cards/trick/trix/ladder';
import { ladderPresentationScale, type Size } from '@/packages/ui/layout';
import type { CardSize } from '@/table/geometry';
import { cardIndex } from '@/table/play-layout';
import type { LadderRows } from '@/table/trick/ladder-layout';

/** The rows of the ladder, from the top down. A row that no column uses takes no space. */
const ROWS = ['up', 'high', 'moreAbove', 'jack', 'moreBelow', 'low', 'down'] as const;
type Row = (typeof ROWS)[number];

export type LadderEntry = { row: Row } & (
  | { kind: 'card'; rank: number; end: 'high' | 'jack' | 'low' }
  /** Where the player could lay a card from their hand. */
  | { kind: 'target'; rank: number }
  /** The cards between the jack and an end, of which only the number is shown. */
  | { kind: 'more'; side: 'above' | 'below'; count: number; low: number; high: number }
  /** The suit's jack has not been played yet. */
  | { kind: 'empty' }
);

/**
 * Returns what the column of a suit shows, from the top down. `ranks` are those that the player
 * could lay now.
 */
export function ladderColumn(run: LadderRow | null, ranks: readonly number[]): LadderEntry[] {
  if (!run) {
    return [
      ranks.includes(JACK)
        ? { row: 'jack', kind: 'target', rank: JACK }
        : { row: 'jack', kind: 'empty' },
    ];
  }
  const { low, high } = run;
  const column: LadderEntry[] = [];
  const target = (row: Row, rank: number) => {
    if (ranks.includes(rank)) column.push({ row, kind: 'target', rank });
  };

  target(high > JACK ? 'up' : 'high', high + 1);
  if (high > JACK) column.push({ row: 'high', kind: 'card', rank: high, end: 'high' });
  if (high > JACK + 1) {
    const hidden = { count: high - JACK - 1, low: JACK + 1, high: high - 1 };
    column.push({ row: 'moreAbove', kind: 'more', side: 'above', ...hidden });
  }
  column.push({ row: 'jack', kind: 'card', rank: JACK, end: 'jack' });
  if (low < JACK - 1) {
    const hidden = { count: JACK - low - 1, low: low + 1, high: JACK - 1 };
    column.push({ row: 'moreBelow', kind: 'more', side: 'below', ...hidden });
  }
  if (low < JACK) column.push({ row: 'low', kind: 'card', rank: low, end: 'low' });
  target(low < JACK ? 'down' : 'low', low - 1);
  return column;
}

/** The height of a row that only tells how many cards are hidden there. */
export const MARKER = 18;
const NARROWEST = 30;

type LadderStacks = {
  col: number;
  card: CardSize;
  /** The distance from one row of cards to the next. */
  step: number;
  length: number;
  jackY: number;
  columns: Record<Suit, (LadderEntry & { y: number })[]>;
};

/** Lays the columns into a box: the cards shrink first, then they move closer together. */
function ladderStacks(
  board: LadderRows,
  targets: readonly PlayingCard[],
  suits: readonly Suit[],
  { width, height }: Size,
): LadderStacks {
  const scale = ladderPresentationScale(width, height);
  const col = Math.min(Math.round(66 * scale), Math.floor(width / 4));
  const entries = suits.map((suit) => {
    const ranks = targets.filter((card) => card.suit === suit).map(({ rank }) => rank);
    return [suit, ladderColumn(board[suit], ranks)] as const;
  });
  const rows = ROWS.filter((row) => entries.some(([, column]) => column.some(isIn(row))));

  const cardOf = (w: number): CardSize => ({ w, h: Math.round(w * 1.4) });
  const stepOf = (w: number) => cardIndex(w).full + 4;
  const laid = (card: CardSize, step: number) => {
    const tops = new Map<Row, number>();
    let top = 0;
    for (const row of rows) {
      tops.set(row, top);
      top += isMarker(row) ? MARKER : step;
    }
    return { card, step, tops, length: tops.get(rows.at(-1)!)! + card.h };
  };

  let w = Math.max(NARROWEST, Math.min(Math.round(50 * scale), col - 8));
  let layout = laid(cardOf(w), stepOf(w));
  while (layout.length > height && w > NARROWEST) {
    w -= 2;
    layout = laid(cardOf(w), stepOf(w));
  }
  if (layout.length > height) {
    const steps = Math.max(1, rows.slice(0, -1).filter((row) => !isMarker(row)).length);
    const tight = layout.step - (layout.length - height) / steps;
    layout = laid(layout.card, Math.floor(Math.max(cardIndex(w).rank + 2, tight)));
  }

  const { tops, ...measures } = layout;
  const placed = entries.map(([suit, column]) => [
    suit,
    column.map((entry) => ({
      ...entry,
      y: tops.get(entry.row)! + (entry.kind === 'more' ? 1 : 0),
    })),
  ]);
  return { col, ...measures, jackY: tops.get('jack')!, columns: Object.fromEntries(placed) };
}

const isIn = (row: Row) => (entry: LadderEntry) => entry.row === row;
const isMarker = (row: Row) => row === 'moreAbove' || row === 'moreBelow';

/** The height that a speech bubble needs above the board. */
const LADDER_SPEECH_SPACE = 56;

/**
 * Lays out the board, with space above it for a speech bubble and a note if the box is high enough.
 */
export function ladderWithSpeech(
  board: LadderRows,
  targets: readonly PlayingCard[],
  suits: readonly Suit[],
  { width, height }: Size,
  note = 0,
) {
  const { length: least } = ladderStacks(board, targets, suits, { width, height: 0 });
  const noteSpace = height >= least + note ? note : 0;
  const rest = Math.max(0, height - noteSpace);
  const speechSpace = rest - least >= LADDER_SPEECH_SPACE ? LADDER_SPEECH_SPACE : 0;
  const layout = ladderStacks(board, targets, suits, { width, height: rest - speechSpace });
  return { speechSpace, noteSpace, layout };
}

/** Whether there is room for a speech bubble over the board. */
export const ladderLeavesSpeech = (
  board: LadderRows,
  targets: readonly PlayingCard[],
  box: Size,
): boolean => ladderWithSpeech(board, targets, SUITS, box).speechSpace > 0;
