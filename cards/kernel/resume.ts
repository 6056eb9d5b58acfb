import { CardCoreError } from './error';
import type { JsonValue } from './json';
import type { CardCoreState, CommandReceipt } from './state';
import { type CardStateView, type CardViewer, projectCardState } from './view';

/**
 * What a viewer gets on coming back to a game: its current state, and the receipt of the command
 * that was still unanswered. The receipt is null if the command is not among those applied lately.
 */
export interface ResumeEnvelope<Public = JsonValue, Private = JsonValue, Server = JsonValue> {
  gameId: string;
  ruleset: string;
  revision: number;
  status: 'up-to-date' | 'refresh';
  view: CardStateView<Public, Private, Server>;
  pendingCommand: Omit<CommandReceipt, 'fingerprint' | 'firstSequence' | 'lastSequence'> | null;
}

export function createResumeEnvelope<Public, Private, Server>(
  state: CardCoreState<Public, Private, Server>,
  viewer: CardViewer,
  seenRevision: number,
  pendingCommandId?: string,
): ResumeEnvelope<Public, Private, Server> {
  const { gameId, ruleset, revision } = state;
  if (seenRevision > revision) {
    throw new CardCoreError('future_revision', {
      currentRevision: revision,
      receivedRevision: seenRevision,
    });
  }
  const receipt = state.commandReceipts.find(({ commandId }) => commandId === pendingCommandId);
  return {
    gameId,
    ruleset,
    revision,
    status: seenRevision === revision ? 'up-to-date' : 'refresh',
    view: projectCardState(state, viewer),
    pendingCommand: receipt
      ? {
          commandId: receipt.commandId,
          appliedRevision: receipt.appliedRevision,
          firstEventId: receipt.firstEventId,
          lastEventId: receipt.lastEventId,
          eventCount: receipt.eventCount,
        }
      : null,
  };
}
