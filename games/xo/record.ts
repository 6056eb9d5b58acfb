import { z } from 'zod';

import { savedId, savedTime, whole } from '@/games/session/fields';
import { countSymbols } from '@/games/session/names';
import type { SessionFormat } from '@/games/session/record';
import { expectSavedRoster, rosterEntry } from '@/games/session/roster';

import { isRoundOver, newXo, type XoMark, xoMove, type XoState } from './rules';

export const LOCAL_XO_SESSION_KEY = 'lumora.local-xo-session.v1';

/** A series has two players; the first one plays X. */
export const rosterRule = { min: 2, max: 2, lengthOf: countSymbols };

export const MAX_ROUNDS = 10_000;
const roundNumber = whole(0, MAX_ROUNDS - 1);

const savedXo = z.strictObject({
  id: savedId,
  roster: z.array(rosterEntry),
  /** The current round, counted from 0. */
  roundIndex: roundNumber,
  /** Rounds won by X and by O before the current one. */
  priorScores: z.tuple([roundNumber, roundNumber]),
  /** The cells taken in the current round, in order. */
  moves: z.array(whole(0, 8)).max(9),
  status: z.enum(['active', 'finished']),
  finishedAt: savedTime.nullable(),
});
type SavedXo = z.infer<typeof savedXo>;

/** A series of rounds, with the fields that are computed from the stored ones. */
export type XoSnapshot = SavedXo & {
  game: XoState;
  starter: XoMark;
  completedRounds: number;
};

export const xoFormat: SessionFormat<XoSnapshot> = {
  key: LOCAL_XO_SESSION_KEY,
  versions: {
    1: {
      maxLength: 4096,
      read(session) {
        const saved = savedXo.parse(session);
        expectSavedRoster(saved, rosterRule);
        const series = seriesOf(saved);
        if (!isPossible(series)) throw new Error('session_corrupt');
        return series;
      },
    },
  },
  record(series) {
    if (!series) return { v: 1, session: null };
    const { game, starter, completedRounds, ...saved } = series;
    return { v: 1, session: saved };
  },
};

/** Adds the computed fields to a stored series, by replaying the moves of its current round. */
export function seriesOf(saved: SavedXo): XoSnapshot {
  const starter = saved.roundIndex % 2 === 0 ? 'X' : 'O';
  const game = saved.moves.reduce(
    (round, cell) => {
      const next = xoMove(round, cell);
      if (next === round) throw new Error('session_corrupt');
      return next;
    },
    newXo(starter, saved.priorScores),
  );
  const completedRounds = saved.roundIndex + (isRoundOver(game) ? 1 : 0);
  return { ...saved, game, starter, completedRounds };
}

function isPossible({
  roundIndex,
  priorScores: [x, o],
  status,
  finishedAt,
  completedRounds,
}: XoSnapshot): boolean {
  const finished = status === 'finished';
  return (
    x + o <= roundIndex && (finishedAt !== null) === finished && (!finished || completedRounds > 0)
  );
}
