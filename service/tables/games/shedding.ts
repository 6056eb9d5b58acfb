/*
 * Runs the shedding card game at an online table by translating between the table's interface and
 * the rules in `@/cards/shedding`. A player's action becomes one command for the rules; the state
 * they return replaces the old one, and their error becomes a `Refusal`. The turn, the computer's
 * choice, the result and each player's view are worked out from that state whenever they are asked
 * for, so nothing else has to be kept in step with it. Tables count players by seat while the
 * rules use player ids, and `playerAtSeat` leads from one to the other.
 */
import { actorPlayer } from '@/cards/kernel';
import {
  canDraw,
  cardIdentity,
  createSheddingGame,
  executeSheddingCommand,
  handZone,
  hasLegalPlay,
  isLegalPlay,
  playerAtSeat,
  projectSheddingState,
  type SheddingState,
} from '@/cards/shedding';
import type { RoomView } from '@/contracts/table/view';
import { Refusal } from '@/service/refusal';
import { lowestBy } from '@/service/tables/computer/unseen';
import type { OnlineGame } from '@/service/tables/game';

import { newSeed } from './seed';

const COMMANDS = {
  'shedding-play': 'play-card',
  'shedding-draw': 'draw-card',
  'shedding-pass': 'pass-turn',
} as const;

/**
 * `Object.hasOwn` ignores inherited names, so a type such as `toString` does not pass as a
 * command, as it would with the `in` operator.
 */
const isCommand = (type: string): type is keyof typeof COMMANDS => Object.hasOwn(COMMANDS, type);

export const sheddingGame: OnlineGame<SheddingState> = {
  start: ({ code, players }, moment) =>
    createSheddingGame({
      gameId: code,
      players: players.map(({ id }) => ({ playerId: id })),
      seedHex: newSeed(moment),
    }),

  // Whose turn it is gets checked by the rules, not here: the command names the player as its
  // actor, and an `out_of_turn` error comes back as `not_your_turn`.
  act(state, { player, action }, { now }) {
    const { type, cardId, requestId } = action;
    if (!isCommand(type)) throw new Refusal('wrong_phase');
    const { playerId } = playerAtSeat(state, player);
    const played = executeSheddingCommand(
      state,
      {
        // The revision makes the id unique: the computer uses one `requestId` for all moves of a
        // player.
        commandId: `${requestId}:${state.revision}`,
        gameId: state.gameId,
        expectedRevision: state.revision,
        actorId: playerId,
        ruleset: state.ruleset,
        type: COMMANDS[type],
        payload: type === 'shedding-play' ? { cardId } : {},
      },
      actorPlayer(playerId),
      {
        eventId: `${state.gameId}:${state.revision}`,
        occurredAt: new Date(now).toISOString(),
      },
    );
    if (played.ok) return played.state;
    // Only these two errors have a refusal of their own. Any other code finds nothing in `late`
    // and ends as `invalid_choice`.
    const late = { out_of_turn: 'not_your_turn', invalid_phase: 'game_over' } as const;
    throw new Refusal(late[played.error.code as keyof typeof late] ?? 'invalid_choice');
  },

  // `forced` is true if the hand has no card that fits, so that the player can only draw or pass.
  turn(state) {
    const { currentSeat } = state;
    if (currentSeat === null) return null;
    const forced = !hasLegalPlay(state, playerAtSeat(state, currentSeat).playerId);
    return { players: [currentSeat], kind: 'card', forced };
  },

  choose(state, player) {
    const { playerId } = playerAtSeat(state, player);
    const hand = handZone(state, playerId).cards;
    const identityOf = (id: string) => cardIdentity(state, id);
    const legal = hand.filter((id) => isLegalPlay(identityOf(id), state.publicState.topCard));
    if (legal.length === 0) return { type: canDraw(state) ? 'shedding-draw' : 'shedding-pass' };
    // Prefers action cards, as they fit least often, then cards of the category that the hand has
    // most of.
    const cardId = lowestBy(legal, (id) => {
      // The lowest value wins. An action card whose category the hand holds 3 times gets 0 - 3 =
      // -3; another card whose category it holds 5 times gets 10 - 5 = 5. The card itself is
      // counted too, so `stays` is at least 1.
      const { category, kind } = identityOf(id);
      const stays = hand.filter((other) => identityOf(other).category === category).length;
      return (kind === 'action' ? 0 : 10) - stays;
    });
    return { type: 'shedding-play', cardId };
  },

  // While the rules have no outcome, that empty value is returned as it is. Afterwards the ids of
  // the winners are turned into seats.
  outcome: (state) => {
    const { outcome } = state.publicState;
    return (
      outcome && {
        match: 1,
        scores: scoresOf(state),
        winners: state.players.flatMap(({ playerId, seat }) =>
          outcome.winnerPlayerIds.includes(playerId) ? [seat] : [],
        ),
      }
    );
  },

  // Cards are marked legal only on the player's own turn. Passing is offered only if the player
  // can neither draw nor play, so `canDraw` and `canPass` are never both true.
  view(state, player) {
    const { playerId } = playerAtSeat(state, player);
    const onTurn = state.currentSeat === player;
    const { topCard } = state.publicState;
    const shedding = {
      selfId: playerId,
      view: projectSheddingState(state, { kind: 'player', playerId }),
      hand: handZone(state, playerId).cards.map((cardId) => {
        const card = cardIdentity(state, cardId);
        return { ...card, cardId, legal: onTurn && isLegalPlay(card, topCard) };
      }),
      canDraw: onTurn && canDraw(state),
      canPass: onTurn && !canDraw(state) && !hasLegalPlay(state, playerId),
    };
    return {
      phase: state.phase === 'finished' ? 'finished' : 'voting',
      scores: scoresOf(state),
      shedding: shedding as RoomView['shedding'],
    };
  },
};

/** One point for each winner, as in the game on one phone. */
const scoresOf = ({ players, publicState: { outcome } }: SheddingState): number[] =>
  players.map(({ playerId }) => (outcome?.winnerPlayerIds.includes(playerId) ? 1 : 0));
