import { majorityPoint, votesFor } from '@/games/vote/rules';

import { Refusal } from '../../refusal';
import type { OnlineGame } from '../game';

const ROUNDS = 5;

type VoteState = {
  mode: 'who' | 'two';
  players: number;
  round: number;
  votes: (number | null)[];
  scores: number[];
  phase: 'voting' | 'reveal' | 'finished';
};

/** Everybody votes on a phone of their own; the phones know the questions by the table's code. */
export const voteGame = (mode: 'who' | 'two'): OnlineGame<VoteState> => ({
  start: ({ players }) => ({
    mode,
    players: players.length,
    round: 0,
    votes: players.map(() => null),
    scores: players.map(() => 0),
    phase: 'voting',
  }),

  act(state, { player, host, action: { type, choice, round } }) {
    if (round !== state.round) throw new Refusal('stale_round');
    if (type === 'next') {
      if (!host) throw new Refusal('host_only');
      if (state.phase !== 'reveal') throw new Refusal('wrong_phase');
      if (state.round + 1 === ROUNDS) return { ...state, phase: 'finished' };
      return {
        ...state,
        round: state.round + 1,
        votes: state.votes.map(() => null),
        phase: 'voting',
      };
    }
    if (type !== 'vote' || state.phase !== 'voting') throw new Refusal('wrong_phase');
    if (state.votes[player] !== null) throw new Refusal('already_voted');
    const choices = mode === 'who' ? state.players : 2;
    if (choice === undefined || choice >= choices) throw new Refusal('invalid_choice');

    const votes = state.votes.map((vote, seat) => (seat === player ? choice : vote));
    if (votes.includes(null)) return { ...state, votes };
    const cast = votes as number[];
    const points = (seat: number) =>
      mode === 'who' ? votesFor(cast, seat) : majorityPoint(cast, seat);
    const scores = state.scores.map((score, seat) => score + points(seat));
    return { ...state, votes, scores, phase: 'reveal' };
  },

  view: ({ phase, round, votes, scores, players }, player) => ({
    ...{ phase, round, rounds: ROUNDS, scores, required: players },
    received: votes.filter((vote) => vote !== null).length,
    submitted: votes[player] !== null,
    ...(phase !== 'voting' && { votes }),
  }),

  outcome: ({ phase, scores }) =>
    phase === 'finished'
      ? {
          match: 1,
          scores,
          winners: scores.flatMap((score, seat) => (score === Math.max(...scores) ? [seat] : [])),
        }
      : null,
});
