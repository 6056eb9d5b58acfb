import { checkNames } from '@/games/session/names';

export type VoteMode = 'who' | 'two';

/**
 * A voting game on one phone that is passed round, as plain data: `transition` returns a new record
 * for each action.
 */
export type VoteRound = {
  mode: VoteMode;
  players: string[];
  /**
   * The numbers of the questions, in the order in which they are asked. Only the caller knows what
   * they stand for.
   */
  order: number[];
  count: number;
  question: number;
  voter: number;
  votes: number[];
  scores: number[];
  phase: 'read' | 'pass' | 'vote' | 'sealed' | 'reveal' | 'finished';
};

export type VoteAction =
  | { type: 'start-votes' }
  | { type: 'open-vote' }
  | { type: 'vote'; player: number }
  | { type: 'choose'; choice: number }
  | { type: 'reveal' }
  | { type: 'next' };

const MIN_PLAYERS = 3;
const MAX_PLAYERS = 8;

const isIndex = (value: number) => Number.isSafeInteger(value) && value >= 0;

export function startGame(
  names: readonly string[],
  questions: readonly number[] | number,
  mode: VoteMode = 'who',
): VoteRound {
  const players = checkNames(names, MIN_PLAYERS, MAX_PLAYERS);

  const order =
    typeof questions === 'number'
      ? Array.from({ length: isIndex(questions) ? questions : 0 }, (_, index) => index)
      : [...questions];
  if (order.length === 0 || new Set(order).size < order.length || !order.every(isIndex)) {
    throw new Error('questions');
  }

  return {
    mode,
    players,
    order,
    count: order.length,
    question: 0,
    voter: 0,
    votes: [],
    scores: players.map(() => 0),
    phase: 'read',
  };
}

/** Returns the new state, or the same object if the action is not allowed now. */
export function transition(round: VoteRound, action: VoteAction): VoteRound {
  switch (action.type) {
    case 'start-votes':
      return round.phase === 'read' ? { ...round, phase: 'pass' } : round;
    case 'open-vote':
      return round.phase === 'pass' ? { ...round, phase: 'vote' } : round;
    case 'vote':
      return round.mode === 'who' ? castVote(round, action.player, round.players.length) : round;
    case 'choose':
      return round.mode === 'two' ? castVote(round, action.choice, 2) : round;
    case 'reveal':
      return round.phase === 'sealed'
        ? {
            ...round,
            phase: 'reveal',
            scores: round.scores.map((score, seat) => score + points(round, seat)),
          }
        : round;
    case 'next':
      return round.phase === 'reveal' ? nextQuestion(round) : round;
  }
}

function castVote(round: VoteRound, choice: number, candidates: number): VoteRound {
  if (round.phase !== 'vote' || !isIndex(choice) || choice >= candidates) return round;
  const voter = round.voter + 1;
  return {
    ...round,
    votes: [...round.votes, choice],
    voter,
    phase: voter < round.players.length ? 'pass' : 'sealed',
  };
}

function points(round: VoteRound, seat: number): number {
  return round.mode === 'who' ? votesFor(round.votes, seat) : majorityPoint(round.votes, seat);
}

function nextQuestion(round: VoteRound): VoteRound {
  if (round.question + 1 === round.count) return { ...round, phase: 'finished' };
  return { ...round, question: round.question + 1, voter: 0, votes: [], phase: 'read' };
}

export function votesFor(votes: readonly number[], candidate: number): number {
  return votes.filter((vote) => vote === candidate).length;
}

/** Returns the candidates with the most votes; more than one means a tie. */
export function winners(votes: readonly number[], candidates: number): number[] {
  const counts = Array.from({ length: candidates }, (_, candidate) => votesFor(votes, candidate));
  const most = Math.max(...counts);
  return counts.flatMap((count, candidate) => (count === most ? [candidate] : []));
}

/**
 * Returns 1 if the player on this seat chose the option with more votes. Otherwise, and in a tie,
 * returns 0.
 */
export function majorityPoint(votes: readonly number[], seat: number): number {
  const [winner, other] = winners(votes, 2);
  return other === undefined && votes[seat] === winner ? 1 : 0;
}
