import { actorPlayer, type CardActor } from '@/cards/kernel';
import {
  createSheddingGame,
  executeSheddingCommand,
  handZone,
  hasLegalPlay,
  projectSheddingForViewer,
  type SheddingState,
} from '@/cards/shedding';

import { measure } from './measure';

const first = createSheddingGame({
  gameId: 'bench',
  players: ['Layla', 'Omar', 'Nour', 'Sami'].map((playerId) => ({ playerId })),
  seedHex: '0f'.repeat(32),
});

/** Everybody draws and nobody plays, so the game reaches the last command it may have. */
function play(): SheddingState {
  let state = first;
  while (state.currentSeat !== null) {
    const { gameId, ruleset, revision } = state;
    const { playerId } = state.players[state.currentSeat]!;
  }
  return state;
}
