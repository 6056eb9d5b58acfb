import { z } from 'zod';

import { LOCALES } from '@/contracts/locales';
import { WRITE_ROUND } from '@/games/questions/dealing';
import { savedId, savedTime, whole } from '@/games/session/fields';
import { countSymbols } from '@/games/session/names';
import type { SessionFormat } from '@/games/session/record';
import { expectSavedRoster, namesOf, rosterEntry } from '@/games/session/roster';
import { isSameList } from '@/games/session/same-list';

import { writePrompts } from './prompts';
import { areSeats, MAX_ANSWER, WRITE_SEATS, type WriteState } from './rules';

export const LOCAL_WRITE_SESSION_KEY = 'lumora.local-write-session.v1';

const seat = whole(0, WRITE_SEATS.max - 1);

const writeState = z.strictObject({
  players: z.array(z.string()),
  round: whole(0, WRITE_ROUND - 1),
  phase: z.enum(['write-handoff', 'write', 'guess-handoff', 'guess', 'result', 'finished']),
  turn: seat,
  answers: z.array(z.string().min(1).max(MAX_ANSWER)),
  order: z.array(seat),
  guesses: z.array(z.array(seat)),
  awards: z.array(seat),
  scores: z.array(whole(0, WRITE_ROUND * WRITE_SEATS.max)),
});

/** The language of a game, and the prompts of its rounds as positions in `writePrompts`. */
export const writeSetting = z.strictObject({
  locale: z.enum(LOCALES),
  prompts: z.array(whole(0, writePrompts.ar.length - 1)).length(WRITE_ROUND),
});

const savedWrite = z.strictObject({
  id: savedId,
  /** A game stays in the language in which it was started, even if the app's language changes. */
  ...writeSetting.shape,
  roster: z.array(rosterEntry),
  game: writeState,
  /** "finished" once the players have seen the end and chosen to keep the result. */
  status: z.enum(['active', 'finished']),
  finishedAt: savedTime.nullable(),
});
export type WriteSnapshot = z.infer<typeof savedWrite>;

export const writeFormat: SessionFormat<WriteSnapshot> = {
  key: LOCAL_WRITE_SESSION_KEY,
  versions: { 1: { maxLength: 8192, read: (session) => read(savedWrite.parse(session)) } },
  record: (session) => ({ v: 1, session }),
};

function read(saved: WriteSnapshot): WriteSnapshot {
  // Names are measured less strictly than at the start of a game, where an emoji counts as two
  // characters: a saved game must not be refused because of one.
  expectSavedRoster(saved, { ...WRITE_SEATS, lengthOf: countSymbols });
  const { roster, game, status, finishedAt } = saved;
  const fits =
    isSameList(game.players, namesOf(roster)) &&
    isPossible(game) &&
    (status === 'finished') === (finishedAt !== null) &&
    (status === 'active' || game.phase === 'finished');
  if (!fits) throw new Error('session_corrupt');
  return saved;
}

function isPossible(game: WriteState): boolean {
  const { players, round, phase, turn, answers, order, guesses, awards, scores } = game;
  const count = players.length;
  const isWriting = phase === 'write-handoff' || phase === 'write';
  const isGuessing = phase === 'guess-handoff' || phase === 'guess';
  return (
    turn < count &&
    scores.length === count &&
    (phase !== 'finished' || round === WRITE_ROUND - 1) &&
    answers.length === (isWriting ? turn : count) &&
    (isWriting ? order.length === 0 : areSeats(order, count, count)) &&
    guesses.length === (isWriting ? 0 : isGuessing ? turn : count) &&
    guesses.every((guess) => areSeats(guess, count - 1, count)) &&
    awards.length === (isWriting || isGuessing ? 0 : count) &&
    awards.every((award) => award < count)
  );
}
