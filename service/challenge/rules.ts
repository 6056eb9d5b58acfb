/*
 * Holds the rules of a quiz in which two players answer the same questions, each at their own
 * pace. A challenge is not changed in place: joining or acting returns a new object with
 * `revision` one higher, while a repeated join or request returns the same object. A caller finds
 * the player by token with `playerOf` and passes that very object on to `applyAction` or `viewOf`.
 * What the rules forbid is thrown as a `Refusal`.
 */
import type { ChallengeAction, ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import { isSameSpelling } from '@/contracts/names';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import type { ProverbRow } from '@/games/questions/proverbs/en';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';
import { Refusal } from '@/service/refusal';

type Question = { prompt: string; options: string[]; correct: number };

type Player = RoomPlayer & {
  /** The hash of the player's secret token. */
  token: string;
  /**
   * The chosen option of each round, in order. The length is also the player's current round,
   * counted from 0: after [2, 0], round 2 is next.
   */
  answers: number[];
  /**
   * The player's actions by the id of their request, so that a repeated request changes nothing.
   */
  done: Record<string, ChallengeAction>;
};

export type Challenge = {
  code: string;
  revision: number;
  locale: Locale;
  expiresAt: string;
  closed: boolean;
  questions: Question[];
  /** The host, followed by the second player once they have joined. */
  players: Player[];
};

export const QUESTIONS = 5;

/**
 * The bank needs at least `QUESTIONS` rows, because `isFinished` waits for that many answers.
 */
export function questionsFrom(bank: readonly ProverbRow[], random: RandomSource): Question[] {
  return shuffled(bank, random)
    .slice(0, QUESTIONS)
    .map(([prompt, right, ...wrong]) => {
      // The right option comes first in the bank, so its place is looked up after shuffling: if a,
      // b, c become c, a, b, `correct` is 1.
      const options = shuffled([right, ...wrong], random);
      return { prompt, options, correct: options.indexOf(right) };
    });
}

export const newPlayer = ({ playerId, name, avatarId }: RoomIdentity, token: string): Player => ({
  id: playerId,
  name,
  avatarId,
  token,
  answers: [],
  done: {},
});

const isFinished = ({ players }: Challenge) =>
  players.length === 2 && players.every(({ answers }) => answers.length === QUESTIONS);

/** Returns the challenge with this player in it, or unchanged if the player has already joined. */
export function joinChallenge(challenge: Challenge, player: Player): Challenge {
  const { players } = challenge;
  const known = players.find(({ id, token }) => id === player.id || token === player.token);
  if (known) {
    // An id alone is no proof, because both players see each other's.
    if (known.id !== player.id || known.token !== player.token) throw new Refusal('unauthorized');
    return challenge;
  }
  // Comes after the check for known players, so that they can repeat their join even once the
  // challenge is closed.
  if (challenge.closed) throw new Refusal('expired');
  if (players.length === 2) throw new Refusal('room_full');
  if (isSameSpelling(players[0]!.name, player.name)) throw new Refusal('name_taken');
  return { ...challenge, revision: challenge.revision + 1, players: [...players, player] };
}

export function playerOf({ players }: Challenge, token: string | null): Player {
  const player = players.find((other) => other.token === token);
  if (!player) throw new Refusal('unauthorized');
  return player;
}

export function applyAction(
  challenge: Challenge,
  player: Player,
  action: ChallengeAction,
): Challenge {
  // Looked up before the phase is checked, so that repeating the answer that finished the
  // challenge still succeeds.
  const before = player.done[action.requestId];
  if (before) {
    if (JSON.stringify(before) !== JSON.stringify(action)) throw new Refusal('request_conflict');
    return challenge;
  }
  // Compares objects, not ids: a copy of the host would not count as the host, and the `map` below
  // would replace nobody.
  const isHost = player === challenge.players[0];
  if (action.type === 'close' && !isHost) throw new Refusal('host_only');
  if (challenge.closed || isFinished(challenge)) throw new Refusal('wrong_phase');
  // After two answers only round 2 is accepted, so a late request for round 1 is not counted
  // again.
  if (action.type === 'answer' && action.round !== player.answers.length) {
    throw new Refusal('stale_round');
  }
  const after: Player = {
    ...player,
    done: { ...player.done, [action.requestId]: action },
    answers: action.type === 'answer' ? [...player.answers, action.choice] : player.answers,
  };
  return {
    ...challenge,
    revision: challenge.revision + 1,
    closed: action.type === 'close',
    players: challenge.players.map((other) => (other === player ? after : other)),
  };
}

const withoutAnswer = ({ prompt, options }: Question) => ({ prompt, options });

/**
 * Returns the challenge as one of its players may see it: without the right answers until both are
 * done.
 */
export function viewOf(challenge: Challenge, self: Player): ChallengeView {
  const { code, revision, locale, expiresAt, closed, questions, players } = challenge;
  const round = self.answers.length;
  // Undefined once the player has answered all questions, and then the view has no `question`.
  const question = questions[round];
  const over = isFinished(challenge);
  // A score counts matching places: if 1, 0, 2, 3, 1 are right, the answers 1, 2, 2, 3, 0 score 3.
  return {
    code,
    revision,
    locale,
    expiresAt,
    round,
    players,
    phase: closed ? 'closed' : over ? 'finished' : 'active',
    hostId: players[0]!.id,
    selfId: self.id,
    progress: players.map(({ answers }) => answers.length),
    ...(question && { question: withoutAnswer(question) }),
    ...(over && {
      scores: players.map(
        ({ answers }) => questions.filter(({ correct }, at) => answers[at] === correct).length,
      ),
      review: questions.map((each, at) => ({
        ...withoutAnswer(each),
        correct: each.correct,
        answers: players.map(({ answers }) => answers[at]!),
      })),
    }),
  };
}
