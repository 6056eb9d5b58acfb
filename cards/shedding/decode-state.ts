/*
 * Turns a value of unknown shape into a typed game state, or fails with the code
 * `snapshot_corrupt`. Small readers first rebuild each part field by field, then the kernel checks
 * how the parts fit together, and a last check compares counters, turn, hands and outcome by the
 * rules of this game. The ruleset and the players are read before the rest, because the command
 * limit and the player ids decide what the later readers accept. The result is put together from
 * new objects and is not the value that was passed in.
 */
import {
  assertCardStateIntegrity,
  type CardDeck,
  type CardPlayer,
  type CardZone,
  cardId,
  commandId,
  type CommandReceipt,
  DEFAULT_COMMAND_RECEIPT_LIMIT,
  eventId,
  eventSequence,
  exactList,
  exactRecord,
  gameId,
  hex64,
  assertInput,
  oneOf,
  playerId,
  readOrFail,
  revision,
  seatIndex,
  SHUFFLE_ALGORITHM,
  wholeNumber,
  zoneId,
} from '@/cards/kernel';

import {
  createSheddingDeck,
  SHEDDING_DECK_ID,
  SHEDDING_DECK_SIZE,
  type SheddingCardIdentity,
} from './deck';
import { readIdentity, readOutcome } from './parts';
import { SHEDDING_RULESET_NAMES, sheddingCommandLimit } from './rulesets';
import { DEAL_NONCE, PLAYER_STATUSES } from './setup';
import {
  cardIdentity,
  discardZone,
  fewestCardWinners,
  handCounts,
  nonLeftPlayers,
  type SheddingPublicState,
  type SheddingServerState,
  type SheddingState,
} from './state';

/**
 * The known cards by id, built once when the module loads. A `Map` finds only ids that were put
 * into it, whereas a plain object would also answer to names such as `constructor`.
 */
const deckCards = new Map(createSheddingDeck().map((card) => [card.id, card]));

/**
 * The seat must equal the place in the list, so the third entry must have seat 2. This is what
 * lets other code use `players[seat]` as a lookup.
 */
function readPlayers(value: unknown): CardPlayer[] {
  return exactList(value, 2, 4).map((entry, position) => {
    const { playerId: id, seat, status } = exactRecord(entry, ['playerId', 'seat', 'status']);
    return {
      playerId: playerId(id),
      seat: oneOf(seat, [position]),
      status: oneOf(status, PLAYER_STATUSES),
    };
  });
}

/**
 * Accepts exactly one deck, and compares each of its cards with the known card of the same id. The
 * cards may come in another order, because they are looked up by id and not by place.
 */
function readDecks(value: unknown): CardDeck[] {
  const { id, version, cards } = exactRecord(exactList(value, 1)[0], ['id', 'version', 'cards']);
  const read = exactList(cards, SHEDDING_DECK_SIZE).map((entry) => {
    const raw = exactRecord(entry, ['id', 'deckId', 'rank', 'suit', 'tags']);
    // The cast checks nothing. An id that is not a string finds no card in the map, and the next
    // line then refuses it.
    const card = deckCards.get(raw.id as string);
    assertInput(card !== undefined);
    assertInput(raw.deckId === card.deckId && raw.rank === card.rank && raw.suit === card.suit);
    // The length has to be checked here, because `every` below walks only the known tags and would
    // not notice an extra one.
    const tags = exactList(raw.tags, card.tags.length);
    assertInput(card.tags.every((tag, index) => tag === tags[index]));
    return {
      id: card.id,
      deckId: card.deckId,
      rank: card.rank,
      suit: card.suit,
      tags: [...card.tags],
    };
  });
  return [{ id: oneOf(id, [SHEDDING_DECK_ID]), version: oneOf(version, [1]), cards: read }];
}

/**
 * The number of zones follows from the players: a hand for each, one draw pile and one discard
 * pile, so three players need five zones. Hands are visible to their owner and name a player,
 * while the piles belong to nobody. The discard pile must hold at least one card, which
 * `checkGame` needs as the top card.
 */
function readZones(value: unknown, players: CardPlayer[]): CardZone[] {
  const zones = exactList(value, players.length + 2).map((entry): CardZone => {
    const raw = exactRecord(entry, ['id', 'kind', 'visibility', 'ownerPlayerId', 'cards']);
    const kind = oneOf(raw.kind, ['hand', 'draw', 'discard']);
    const owners = players.map(({ playerId }) => playerId);
    return {
      id: zoneId(raw.id),
      kind,
      visibility: oneOf(raw.visibility, [kind === 'hand' ? 'owner' : 'server']),
      ownerPlayerId: oneOf(raw.ownerPlayerId, kind === 'hand' ? owners : [null]),
      cards: exactList(raw.cards, kind === 'discard' ? 1 : 0, SHEDDING_DECK_SIZE).map(cardId),
    };
  });
  // Owners can only be known players, so as many hands as players with no owner twice means that
  // each player has exactly one hand. With one draw pile, the single zone that remains must be the
  // discard pile.
  const hands = zones.filter(({ kind }) => kind === 'hand');
  assertInput(hands.length === players.length);
  assertInput(new Set(hands.map(({ ownerPlayerId }) => ownerPlayerId)).size === hands.length);
  assertInput(zones.filter(({ kind }) => kind === 'draw').length === 1);
  // Cards only move between zones, so the sizes must add up to the whole deck, for example 7 + 7 +
  // 37 + 1 = 52.
  assertInput(zones.reduce((sum, { cards }) => sum + cards.length, 0) === SHEDDING_DECK_SIZE);
  return zones;
}

/**
 * The ranges here are the widest that can be judged without the rest of the state. `checkGame`
 * narrows them later: the passes, for example, may be up to 4 here, but there not more than the
 * players who are still in the game.
 */
function readPublicState(value: unknown, limit: number): SheddingPublicState {
  const raw = exactRecord(value, [
    'direction',
    'topCard',
    'acceptedCommands',
    'consecutivePasses',
    'recycleCount',
    'seedCommitment',
    'outcome',
  ]);
  return {
    direction: oneOf(raw.direction, [1, -1]),
    topCard: readIdentity(raw.topCard),
    acceptedCommands: wholeNumber(raw.acceptedCommands, 0, limit),
    consecutivePasses: wholeNumber(raw.consecutivePasses, 0, 4),
    recycleCount: wholeNumber(raw.recycleCount, 0, limit),
    seedCommitment: hex64(raw.seedCommitment),
    outcome: readOutcome(raw.outcome),
  };
}

/**
 * This game keeps nothing private per player apart from the hands, so there must be one empty
 * record for each player and no other key.
 */
function readPrivateStates(
  value: unknown,
  players: CardPlayer[],
): SheddingState['privateByPlayer'] {
  const ids = players.map(({ playerId }) => playerId);
  const raw = exactRecord(value, ids);
  for (const id of ids) exactRecord(raw[id], []);
  // `Object.fromEntries` creates own properties, so even a player with the id `__proto__` gets an
  // entry. Assigning by key would change the prototype instead.
  return Object.fromEntries(ids.map((id) => [id, {}]));
}

/**
 * The recycle count is stored here as well as in the public state, and `checkGame` demands that
 * both are equal.
 */
function readServerState(value: unknown, limit: number): SheddingServerState {
  const raw = exactRecord(value, ['seedHex', 'shuffleAlgorithm', 'dealNonce', 'recycleCount']);
  return {
    seedHex: hex64(raw.seedHex),
    shuffleAlgorithm: oneOf(raw.shuffleAlgorithm, [SHUFFLE_ALGORITHM]),
    dealNonce: oneOf(raw.dealNonce, [DEAL_NONCE]),
    recycleCount: wholeNumber(raw.recycleCount, 0, limit),
  };
}

function readReceipts(value: unknown): CommandReceipt[] {
  return exactList(value, 0, DEFAULT_COMMAND_RECEIPT_LIMIT).map((entry) => {
    const raw = exactRecord(entry, [
      'commandId',
      'fingerprint',
      'appliedRevision',
      'firstSequence',
      'lastSequence',
      'firstEventId',
      'lastEventId',
      'eventCount',
    ]);
    // In this game, each command gives exactly one event, which is both its first and its last. The
    // first event of a game has the number 1.
    const sequence = wholeNumber(raw.firstSequence, 1);
    const event = eventId(raw.firstEventId);
    // A command raises the revision and the sequence by one each, so both numbers stay equal: the
    // receipt of the third command has 3 in all three places. `oneOf` with a single choice serves
    // as a test for equality.
    return {
      commandId: commandId(raw.commandId),
      fingerprint: hex64(raw.fingerprint),
      appliedRevision: oneOf(raw.appliedRevision, [sequence]),
      firstSequence: sequence,
      lastSequence: oneOf(raw.lastSequence, [sequence]),
      firstEventId: event,
      lastEventId: oneOf(raw.lastEventId, [event]),
      eventCount: oneOf(raw.eventCount, [1]),
    };
  });
}

const faceOf = (card: SheddingCardIdentity) => (card.kind === 'number' ? card.rank : card.action);

/** Fails unless the counters, the turn, the hands and the outcome agree with each other. */
function checkGame(state: SheddingState): void {
  const { publicState, phase, currentSeat } = state;
  const { acceptedCommands, consecutivePasses, recycleCount, outcome } = publicState;
  const limit = sheddingCommandLimit(state.ruleset);
  // Players who have left neither win nor count as passing, so the checks below look only at those
  // who stay.
  const staying = nonLeftPlayers(state).map(({ playerId }) => playerId);
  const counts = handCounts(state);
  const emptied = staying.filter((id) => counts.get(id) === 0);

  // Each accepted command raises the revision by one, so the two counters can never differ.
  assertInput(acceptedCommands === state.revision);
  assertInput(recycleCount === state.serverOnly.recycleCount && recycleCount <= acceptedCommands);
  assertInput(consecutivePasses <= staying.length);
  // The last card of the discard pile is its top. The public state repeats the face of that card,
  // and the two must match.
  const top = cardIdentity(state, discardZone(state).cards.at(-1)!);
  assertInput(
    top.category === publicState.topCard.category && faceOf(top) === faceOf(publicState.topCard),
  );

  // While the game runs, somebody must be to move. An empty hand or a used-up command limit would
  // already have ended it.
  if (phase === 'playing') {
    assertInput(currentSeat !== null && outcome === null);
    assertInput(acceptedCommands < limit && emptied.length === 0);
    return;
  }
  assertInput(currentSeat === null && outcome !== null);
  // The winners are worked out again from the hands: the player without cards for `shed`,
  // otherwise those with the fewest cards.
  const winners = outcome.reason === 'shed' ? emptied : fewestCardWinners(state);
  // Without this check, a stored list with one winner too many would pass, because `every` walks
  // only the winners worked out here. The order must match too.
  assertInput(winners.length === outcome.winnerPlayerIds.length);
  assertInput(winners.every((id, index) => id === outcome.winnerPlayerIds[index]));
  // Only one player moves at a time, so `shed` leaves exactly one empty hand. The other two
  // reasons apply only if nobody has emptied theirs.
  assertInput(emptied.length === (outcome.reason === 'shed' ? 1 : 0));
  assertInput(outcome.reason !== 'exhausted' || consecutivePasses === staying.length);
  assertInput(outcome.reason !== 'bounded' || acceptedCommands === limit);
}

export function decodeSheddingState(value: unknown): SheddingState {
  return readOrFail('snapshot_corrupt', () => {
    const raw = exactRecord(value, [
      'schemaVersion',
      'gameId',
      'ruleset',
      'revision',
      'lastSequence',
      'phase',
      'players',
      'currentSeat',
      'decks',
      'zones',
      'publicState',
      'privateByPlayer',
      'serverOnly',
      'commandReceipts',
    ]);
    const ruleset = oneOf(raw.ruleset, SHEDDING_RULESET_NAMES);
    const limit = sheddingCommandLimit(ruleset);
    const players = readPlayers(raw.players);
    const state: SheddingState = {
      schemaVersion: oneOf(raw.schemaVersion, [1]),
      gameId: gameId(raw.gameId),
      ruleset,
      revision: revision(raw.revision),
      lastSequence: eventSequence(raw.lastSequence),
      phase: oneOf(raw.phase, ['playing', 'finished']),
      players,
      currentSeat: raw.currentSeat === null ? null : seatIndex(raw.currentSeat),
      decks: readDecks(raw.decks),
      zones: readZones(raw.zones, players),
      publicState: readPublicState(raw.publicState, limit),
      privateByPlayer: readPrivateStates(raw.privateByPlayer, players),
      serverOnly: readServerState(raw.serverOnly, limit),
      commandReceipts: readReceipts(raw.commandReceipts),
    };
    // Every part has just been checked more strictly above. Passing `state` as the known state
    // skips these checks here, so that only the way the parts fit together is checked.
    assertCardStateIntegrity(state, 'snapshot_corrupt', state);
    // Runs last, because it needs the complete state and looks up cards and hands across its
    // parts.
    checkGame(state);
    return state;
  });
}
