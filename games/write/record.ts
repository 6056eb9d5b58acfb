import { z } from 'zod';

import { LOCALES } from '@/contracts/locales';
import { WRITE_ROUND } from '@/games/party/dealing';
import { savedId, savedTime, whole } from '@/games/session/fields';
import { inSymbols } from '@/games/session/names';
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

/** The language of a game and the prompts of its rounds, by their place in that language's list. */
export const writeSetting = z
  .object({ locale: z.enum(LOCALES), prompts: z.array(whole(0, Infinity)).length(WRITE_ROUND) })
  .refine(({ locale, prompts }) => prompts.every((prompt) => prompt in writePrompts[locale]));

const savedWrite = z.strictObject({
  id: savedId,
  /** A game goes on in the language it was started in. */
  ...writeSetting.shape,
  roster: z.array(rosterEntry),
  game: writeState,
  /** Finished once the players have seen the end and keep the result. */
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
  writeSetting.parse(saved);
  expectSavedRoster(saved, { ...WRITE_SEATS, lengthOf: inSymbols });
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
  const writing = phase === 'write-handoff' || phase === 'write';
  const guessing = phase === 'guess-handoff' || phase === 'guess';
  const over = !writing && !guessing;
  return (
    turn < count &&
    scores.length === count &&
    (phase !== 'finished' || round === WRITE_ROUND - 1) &&
    (writing ? order.length === 0 && turn === answers.length : answers.length === count) &&
    (writing || areSeats(order, count, count)) &&
    (writing ? guesses.length === 0 : guesses.every((guess) => areSeats(guess, count - 1, count))) &&
    (!guessing || turn === guesses.length) &&
    (over ? guesses.length === count && awards.length === count : awards.length === 0) &&
    awards.every((award) => award < count)
  );
}
