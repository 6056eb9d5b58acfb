import { type CardCoreState, CardCoreError, type CardPlayer, type CardZone } from '@/cards/kernel';

import { identityOf, isLegalPlay, type SheddingCardIdentity } from './deck';
import type { SheddingRuleset } from './rulesets';

export type SheddingOutcome = {
  /**
   * "shed": a player has emptied their hand. "exhausted": all players have passed in a row.
   * "bounded": the game has reached its command limit.
   */
  reason: 'shed' | 'exhausted' | 'bounded';
  winnerPlayerIds: string[];
};

export type SheddingPublicState = {
  /** 1 when turns go to higher seats, -1 when they go to lower ones. */
  direction: 1 | -1;
  topCard: SheddingCardIdentity;
  acceptedCommands: number;
  consecutivePasses: number;
  /** How often the discard pile became a new stock. */
  recycleCount: number;
  seedCommitment: string;
  outcome: SheddingOutcome | null;
};

export type SheddingServerState = {
  seedHex: string;
  shuffleAlgorithm: string;
  dealNonce: string;
  recycleCount: number;
};

/** Always empty: only the hands are private, and they are stored as zones. */
export type SheddingPrivateState = Record<string, never>;

export interface SheddingState extends CardCoreState<
  SheddingPublicState,
  SheddingPrivateState,
  SheddingServerState
> {
  ruleset: SheddingRuleset;
  phase: 'playing' | 'finished';
}

function found<Item>(item: Item | undefined): Item {
  if (item === undefined) throw new CardCoreError('snapshot_corrupt');
  return item;
}

export function cardIdentity(state: SheddingState, cardId: string): SheddingCardIdentity {
  return identityOf(found(state.decks[0]?.cards.find(({ id }) => id === cardId)));
}

export function handZone(state: SheddingState, playerId: string): CardZone {
  return found(
    state.zones.find(({ kind, ownerPlayerId }) => kind === 'hand' && ownerPlayerId === playerId),
  );
}

/** The stock: its first card is drawn next. */
export function drawZone(state: SheddingState): CardZone {
  return found(state.zones.find(({ kind }) => kind === 'draw'));
}

/** The discard pile: its last card lies on top. */
export function discardZone(state: SheddingState): CardZone {
  return found(state.zones.find(({ kind }) => kind === 'discard'));
}

/**
 * Whether there is a card to draw, either in the stock or under the top card of the discard pile,
 * which can become a new stock.
 */
export function canDraw(state: SheddingState): boolean {
  return drawZone(state).cards.length > 0 || discardZone(state).cards.length > 1;
}

export function nonLeftPlayers(state: SheddingState): CardPlayer[] {
  return state.players.filter(({ status }) => status !== 'left');
}

export function playerAtSeat(state: SheddingState, seat: number | null): CardPlayer {
  return found(state.players.find((player) => player.seat === seat));
}

/**
 * Returns the seat whose turn comes `steps` turns after that of `from`. Players who have left are
 * skipped.
 */
export function advanceSeat(
  state: SheddingState,
  from: number,
  steps = 1,
  direction = state.publicState.direction,
): number {
  const count = state.players.length;
  const stays = nonLeftPlayers(state).length > 0;
  if (!Number.isInteger(steps) || steps < 0 || (steps > 0 && !stays)) {
    throw new CardCoreError('snapshot_corrupt');
  }
  let seat = from;
  let remaining = steps;
  while (remaining > 0) {
    seat = (seat + direction + count) % count;
    if (playerAtSeat(state, seat).status !== 'left') remaining -= 1;
  }
  return seat;
}

export function handCounts(state: SheddingState): Map<string, number> {
  return new Map(
    state.players.map(({ playerId }) => [playerId, handZone(state, playerId).cards.length]),
  );
}

export function fewestCardWinners(state: SheddingState): string[] {
  const counts = handCounts(state);
  const ids = nonLeftPlayers(state).map(({ playerId }) => playerId);
  const fewest = Math.min(...ids.map((id) => counts.get(id)!));
  return ids.filter((id) => counts.get(id) === fewest);
}

/** Whether a card lies in the player's hand and may be laid on the top card. */
export function isPlayable(state: SheddingState, playerId: string, cardId: string): boolean {
  return (
    handZone(state, playerId).cards.includes(cardId) &&
    isLegalPlay(cardIdentity(state, cardId), state.publicState.topCard)
  );
}

export function hasLegalPlay(state: SheddingState, playerId: string): boolean {
  const { topCard } = state.publicState;
  return handZone(state, playerId).cards.some((card) => {
    return isLegalPlay(cardIdentity(state, card), topCard);
  });
}
