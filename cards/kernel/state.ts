import { assertInput, readOrFail, wholeNumber } from './checks';
import type { CardCoreErrorCode } from './error';
import { hex64 } from './identifiers';
import { isJsonValue, type JsonValue } from './json';

export interface CardPlayer {
  playerId: string;
  seat: number;
  /**
   * Only an active player may act. A player who has left can neither have the turn nor see the game
   * as a player.
   */
  status: 'active' | 'disconnected' | 'left';
}

export interface DeckCard {
  id: string;
  deckId: string;
  rank: string;
  suit: string;
  tags: string[];
}

export interface CardDeck {
  id: string;
  version: number;
  cards: DeckCard[];
}

export interface CardZone {
  id: string;
  kind: 'hand' | 'draw' | 'discard' | 'trick' | 'captured' | 'custom';
  /** "public" and "owner" say who sees the cards; any other word hides them from every player. */
  visibility: string;
  ownerPlayerId: string | null;
  cards: string[];
}

/** What is remembered of an applied command, so that a repeat of it is recognised. */
export interface CommandReceipt {
  commandId: string;
  fingerprint: string;
  appliedRevision: number;
  firstSequence: number;
  lastSequence: number;
  firstEventId: string;
  lastEventId: string;
  eventCount: number;
}

/**
 * The state of one game. A game keeps its own data in `publicState`, `privateByPlayer` and
 * `serverOnly`, depending on who may see it.
 */
export interface CardCoreState<Public = JsonValue, Private = JsonValue, Server = JsonValue> {
  schemaVersion: 1;
  gameId: string;
  ruleset: string;
  revision: number;
  lastSequence: number;
  phase: string;
  players: CardPlayer[];
  currentSeat: number | null;
  decks: CardDeck[];
  zones: CardZone[];
  publicState: Public;
  privateByPlayer: Record<string, Private>;
  serverOnly: Server;
  commandReceipts: CommandReceipt[];
}

/** The state of any game, for code that does not use the game's own data. */
export type AnyCardState = CardCoreState<unknown, unknown, unknown>;

export const DEFAULT_COMMAND_RECEIPT_LIMIT = 64;

function allDiffer(values: readonly unknown[]): boolean {
  return new Set(values).size === values.length;
}

function checkPlayers({ players, currentSeat }: AnyCardState): void {
  assertInput(players.length >= 2 && players.length <= 4);
  assertInput(allDiffer(players.map(({ playerId }) => playerId)));
  assertInput(allDiffer(players.map(({ seat }) => wholeNumber(seat, 0, players.length - 1))));
  assertInput(
    currentSeat === null ||
      players.some(({ seat, status }) => seat === currentSeat && status !== 'left'),
  );
}

function checkDecks(decks: CardDeck[]): void {
  assertInput(allDiffer(decks.map(({ id }) => id)));
  for (const { id, version, cards } of decks) {
    wholeNumber(version, 1);
    for (const { deckId, rank, tags } of cards) {
      assertInput(deckId === id && rank !== '' && !tags.includes(''));
    }
  }
}

function checkZones({ decks, zones, players }: AnyCardState): void {
  const unplacedCards = new Set<string>();
  for (const { cards } of decks) {
    for (const { id } of cards) {
      assertInput(!unplacedCards.has(id));
      unplacedCards.add(id);
    }
  }
  const owners = players.map(({ playerId }) => playerId);
  assertInput(allDiffer(zones.map(({ id }) => id)));
  for (const { visibility, ownerPlayerId, cards } of zones) {
    if (visibility === 'owner')
      assertInput(ownerPlayerId !== null && owners.includes(ownerPlayerId));
    else assertInput(ownerPlayerId === null);
    // Fails if the card is in no deck, or lies in two places.
    for (const card of cards) assertInput(unplacedCards.delete(card));
  }
}

function checkReceipt(receipt: CommandReceipt): void {
  hex64(receipt.fingerprint);
  wholeNumber(receipt.eventCount, 1);
  assertInput(receipt.firstSequence >= 1 && receipt.lastSequence >= receipt.firstSequence);
  assertInput(receipt.firstEventId !== '' && receipt.lastEventId !== '');
}

function checkReceipts(state: AnyCardState, known: CommandReceipt[]): void {
  const { commandReceipts, lastSequence, revision } = state;
  assertInput(commandReceipts.length <= DEFAULT_COMMAND_RECEIPT_LIMIT);
  assertInput(allDiffer(commandReceipts.map(({ commandId }) => commandId)));
  let previous = -1;
  for (const receipt of commandReceipts) {
    if (!known.includes(receipt)) checkReceipt(receipt);
    assertInput(receipt.lastSequence > previous && receipt.lastSequence <= lastSequence);
    assertInput(receipt.appliedRevision <= revision);
    previous = receipt.lastSequence;
  }
}

/**
 * Fails with the given code if a part of the state is invalid or contradicts another part. `known`
 * is a state that has been checked before: some checks skip the parts that both states share,
 * because a move changes only a few.
 */
export function assertCardStateIntegrity(
  state: AnyCardState,
  code: CardCoreErrorCode = 'invalid_input',
  known?: AnyCardState,
): void {
  readOrFail(code, () => {
    assertInput(state.schemaVersion === 1);
    assertInput(state.revision >= 0 && state.revision === state.lastSequence);
    checkPlayers(state);
    if (state.decks !== known?.decks) checkDecks(state.decks);
    checkZones(state);
    checkReceipts(state, known?.commandReceipts ?? []);
    for (const part of Object.keys(state) as (keyof AnyCardState)[]) {
      if (!known || state[part] !== known[part]) assertInput(isJsonValue(state[part]));
    }
  });
}

export function createCardCoreState<State extends AnyCardState>(state: State): State {
  assertCardStateIntegrity(state);
  return state;
}
