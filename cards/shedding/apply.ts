import {
  applyCardEvent,
  CardCoreError,
  type CardZone,
  commandFingerprint,
  SHUFFLE_ALGORITHM,
  shuffleDeterministically,
} from '@/cards/kernel';

import { decodeSheddingEvent, type SheddingEvent } from './event';
import { sheddingCommandLimit } from './rulesets';
import {
  advanceSeat,
  canDraw,
  cardIdentity,
  discardZone,
  drawZone,
  fewestCardWinners,
  handZone,
  hasLegalPlay,
  isPlayable,
  nonLeftPlayers,
  playerAtSeat,
  type SheddingOutcome,
  type SheddingPublicState,
  type SheddingState,
} from './state';

const corrupt = () => new CardCoreError('event_corrupt');

const COMMAND_TYPES = {
  'card-played': 'play-card',
  'card-drawn': 'draw-card',
  'turn-passed': 'pass-turn',
};

/**
 * Returns the state after an event. The event may come from a stored log, so all its fields are
 * checked first.
 */
export function applySheddingEvent(state: SheddingState, value: unknown): SheddingState {
  const event = decodeSheddingEvent(value);
  const { commandId, gameId, actorId, ruleset, payload } = event;
  if (state.commandReceipts.some((receipt) => receipt.commandId === commandId)) throw corrupt();

  // Computes the command's fingerprint again. It includes the expected revision, so an event fits
  // only the state that it was made for.
  const fingerprint = commandFingerprint({
    commandId,
    gameId,
    expectedRevision: state.revision,
    actorId,
    ruleset,
    type: COMMAND_TYPES[event.type],
    payload,
  });
  if (fingerprint !== event.commandFingerprint) throw corrupt();
  return applyCardEvent(state, event, reduceSheddingEvent);
}

export function reduceSheddingEvent(state: SheddingState, event: SheddingEvent): SheddingState {
  const { actorId } = event;
  const { currentSeat, publicState } = state;
  if (currentSeat === null || playerAtSeat(state, currentSeat).playerId !== actorId) {
    throw corrupt();
  }
  const acceptedCommands = publicState.acceptedCommands + 1;
  switch (event.type) {
    case 'card-played':
      return play(state, currentSeat, event.payload.cardId);
    case 'card-drawn':
      if (!canDraw(state)) throw corrupt();
      return passOn(
        changePublicState(drawOne(state, actorId), { acceptedCommands, consecutivePasses: 0 }),
      );
    case 'turn-passed': {
      if (canDraw(state) || hasLegalPlay(state, actorId)) throw corrupt();
      const consecutivePasses = publicState.consecutivePasses + 1;
      return passOn(changePublicState(state, { acceptedCommands, consecutivePasses }));
    }
  }
}

function play(state: SheddingState, seat: number, cardId: string): SheddingState {
  const { playerId } = playerAtSeat(state, seat);
  if (!isPlayable(state, playerId, cardId)) throw corrupt();

  const topCard = cardIdentity(state, cardId);
  const action = topCard.kind === 'action' ? topCard.action : null;
  const { direction, acceptedCommands } = state.publicState;
  const hand = handZone(state, playerId);
  const kept = hand.cards.filter((card) => card !== cardId);
  const pile = discardZone(state);
  let next = changePublicState(state, {
    direction: action !== 'reverse' ? direction : direction === 1 ? -1 : 1,
    topCard,
    acceptedCommands: acceptedCommands + 1,
    consecutivePasses: 0,
  });
  next = setZoneCards(setZoneCards(next, hand, kept), pile, [...pile.cards, cardId]);
  if (action === 'gather') next = gather(next, seat);

  // Must come before `passOn` checks the command limit: laying the last card wins even with the
  // last command that the game allows.
  if (kept.length === 0) return finish(next, { reason: 'shed', winnerPlayerIds: [playerId] });
  return passOn(next, action === 'skip' ? 2 : 1);
}

/**
 * Makes all other players draw one card each, except those who have left, as long as there are
 * cards to draw.
 */
function gather(state: SheddingState, seat: number): SheddingState {
  let next = state;
  let other = advanceSeat(state, seat);
  while (other !== seat) {
    if (canDraw(next)) next = drawOne(next, playerAtSeat(next, other).playerId);
    other = advanceSeat(next, other);
  }
  return next;
}

function drawOne(state: SheddingState, playerId: string): SheddingState {
  const filled = drawZone(state).cards.length > 0 ? state : recycle(state);
  const stock = drawZone(filled);
  const hand = handZone(filled, playerId);
  const [card, ...rest] = stock.cards;
  return setZoneCards(setZoneCards(filled, stock, rest), hand, [...hand.cards, card!]);
}

/** Shuffles all but the top card of the discard pile into a new stock. */
function recycle(state: SheddingState): SheddingState {
  const pile = discardZone(state);
  const recycleCount = state.publicState.recycleCount + 1;
  const { shuffled } = shuffleDeterministically(pile.cards.slice(0, -1), {
    algorithm: SHUFFLE_ALGORITHM,
    seedHex: state.serverOnly.seedHex,
    nonce: `recycle-${recycleCount}`,
  });
  const next = setZoneCards(
    setZoneCards(state, drawZone(state), shuffled),
    pile,
    pile.cards.slice(-1),
  );
  return {
    ...changePublicState(next, { recycleCount }),
    serverOnly: { ...state.serverOnly, recycleCount },
  };
}

/**
 * Passes the turn on, or ends the game when it reaches its command limit or all players have passed
 * in a row.
 */
function passOn(state: SheddingState, steps = 1): SheddingState {
  const { acceptedCommands, consecutivePasses } = state.publicState;
  const end = (reason: SheddingOutcome['reason']) => {
    return finish(state, { reason, winnerPlayerIds: fewestCardWinners(state) });
  };
  if (acceptedCommands >= sheddingCommandLimit(state.ruleset)) return end('bounded');
  if (consecutivePasses >= nonLeftPlayers(state).length) return end('exhausted');
  return { ...state, currentSeat: advanceSeat(state, state.currentSeat!, steps) };
}

function finish(state: SheddingState, outcome: SheddingOutcome): SheddingState {
  return { ...changePublicState(state, { outcome }), phase: 'finished', currentSeat: null };
}

function changePublicState(
  state: SheddingState,
  changes: Partial<SheddingPublicState>,
): SheddingState {
  return { ...state, publicState: { ...state.publicState, ...changes } };
}

function setZoneCards(state: SheddingState, { id }: CardZone, cards: string[]): SheddingState {
  return {
    ...state,
    zones: state.zones.map((zone) => (zone.id === id ? { ...zone, cards } : zone)),
  };
}
