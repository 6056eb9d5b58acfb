import type { SheddingCardIdentity, SheddingOutcome } from '@/cards/shedding';

import type { SheddingSeat, SheddingTableModel } from './table-model';

type Pressable = { accessibilityRole: 'button'; accessibilityState: { disabled: boolean } };
type Control = Pressable & { enabled: boolean };

/** A card of the hand that is open on this phone; `legal` when it may be played now. */
export type SheddingHandEntry = SheddingCardIdentity & { cardId: string; legal: boolean };
export type SheddingHandCardModel = SheddingHandEntry & Pressable;

/** What a player holds and may do now. */
export type SheddingOptions = { hand: SheddingHandEntry[]; canDraw: boolean; canPass: boolean };

/** The page that hides all hands until the player whose turn it is opens theirs. */
export type SheddingCoverModel = {
  screen: 'cover';
  table: SheddingTableModel;
  nextPlayer: SheddingSeat;
  revealControl: Pressable;
};

export type SheddingTurnModel = {
  screen: 'turn';
  table: SheddingTableModel;
  viewer: SheddingSeat;
  hand: SheddingHandCardModel[];
  controls: Record<'draw' | 'pass' | 'cover', Control>;
};

export type SheddingResultsModel = {
  screen: 'results';
  table: SheddingTableModel;
  reason: SheddingOutcome['reason'];
  winners: SheddingSeat[];
};

export type SheddingRenderModel = SheddingCoverModel | SheddingTurnModel | SheddingResultsModel;

const pressable = (enabled: boolean): Pressable => ({
  accessibilityRole: 'button',
  accessibilityState: { disabled: !enabled },
});
const control = (enabled: boolean): Control => ({ enabled, ...pressable(enabled) });

export function createSheddingCoverModel(table: SheddingTableModel): SheddingCoverModel {
  const { currentPlayer, phase } = table;
  if (!currentPlayer || phase !== 'playing') throw new Error('invalid_cover');
  return { screen: 'cover', table, nextPlayer: currentPlayer, revealControl: pressable(true) };
}

type Turn = {
  table: SheddingTableModel;
  viewer: SheddingSeat;
  cards: readonly SheddingHandEntry[];
  canDraw: boolean;
  canPass: boolean;
};

/** Shows the viewer's hand, so the caller must have checked that this player may see it. */
export function createSheddingTurnModel(turn: Turn): SheddingTurnModel {
  const { table, viewer, cards, canDraw, canPass } = turn;
  return {
    screen: 'turn',
    table,
    viewer,
    hand: cards.map((card) => ({ ...card, ...pressable(card.legal) })),
    controls: { draw: control(canDraw), pass: control(canPass), cover: control(true) },
  };
}

export function createSheddingResultsModel(table: SheddingTableModel): SheddingResultsModel {
  const { outcome, phase } = table;
  if (!outcome || phase !== 'finished') throw new Error('invalid_results');
  return { screen: 'results', table, ...outcome };
}

/**
 * Returns the page to show for a table. It contains a hand only if the `options` of the player
 * whose turn it is are given.
 */
export function createSheddingRenderModel(
  table: SheddingTableModel,
  options: SheddingOptions | null,
): SheddingRenderModel {
  if (table.phase === 'finished') return createSheddingResultsModel(table);
  const viewer = table.currentPlayer;
  if (!options || !viewer) return createSheddingCoverModel(table);
  const { hand, canDraw, canPass } = options;
  return createSheddingTurnModel({ table, viewer, cards: hand, canDraw, canPass });
}
