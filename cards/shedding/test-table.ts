/*
 * Sets up small shedding games for tests and plays moves on them through `executeSheddingCommand`.
 * `table` starts from a dealt game and replaces its zones with the cards a test names. `play`
 * turns a move into a command through `commandFor` and runs it, and `played` chains several moves.
 * Seed and time are fixed, so a test gives the same result on each run.
 */
import { actorPlayer, type CardPlayer } from '@/cards/kernel';

import {
  cardIdentity,
  createSheddingGame,
  executeSheddingCommand,
  type SheddingExecution,
  type SheddingPublicState,
  type SheddingRuleset,
  type SheddingState,
} from './index';

export const names = ['Layla', 'Omar', 'Nour', 'Sami'];
export const occurredAt = '2024-05-01T20:15:00.000Z';

export const deal = (count = 2, ruleset?: SheddingRuleset) =>
  createSheddingGame({
    gameId: 'evening',
    ruleset,
    players: names.slice(0, count).map((playerId) => ({ playerId })),
    seedHex: '0f'.repeat(32),
  });

/** Returns the id of a card from a name such as "arc 7" or "arc skip". */
export function card(name: string): string {
  // "arc 7" becomes "shedding-arc-number-7". "arc skip" becomes "shedding-arc-action-skip",
  // because `Number('skip')` is NaN and so counts as false.
  const [category, face] = name.split(' ');
  return `shedding-${category}-${Number(face) ? 'number' : 'action'}-${face}`;
}

export interface Table {
  hands: string[][];
  stock?: string[];
  /** Its last card lies on top. */
  pile: string[];
  turn?: number;
  left?: number[];
  ruleset?: SheddingRuleset;
  counts?: Partial<SheddingPublicState>;
}

/** Returns a game in progress that contains only the cards named here. */
export function table({ hands, stock = [], pile, turn = 0, left = [], ...rest }: Table) {
  const game = deal(hands.length, rest.ruleset);
  // The order must match `game.zones`, which is filled by index below: one zone per hand, then the
  // stock, then the pile.
  const cards = [...hands, stock, pile].map((names) => names.map(card));
  const revision = rest.counts?.acceptedCommands ?? 0;
  const state: SheddingState = {
    ...game,
    revision,
    lastSequence: revision,
    currentSeat: turn,
    players: game.players.map((player): CardPlayer => ({
      ...player,
      status: left.includes(player.seat) ? 'left' : 'active',
    })),
    zones: game.zones.map((zone, index) => ({ ...zone, cards: cards[index]! })),
  };
  // The pile needs at least one card, since its last one sets the public `topCard`.
  const topCard = cardIdentity(state, card(pile.at(-1)!));
  return { ...state, publicState: { ...game.publicState, topCard, ...rest.counts } };
}

/** Returns the command for a move, which is a card's name, "draw" or "pass". */
export function commandFor(state: SheddingState, move: string) {
  const type = move === 'draw' ? 'draw-card' : move === 'pass' ? 'pass-turn' : 'play-card';
  return {
    commandId: `c${state.revision}`,
    gameId: state.gameId,
    expectedRevision: state.revision,
    actorId: names[state.currentSeat ?? 0]!,
    ruleset: state.ruleset,
    type,
    payload: type === 'play-card' ? { cardId: card(move) } : {},
  };
}

export function play(state: SheddingState, move: string, changes = {}): SheddingExecution {
  // `changes` come last, so a test can falsify any field. A changed `actorId` also changes the
  // actor passed below.
  const command = { ...commandFor(state, move), ...changes };
  const stamp = { eventId: `e${state.revision}`, occurredAt };
  return executeSheddingCommand(state, command, actorPlayer(command.actorId), stamp);
}

export function played(state: SheddingState, ...moves: string[]) {
  let last = play(state, moves[0]!);
  // After a refused move the remaining ones are skipped, and its error is thrown.
  for (const move of moves.slice(1)) if (last.ok) last = play(last.state, move);
  if (!last.ok) throw last.error;
  return last;
}

export const failure = (code: string) => expect.objectContaining({ name: 'CardCoreError', code });
