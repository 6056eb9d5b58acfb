import type { SheddingCommand } from '@/cards/shedding';

import type { SheddingRenderModel, SheddingTurnModel } from './screen-models';

/** A move that the player asked for, and the revision of the table on which they saw it. */
export type SheddingMove = { expectedRevision: number } & (
  { type: 'play-card'; cardId: string } | { type: 'draw-card' | 'pass-turn' }
);

export type SheddingRefusal = 'busy' | 'storage' | 'covered' | 'stale' | 'rejected';

/** Whether the move was made; `model` is what the screen shows next. */
export type SheddingMoveResult =
  | { ok: true; model: SheddingRenderModel }
  | { ok: false; code: SheddingRefusal; model: SheddingRenderModel };

/** Whether the move is possible in the turn that the player saw. */
export function allowsMove({ hand, controls }: SheddingTurnModel, move: SheddingMove): boolean {
  switch (move.type) {
    case 'play-card':
      return hand.some(({ cardId, legal }) => legal && cardId === move.cardId);
    case 'draw-card':
      return controls.draw.enabled;
    case 'pass-turn':
      return controls.pass.enabled;
  }
}

type CommandBase = Pick<SheddingCommand, 'commandId' | 'gameId' | 'actorId' | 'ruleset'>;

export function commandOf(move: SheddingMove, base: CommandBase): SheddingCommand {
  const command = { ...base, expectedRevision: move.expectedRevision };
  return move.type === 'play-card'
    ? { ...command, type: move.type, payload: { cardId: move.cardId } }
    : { ...command, type: move.type, payload: {} };
}
