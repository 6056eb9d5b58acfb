import { z } from 'zod';

import { revision, savedId, savedTime, whole } from '@/games/session/fields';
import type { SessionFormat } from '@/games/session/record';
import { expectSavedRoster, namesOf, rosterEntry } from '@/games/session/roster';
import { isSameList } from '@/games/session/same-list';

import {
  isAllHome,
  isOnRing,
  ludoMoves,
  type LudoState,
  newLudo,
  ringSquare,
  safeSquares,
  skipToNextRoll,
  YARD,
} from './rules';

export const LOCAL_LUDO_SESSION_KEY = 'lumora.local-ludo-session.v1';

export const rosterRule = { min: 2, max: 4 };

const seat = whole(0, 3);

const lastTurn = z.strictObject({
  player: seat,
  die: whole(1, 6),
  /**
   * The pawn that moved and its progress before that; both are null when the roll allowed no move.
   */
  pawn: whole(0, 3).nullable(),
  from: whole(YARD, 55).nullable(),
  /**
   * The seat whose pawns were sent back to their yard, null when there were none, and their number.
   */
  victim: seat.nullable(),
  sent: whole(0, 4),
});
export type LudoLastTurn = z.infer<typeof lastTurn>;
/** The part of the last turn that the board shows. */
export type ShownMove = Omit<LudoLastTurn, 'victim' | 'sent'>;

const ludoState = z.strictObject({
  players: z.array(z.string()),
  colors: z.array(whole(0, 3)),
  pieces: z.array(z.array(whole(YARD, 56)).length(4)),
  turn: seat,
  die: whole(0, 6),
  phase: z.enum(['handoff', 'roll', 'move', 'resolved', 'no-move', 'finished']),
  winner: seat.nullable(),
  captured: whole(0, 12),
});

const savedLudo = z.strictObject({
  id: savedId,
  roster: z.array(rosterEntry),
  game: ludoState,
  revision,
  finishedAt: savedTime.nullable(),
  last: lastTurn.nullable(),
});
/**
 * A saved game. `last` is the last roll that was played; null in a new game, and after reading a
 * record of version 1.
 */
export type SavedLudo = z.infer<typeof savedLudo>;

export const ludoFormat: SessionFormat<SavedLudo> = {
  key: LOCAL_LUDO_SESSION_KEY,
  versions: {
    // Version 1 did not store the last turn.
    1: {
      maxLength: 8192,
      read: (session) => read({ ...savedLudo.omit({ last: true }).parse(session), last: null }),
    },
    2: { maxLength: 8192, read: (session) => read(savedLudo.parse(session)) },
  },
  record: (session) => ({ v: 2, session }),
};

function read(saved: SavedLudo): SavedLudo {
  expectSavedRoster(saved, rosterRule);
  if (!isPossible(saved)) throw new Error('session_corrupt');
  // Older apps also saved games between two turns.
  return { ...saved, game: skipToNextRoll(saved.game) };
}

function isPossible(saved: SavedLudo): boolean {
  const { roster, game, last } = saved;
  const { players, pieces, turn, die, phase, captured } = game;
  const seats = roster.length;
  return (
    isSameList(players, namesOf(roster)) &&
    isSameList(game.colors, newLudo(players).colors) &&
    pieces.length === seats &&
    turn < seats &&
    captured <= (seats - 1) * 4 &&
    hasPossibleEnd(saved) &&
    (phase === 'handoff' || phase === 'roll' ? die === 0 : die > 0) &&
    (captured === 0 || phase === 'resolved') &&
    (phase !== 'move' || ludoMoves(game).length > 0) &&
    (phase !== 'no-move' || ludoMoves(game).length === 0) &&
    !hasSharedSquare(game) &&
    (saved.revision > 0 || isStart(saved)) &&
    (last === null || isPossibleTurn(last, seats))
  );
}

function hasPossibleEnd({ game, finishedAt }: SavedLudo): boolean {
  const home = game.pieces.flatMap((pawns, index) => (isAllHome(pawns) ? [index] : []));
  return game.phase === 'finished'
    ? finishedAt !== null && game.winner === game.turn && isSameList(home, [game.turn])
    : finishedAt === null && game.winner === null && home.length === 0;
}

/**
 * Whether pawns of two players share a square that is not safe. In a real game, the second to
 * arrive would have sent the other back to its yard.
 */
function hasSharedSquare({ pieces, colors }: LudoState): boolean {
  const holders = new Map<number, number>();
  return pieces.some((pawns, index) =>
    pawns.filter(isOnRing).some((progress) => {
      const square = ringSquare(colors[index], progress);
      const holder = holders.get(square) ?? index;
      holders.set(square, index);
      return holder !== index && !safeSquares.has(square);
    }),
  );
}

function isStart({ game, last }: SavedLudo): boolean {
  const { turn, die, pieces } = game;
  return turn === 0 && die === 0 && pieces.flat().every((pawn) => pawn === YARD) && last === null;
}

function isPossibleTurn({ player, pawn, from, victim, sent }: LudoLastTurn, seats: number) {
  return (
    player < seats &&
    (victim === null || (victim < seats && victim !== player)) &&
    (pawn === null) === (from === null) &&
    (victim === null) === (sent === 0) &&
    (pawn !== null || sent === 0)
  );
}
