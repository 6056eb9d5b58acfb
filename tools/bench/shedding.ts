/*
 * Plays a whole game between four players once, outside the measurement, and records the accepted
 * commands. The measured run replays them from `first`, which therefore must stay unchanged, and
 * `last`, the finished game, serves for the view and the snapshot. Seed, ids and timestamp are
 * fixed, so the replay meets the same states.
 */
import { actorPlayer, type CardActor } from '@/cards/kernel';
import {
  createSheddingGame,
  createSheddingSnapshot,
  executeSheddingCommand,
  handZone,
  projectSheddingForViewer,
  type SheddingState,
} from '@/cards/shedding';

import { measure } from './measure';

const stamp = { eventId: 'e', occurredAt: '2024-05-01T20:15:00.000Z' };
const first = createSheddingGame({
  gameId: 'bench',
  players: ['Layla', 'Omar', 'Nour', 'Sami'].map((playerId) => ({ playerId })),
  seedHex: '0f'.repeat(32),
});

function send(state: SheddingState, command: unknown, actor: CardActor): SheddingState | null {
  const done = executeSheddingCommand(state, command, actor, stamp);
  return done.ok ? done.state : null;
}

/**
 * The players keep the last three cards of their hands, so the game goes on until it reaches its
 * limit of commands.
 */
const moves: { command: object; actor: CardActor }[] = [];
let last = first;
while (last.currentSeat !== null) {
  const { gameId, ruleset, revision, currentSeat } = last;
  const actorId = last.players[currentSeat]!.playerId;
  const actor = actorPlayer(actorId);
  const hand = handZone(last, actorId).cards;
  // Cards come before drawing, so a player draws only if no card is accepted or at most three are
  // left.
  const wishes = [
    ...(hand.length > 3 ? hand : []).map((cardId) => ({ type: 'play-card', payload: { cardId } })),
    { type: 'draw-card', payload: {} },
  ];
  for (const wish of wishes) {
    // A refused wish leaves the revision as it was, so the next wish uses the same command id.
    const commandId = `c${revision}`;
    const command = { commandId, gameId, ruleset, expectedRevision: revision, actorId, ...wish };
    const next = send(last, command, actor);
    if (!next) continue;
    moves.push({ command, actor });
    last = next;
    break;
  }
}

// Each command names the revision that it expects, so the recorded order has to be kept.
measure(`a whole game of ${moves.length} commands`, 60, () =>
  moves.reduce((state, { command, actor }) => send(state, command, actor)!, first),
);

const principal = actorPlayer('Layla');
const access = { claim: { kind: 'player', playerId: 'Layla' }, principal } as const;
measure('one player’s view', 0.2, () => projectSheddingForViewer(last, access));

measure('a snapshot', 2, () => createSheddingSnapshot(last));
