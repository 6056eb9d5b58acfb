/*
 * Builds the first state of a game from the players, a seed and an optional starter. The input is
 * checked before any card is dealt; then the deck is shuffled from the seed, cut into hands and
 * stock, and a number card is turned up to start the discard pile. The same setup gives the same
 * deal, and the seed, algorithm and nonce are kept in the server part of the state.
 */
import {
  assertInput,
  type CardPlayer,
  type CardZone,
  createCardCoreState,
  type DeckCard,
  gameId,
  oneOf,
  playerId,
  SHUFFLE_ALGORITHM,
  shuffleDeterministically,
} from '@/cards/kernel';

import { createSheddingDeck, identityOf, SHEDDING_DECK_ID } from './deck';
import { isSheddingRuleset, SHEDDING_RULESET, type SheddingRuleset } from './rulesets';
import type { SheddingState } from './state';

export const SHEDDING_HAND_SIZE = 6;
export const PLAYER_STATUSES = ['active', 'disconnected', 'left'] as const;
export const DEAL_NONCE = 'deal-1';

export interface SheddingGameSetup {
  gameId: string;
  ruleset?: SheddingRuleset;
  /** In the order of their seats. */
  players: { playerId: string; status?: CardPlayer['status'] }[];
  /**
   * Has to be the seat of a player who stays; when left out, the lowest such seat starts.
   */
  starterSeat?: number;
  seedHex: string;
}

function seatPlayers(setup: SheddingGameSetup['players']): CardPlayer[] {
  assertInput(setup.length >= 2 && setup.length <= 4);
  // The seat is the position in the list, and a missing status counts as "active".
  const players = setup.map(({ playerId: id, status = 'active' }, seat) => {
    return { playerId: playerId(id), seat, status: oneOf(status, PLAYER_STATUSES) };
  });
  // Hands are found by player id, so two players with the same id could not be told apart.
  assertInput(new Set(players.map(({ playerId }) => playerId)).size === players.length);
  return players;
}

const cardIds = (cards: DeckCard[]) => cards.map(({ id }) => id);

/**
 * Both piles are visible to the server only. Players learn the top card from
 * `publicState.topCard`.
 */
function pile(kind: 'draw' | 'discard', cards: DeckCard[]): CardZone {
  return {
    id: `shedding-${kind}`,
    kind,
    visibility: 'server',
    ownerPlayerId: null,
    cards: cardIds(cards),
  };
}

/** Deals a new game. A player who has left is dealt cards, too, and keeps them. */
export function createSheddingGame(setup: SheddingGameSetup): SheddingState {
  const { ruleset = SHEDDING_RULESET, seedHex } = setup;
  const id = gameId(setup.gameId);
  assertInput(isSheddingRuleset(ruleset));
  const players = seatPlayers(setup.players);
  const staying = players.filter(({ status }) => status !== 'left').map(({ seat }) => seat);
  // Two seats are not enough if one of them has left, so this is checked apart from the number of
  // players.
  assertInput(staying.length >= 2);
  // `oneOf` refuses a seat that is fractional, out of range or held by a player who has left.
  const currentSeat = oneOf(setup.starterSeat ?? staying[0]!, staying);

  const deck = createSheddingDeck();
  const { shuffled, audit } = shuffleDeterministically(deck, {
    algorithm: SHUFFLE_ALGORITHM,
    seedHex,
    nonce: DEAL_NONCE,
  });
  // For three players this takes positions 0 to 17. The zones below share them out in turn, so
  // seat 1 gets positions 1, 4, 7, 10, 13 and 16.
  const hands = shuffled.slice(0, players.length * SHEDDING_HAND_SIZE);
  const stock = shuffled.slice(hands.length);
  // Always finds a number card: at least 28 cards are left, and only 12 cards of the deck are
  // action cards.
  const turned = stock.find((card) => identityOf(card).kind === 'number')!;
  // Keeps the shuffled order, including action cards that came before the turned card.
  const rest = stock.filter((card) => card !== turned);

  return createCardCoreState({
    schemaVersion: 1,
    gameId: id,
    ruleset,
    revision: 0,
    lastSequence: 0,
    phase: 'playing',
    players,
    currentSeat,
    decks: [{ id: SHEDDING_DECK_ID, version: 1, cards: deck }],
    zones: [
      ...players.map(({ playerId, seat }): CardZone => ({
        id: `shedding-hand-${seat}`,
        kind: 'hand',
        visibility: 'owner',
        ownerPlayerId: playerId,
        cards: cardIds(hands.filter((_, position) => position % players.length === seat)),
      })),
      pile('draw', rest),
      pile('discard', [turned]),
    ],
    publicState: {
      direction: 1,
      topCard: identityOf(turned),
      acceptedCommands: 0,
      consecutivePasses: 0,
      recycleCount: 0,
      seedCommitment: audit.seedCommitment,
      outcome: null,
    },
    privateByPlayer: Object.fromEntries(players.map(({ playerId }) => [playerId, {}])),
    serverOnly: {
      seedHex,
      shuffleAlgorithm: SHUFFLE_ALGORITHM,
      dealNonce: DEAL_NONCE,
      recycleCount: 0,
    },
    commandReceipts: [],
  });
}
