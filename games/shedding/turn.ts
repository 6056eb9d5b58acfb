import { actorPlayer } from '@/cards/kernel';
import {
  cardIdentity,
  handZone,
  projectSheddingForViewer,
  type SheddingCommand,
  type SheddingState,
  type SheddingView,
  validateSheddingCommand,
} from '@/cards/shedding';

import type { SheddingOptions } from './screen-models';

/** Returns the game as this player sees it or, if `playerId` is null, as everybody may see it. */
export function viewOf(state: SheddingState, playerId: string | null): SheddingView {
  const projected = projectSheddingForViewer(
    state,
    playerId === null
      ? { claim: { kind: 'spectator' }, principal: { kind: 'anonymous' } }
      : { claim: { kind: 'player', playerId }, principal: actorPlayer(playerId) },
  );
  if (!projected.ok) throw projected.error;
  return projected.view;
}

type Move = Pick<Extract<SheddingCommand, { type: 'play-card' }>, 'type' | 'payload'> | OtherMove;
type OtherMove = Pick<Exclude<SheddingCommand, { type: 'play-card' }>, 'type' | 'payload'>;

/**
 * Returns a player's hand and what they may do now, by asking the rules about each possible move.
 */
export function optionsOf(state: SheddingState, actorId: string): SheddingOptions {
  const { gameId, ruleset, revision } = state;
  const may = (move: Move) => {
    const command = { commandId: 'preview', gameId, expectedRevision: revision, actorId, ruleset };
    return validateSheddingCommand(state, { ...command, ...move }, actorPlayer(actorId)).ok;
  };
  return {
    hand: handZone(state, actorId).cards.map((cardId) => ({
      ...cardIdentity(state, cardId),
      cardId,
      legal: may({ type: 'play-card', payload: { cardId } }),
    })),
    canDraw: may({ type: 'draw-card', payload: {} }),
    canPass: may({ type: 'pass-turn', payload: {} }),
  };
}
