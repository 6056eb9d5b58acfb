/*
 * Holds the fixture that the kernel tests share: a checked starting state at revision 0, and
 * helpers that build a command, the event that follows a state, a reducer and an expected error.
 * The ids fit together, so `eventAfter(game)` yields event "e1" for command "c1", and `count` can
 * then serve as the reducer for it.
 */
import type { CardCommand } from './command';
import { commandFingerprint } from './command';
import type { CardEvent } from './event';
import { createCardCoreState, type CardCoreState } from './state';

/** A game small enough to read in a test: two players, three cards, and a move that counts. */
export const game = createCardCoreState<CardCoreState>({
  schemaVersion: 1,
  gameId: 'evening',
  ruleset: 'counting@1',
  revision: 0,
  lastSequence: 0,
  phase: 'playing',
  players: [
    { playerId: 'Layla', seat: 1, status: 'active' },
    { playerId: 'Omar', seat: 0, status: 'disconnected' },
  ],
  currentSeat: 1,
  decks: [
    {
      id: 'deck',
      version: 1,
      cards: ['sun', 'moon', 'star'].map((id) => {
        return { id, deckId: 'deck', rank: id, suit: 'sky', tags: [] };
      }),
    },
  ],
  zones: [
    {
      id: 'hand',
      kind: 'hand',
      visibility: 'owner',
      ownerPlayerId: 'Layla',
      cards: ['sun'],
    },
    { id: 'table', kind: 'trick', visibility: 'public', ownerPlayerId: null, cards: ['moon'] },
    { id: 'stock', kind: 'draw', visibility: 'server', ownerPlayerId: null, cards: ['star'] },
  ],
  publicState: { count: 0 },
  privateByPlayer: { Layla: { note: 'mine' } },
  serverOnly: { secret: 7 },
  commandReceipts: [],
});

export const command = (changes: Partial<CardCommand> = {}): CardCommand => ({
  commandId: 'c1',
  gameId: 'evening',
  expectedRevision: 0,
  actorId: 'Layla',
  ruleset: 'counting@1',
  type: 'count',
  payload: null,
  ...changes,
});

/** Returns the next event after a state, with a new command id. */
export function eventAfter(state: CardCoreState, changes: Partial<CardEvent> = {}): CardEvent {
  // Sequence and revision advance together, since a valid state needs them equal. The fingerprint
  // covers the default command with only its id replaced, so `changes` do not affect it.
  const revision = state.revision + 1;
  const commandId = `c${revision}`;
  return {
    eventId: `e${revision}`,
    gameId: 'evening',
    sequence: revision,
    revision,
    commandId,
    commandFingerprint: commandFingerprint(command({ commandId })),
    actorId: 'Layla',
    ruleset: 'counting@1',
    occurredAt: '2024-02-29T20:15:00.000Z',
    type: 'counted',
    payload: null,
    ...changes,
  };
}

/**
 * Counts from the revision of the state it is given, not from the earlier count: revision 0 gives
 * 1.
 */
export const count = (state: CardCoreState): CardCoreState => ({
  ...state,
  publicState: { count: state.revision + 1 },
});

/**
 * Without `safeDetails` the error must carry empty details, so one that has any does not match.
 */
export const failure = (code: string, safeDetails = {}) =>
  expect.objectContaining({ name: 'CardCoreError', code, safeDetails });
