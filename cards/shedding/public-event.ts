/*
 * Makes the account of a move that may be sent to all players, and reads it back. It is built from
 * the event and the states before and after it, so that the number of drawn cards can be told
 * without naming them. The decoder has no states to compare with, so it checks that the fields
 * agree with each other.
 */
import {
  assertInput,
  eventId,
  exactRecord,
  gameId,
  oneOf,
  playerId,
  readOrFail,
  wholeNumber,
} from '@/cards/kernel';

import type { SheddingAction, SheddingCardIdentity } from './deck';
import type { SheddingEvent } from './event';
import { readIdentity, readOutcome } from './parts';
import { cardIdentity, handCounts, type SheddingOutcome, type SheddingState } from './state';

/**
 * A move as all players may see it: it shows a card that was played, but not one that was drawn.
 */
export interface SheddingPublicEvent {
  schemaVersion: 1;
  eventId: string;
  gameId: string;
  revision: number;
  actorId: string;
  type: SheddingEvent['type'];
  occurredAt: string;
  payload: {
    /**
     * Null unless the move was a played card.
     */
    card: SheddingCardIdentity | null;
    effect: SheddingAction | null;
    /** How many cards the actor has drawn, or the other players because of the played card. */
    drawCount: number;
    /**
     * Null once the game is over, which is exactly when there is an outcome.
     */
    nextSeat: number | null;
    outcome: SheddingOutcome | null;
  };
}

const effectOf = (card: SheddingCardIdentity | null) =>
  card?.kind === 'action' ? card.action : null;

/**
 * Adds up all hands, so the difference between two states shows how many cards have come into
 * them.
 */
function cardsInHands(state: SheddingState): number {
  return [...handCounts(state).values()].reduce((sum, count) => sum + count, 0);
}

export function createSheddingPublicEvent(
  before: SheddingState,
  event: SheddingEvent,
  after: SheddingState,
): SheddingPublicEvent {
  const card = event.type === 'card-played' ? cardIdentity(before, event.payload.cardId) : null;
  // A played card leaves a hand, which hides one drawn card in the difference, so one is added
  // back below. If the hands go from 14 to 15 cards on a play, the difference is 1 and 2 cards
  // were drawn. A play without drawing gives -1 + 1 = 0.
  const received = cardsInHands(after) - cardsInHands(before);
  return {
    schemaVersion: 1,
    eventId: event.eventId,
    gameId: event.gameId,
    revision: event.revision,
    actorId: event.actorId,
    type: event.type,
    occurredAt: event.occurredAt,
    payload: {
      card,
      effect: effectOf(card),
      drawCount: card ? received + 1 : received,
      nextSeat: after.currentSeat,
      outcome: after.publicState.outcome,
    },
  };
}

export function decodeSheddingPublicEvent(value: unknown): SheddingPublicEvent {
  return readOrFail('event_corrupt', () => {
    const raw = exactRecord(value, [
      'schemaVersion',
      'eventId',
      'gameId',
      'revision',
      'actorId',
      'type',
      'occurredAt',
      'payload',
    ]);
    const told = exactRecord(raw.payload, ['card', 'effect', 'drawCount', 'nextSeat', 'outcome']);
    const type = oneOf(raw.type, ['card-played', 'card-drawn', 'turn-passed']);
    const card = told.card === null ? null : readIdentity(told.card);
    const drawCount = wholeNumber(told.drawCount, 0, 3);
    // Seats count from 0, so 3 is the last seat at a full table of four.
    const nextSeat = told.nextSeat === null ? null : wholeNumber(told.nextSeat, 0, 3);
    const outcome = readOutcome(told.outcome);
    assertInput((type === 'card-played') === (card !== null));
    // A draw brings exactly one card and a pass none. Only a played card can lead to other counts.
    assertInput(type === 'card-played' || drawCount === (type === 'card-drawn' ? 1 : 0));
    // The effect repeats what the card already says, so it must be the card's own action, or null
    // for a number card and for no card.
    assertInput(told.effect === effectOf(card));
    assertInput((nextSeat === null) === (outcome !== null));
    assertInput(typeof raw.occurredAt === 'string' && !Number.isNaN(Date.parse(raw.occurredAt)));
    return {
      schemaVersion: oneOf(raw.schemaVersion, [1]),
      eventId: eventId(raw.eventId),
      gameId: gameId(raw.gameId),
      revision: wholeNumber(raw.revision, 1),
      actorId: playerId(raw.actorId),
      type,
      occurredAt: raw.occurredAt,
      payload: { card, effect: effectOf(card), drawCount, nextSeat, outcome },
    };
  });
}
