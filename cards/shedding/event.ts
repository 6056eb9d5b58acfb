/*
 * Makes the record of a move and reads such records back from storage. An accepted command and a
 * stamp become an event that lies one step after the given state. Reading checks only the form of
 * the fields, since no state is at hand there. Whether an event fits a certain state is left to
 * the code that applies it.
 */
import {
  cardId,
  type CardEvent,
  commandFingerprint,
  commandId,
  eventId,
  eventSequence,
  eventTime,
  exactRecord,
  gameId,
  hex64,
  assertInput,
  oneOf,
  playerId,
  readOrFail,
  revision,
} from '@/cards/kernel';

import type { EmptyPayload, SheddingCommand } from './command';
import { SHEDDING_RULESET_NAMES, type SheddingRuleset } from './rulesets';
import type { SheddingState } from './state';

/**
 * The event does not name a drawn card, because the state before it already determines the card.
 */
export type SheddingEvent = Omit<CardEvent, 'ruleset' | 'type' | 'payload'> & {
  ruleset: SheddingRuleset;
} & (
    | { type: 'card-played'; payload: { cardId: string } }
    | { type: 'card-drawn' | 'turn-passed'; payload: EmptyPayload }
  );

/** The id and the time of an event, which the caller supplies. */
export interface EventStamp {
  eventId: string;
  occurredAt: string;
}

/** Returns the event for a command that `validateSheddingCommand` has accepted. */
export function decideSheddingEvent(
  state: SheddingState,
  command: SheddingCommand,
  stamp: EventStamp,
): SheddingEvent {
  // Sequence and revision both go up by one, so a state at 5 and 5 gives an event with 6 and 6.
  // The fingerprint covers the command, so that the same id with other content can be told apart
  // later.
  const event = {
    eventId: eventId(stamp.eventId),
    gameId: state.gameId,
    sequence: state.lastSequence + 1,
    revision: state.revision + 1,
    commandId: command.commandId,
    commandFingerprint: commandFingerprint(command),
    actorId: command.actorId,
    ruleset: state.ruleset,
    occurredAt: stamp.occurredAt,
  };
  // There is no default case, so with strict type checks a new command type fails to compile until
  // it gets an event here.
  switch (command.type) {
    case 'play-card':
      return { ...event, type: 'card-played', payload: command.payload };
    case 'draw-card':
      return { ...event, type: 'card-drawn', payload: {} };
    case 'pass-turn':
      return { ...event, type: 'turn-passed', payload: {} };
  }
}

export function decodeSheddingEvent(value: unknown): SheddingEvent {
  return readOrFail('event_corrupt', (): SheddingEvent => {
    const raw = exactRecord(value, [
      'eventId',
      'gameId',
      'sequence',
      'revision',
      'commandId',
      'commandFingerprint',
      'actorId',
      'ruleset',
      'occurredAt',
      'type',
      'payload',
    ]);
    // All three event types are moves of a player, so the server is refused as the actor.
    assertInput(raw.actorId !== 'server');
    const event = {
      eventId: eventId(raw.eventId),
      gameId: gameId(raw.gameId),
      sequence: eventSequence(raw.sequence),
      revision: revision(raw.revision),
      commandId: commandId(raw.commandId),
      commandFingerprint: hex64(raw.commandFingerprint),
      actorId: playerId(raw.actorId),
      ruleset: oneOf(raw.ruleset, SHEDDING_RULESET_NAMES),
      occurredAt: eventTime(raw.occurredAt),
    };
    if (raw.type === 'card-played') {
      const payload = exactRecord(raw.payload, ['cardId']);
      return { ...event, type: raw.type, payload: { cardId: cardId(payload.cardId) } };
    }
    // Draws and passes must have an empty payload. An unknown type also gets this far, and `oneOf`
    // below refuses it.
    exactRecord(raw.payload, []);
    return { ...event, type: oneOf(raw.type, ['card-drawn', 'turn-passed']), payload: {} };
  });
}
