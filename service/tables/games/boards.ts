import { createMemory, flip, hideMiss, memoryDone, type MemoryState } from '@/games/memory/rules';
import { isRoundOver, newXo, xoMove, type XoState } from '@/games/xo/rules';
import { Refusal } from '@/service/refusal';
import type { OnlineGame } from '@/service/tables/game';

import { mostPoints } from './answers';
import { requireChange } from './cards';

const seatOf = (mark: 'X' | 'O'): number => (mark === 'X' ? 0 : 1);

export const xoGame: OnlineGame<XoState> = {
  // The player who begins wins nearly twice as often, so this must not always be the host.
  start: (_, { random }) => newXo(random() < 0.5 ? 'X' : 'O'),

  act(state, { player, action }) {
    if (isRoundOver(state)) throw new Refusal('game_over');
    if (action.type !== 'move') throw new Refusal('wrong_phase');
    if (seatOf(state.turn) !== player) throw new Refusal('not_your_turn');
    return requireChange(state, () => xoMove(state, action.choice ?? -1));
  },

  view(state) {
    const { board, turn, winner, scores } = state;
    const done = isRoundOver(state);
    return {
      phase: done ? 'finished' : 'voting',
      scores,
      board: {
        kind: 'xo',
        turn: seatOf(turn),
        scores,
        done,
        cells: board.map((mark) => mark && seatOf(mark)),
        winner: winner && seatOf(winner),
      },
    };
  },

  outcome: (state) =>
    isRoundOver(state)
      ? { match: 1, scores: state.scores, winners: state.winner ? [seatOf(state.winner)] : [] }
      : null,
};

/**
 * Two cards that don't match stay open for at least this long, so that the other phone can show
 * them.
 */
const MISS_MS = 1200;
/** When they are turned back by themselves, if the player forgets it. */
const FORGOTTEN_MS = 15_000;

type Memory = MemoryState & {
  /** When a card was last turned up. */
  turnedAt?: number;
  /** When two open cards are turned back, unless the player does it earlier. */
  hidesAt?: number;
};

export const memoryGame: OnlineGame<Memory> = {
  start: (_, { random }) => createMemory(random, { duel: true, pairs: 10 }),

  act(state, { player, action }, { now }) {
    if (memoryDone(state)) throw new Refusal('game_over');
    if (action.type === 'hide' && state.open.length < 2) throw new Refusal('wrong_phase');
    if (state.turn !== player) throw new Refusal('not_your_turn');
    if (action.type === 'hide') {
      const hidesAt = (state.turnedAt ?? 0) + MISS_MS;
      return hidesAt > now ? { ...state, hidesAt } : hideMiss(state);
    }
    if (action.type !== 'move') throw new Refusal('wrong_phase');
    const turned = requireChange(state, () => flip(state, action.choice ?? -1));
    return { ...turned, turnedAt: now, hidesAt: now + FORGOTTEN_MS };
  },

  dueAt: ({ open, hidesAt }) => (open.length === 2 && hidesAt) || null,
  runDue: hideMiss,

  view(state) {
    const { cards, open, matched, turn, scores } = state;
    const done = memoryDone(state);
    const isUp = (card: number) => open.includes(card) || matched.includes(card);
    return {
      phase: done ? 'finished' : 'voting',
      scores,
      board: {
        kind: 'memory',
        turn,
        scores,
        done,
        open,
        matched,
        cards: cards.map((picture, card) => (isUp(card) ? picture : null)),
      },
    };
  },

  outcome: (state) =>
    memoryDone(state)
      ? { match: 1, scores: state.scores, winners: mostPoints(state.scores) }
      : null,
};
