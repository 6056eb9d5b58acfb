/*
 * Moves a game from one state to the next by one accepted event. The event is first compared with
 * the state it claims to follow, then its own fields are checked, and only after that do the
 * game's rules run. The result takes its revision, sequence and command receipts from the event
 * and not from the rules, and it is checked as a whole before it is returned.
 */
import { assertInput, readOrFail } from './checks';
import { CardCoreError } from './error';
import { eventTime, hex64 } from './identifiers';
import { isJsonValue, type JsonValue } from './json';
import {
  type AnyCardState,
  assertCardStateIntegrity,
  type CommandReceipt,
  DEFAULT_COMMAND_RECEIPT_LIMIT,
} from './state';

/**
 * An accepted change to a game. The caller supplies `occurredAt`, because the rules never read a
 * clock.
 */
export interface CardEvent {
  eventId: string;
  gameId: string;
  sequence: number;
  revision: number;
  commandId: string;
  commandFingerprint: string;
  actorId: string;
  ruleset: string;
  occurredAt: string;
  type: string;
  payload: JsonValue;
}

/**
 * One command can lead to several events, which share one receipt. If its events have the
 * sequences 4 and 5, the receipt ends with `firstSequence` 4, `lastSequence` 5 and `eventCount` 2.
 */
function receiptAfter(receipt: CommandReceipt | undefined, event: CardEvent): CommandReceipt {
  const latest = {
    appliedRevision: event.revision,
    lastSequence: event.sequence,
    lastEventId: event.eventId,
  };
  if (receipt) return { ...receipt, ...latest, eventCount: receipt.eventCount + 1 };
  return {
    commandId: event.commandId,
    fingerprint: event.commandFingerprint,
    appliedRevision: event.revision,
    firstSequence: event.sequence,
    lastSequence: event.sequence,
    firstEventId: event.eventId,
    lastEventId: event.eventId,
    eventCount: 1,
  };
}

/**
 * Returns the state after an event. `reduce` applies the game's own rules. The revision, the
 * event's number and the receipts are set here, and replace whatever `reduce` returns for them.
 */
export function applyCardEvent<State extends AnyCardState, Event extends CardEvent>(
  state: State,
  event: Event,
  reduce: (state: State, event: Event) => State,
): State {
  const { gameId, ruleset } = state;
  const expectedSequence = state.lastSequence + 1;
  const expectedRevision = state.revision + 1;

  if (event.gameId !== gameId) throw new CardCoreError('game_mismatch');
  if (event.ruleset !== ruleset) throw new CardCoreError('ruleset_mismatch');
  // With `lastSequence` 7 only sequence 8 passes, so a repeated event and a skipped one both stop
  // here, before `reduce` runs.
  if (event.sequence !== expectedSequence) {
    const receivedSequence = event.sequence;
    throw new CardCoreError('sequence_mismatch', { expectedSequence, receivedSequence });
  }
  if (event.revision !== expectedRevision) {
    const receivedRevision = event.revision;
    throw new CardCoreError('revision_mismatch', { expectedRevision, receivedRevision });
  }

  const receipt = state.commandReceipts.find(({ commandId }) => commandId === event.commandId);
  readOrFail('event_corrupt', () => {
    assertInput(event.eventId !== '' && event.commandId !== '' && isJsonValue(event.payload));
    hex64(event.commandFingerprint);
    eventTime(event.occurredAt);
    // A further event of a command must carry the fingerprint in its receipt, so one command id
    // cannot stand for two different commands while that receipt is kept.
    assertInput(!receipt || receipt.fingerprint === event.commandFingerprint);
  });

  // The updated receipt moves to the end of the list, so the cut to the limit drops the receipts
  // whose last event lies furthest back.
  const next: State = {
    ...reduce(state, event),
    schemaVersion: 1,
    gameId,
    ruleset,
    revision: event.revision,
    lastSequence: event.sequence,
    commandReceipts: [
      ...state.commandReceipts.filter((other) => other !== receipt),
      receiptAfter(receipt, event),
    ].slice(-DEFAULT_COMMAND_RECEIPT_LIMIT),
  };
  assertCardStateIntegrity(next, 'invalid_input', state);
  return next;
}
