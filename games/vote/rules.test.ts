/*
 * Plays whole rounds through `transition` and compares the resulting records. The helpers build
 * lists of actions, so that a test states only the ballots, in the order of the seats. The tests
 * cover the checks at the start, the scores of both modes, and the actions that must leave the
 * state as it is.
 */
import {
  majorityPoint,
  startGame,
  transition,
  winners,
  type VoteAction,
  type VoteRound,
} from './rules';

const PLAYERS = ['Lina', 'Omar', 'Sama'];

/**
 * `reduce` also passes an index and the array, which `transition` ignores. An optional third
 * parameter there would receive the index.
 */
const play = (round: VoteRound, actions: VoteAction[]) => actions.reduce(transition, round);

/** The actions for one question, from reading it aloud to showing the votes. */
const ask = (ballots: VoteAction[]): VoteAction[] => [
  { type: 'start-votes' },
  ...ballots.flatMap((ballot): VoteAction[] => [{ type: 'open-vote' }, ballot]),
  { type: 'reveal' },
];
const name = (player: number): VoteAction => ({ type: 'vote', player });
const choose = (choice: number): VoteAction => ({ type: 'choose', choice });

test('no game starts with invalid players or questions, and the players are checked first', () => {
  // The row with ' sam ' has two faults, a name that differs from "Sam" only in case and spaces,
  // and no questions. It must report the players.
  const refusals: [string, string[], number[] | number][] = [
    ['players', ['Lina', 'Omar'], 3],
    ['players', Array.from({ length: 9 }, (_, seat) => `P${seat}`), 3],
    ['players', ['Lina', 'Omar', ' '], 3],
    ['players', ['Lina', 'Omar', 'x'.repeat(25)], 3],
    ['players', ['Sam', 'Omar', ' sam '], 0],
    ['questions', PLAYERS, 0],
    ['questions', PLAYERS, 1.5],
    ['questions', PLAYERS, []],
    ['questions', PLAYERS, [4, -1]],
    ['questions', PLAYERS, [4, 4]],
  ];
  for (const [message, players, questions] of refusals) {
    expect(() => startGame(players, questions)).toThrow(message);
  }
  // Names are stored without the spaces around them, and the plain number 3 becomes the order 0,
  // 1, 2.
  expect(startGame([' Lina ', 'Omar', 'Sama'], 3)).toMatchObject({
    players: PLAYERS,
    order: [0, 1, 2],
  });
});

test('who among us: each vote is a point for the chosen player, and the points add up', () => {
  // The votes 1, 1, 0 give seat 1 two points and seat 0 one. The question numbers need not follow
  // each other.
  const first = play(startGame(PLAYERS, [7, 100000]), ask([name(1), name(1), name(0)]));
  expect(first).toMatchObject({ phase: 'reveal', scores: [1, 2, 0] });

  const second = play(first, [{ type: 'next' }, ...ask([name(2), name(2), name(2)])]);
  // `question` is a position in `order`, so it is 1 here and not 100000.
  expect(second).toMatchObject({ question: 1, scores: [1, 2, 3] });

  const end = transition(second, { type: 'next' });
  expect(end).toMatchObject({ phase: 'finished', question: 1 });
  // `toBe` compares identity: a finished game returns the very same object.
  expect(transition(end, { type: 'next' })).toBe(end);
});

test('this or that: each player in the majority earns a point, and in a tie nobody does', () => {
  const four = startGame([...PLAYERS, 'Nour'], 1, 'two');
  const even = play(four, ask([choose(0), choose(1), choose(0), choose(1)]));
  expect(even.scores).toEqual([0, 0, 0, 0]);
  expect(winners(even.votes, 2)).toEqual([0, 1]);

  // Option 1 has three of the four votes, so only seat 2, which chose option 0, gets nothing.
  const won = play(four, ask([choose(1), choose(1), choose(0), choose(1)]));
  expect(won.scores).toEqual([1, 1, 0, 1]);
  expect(won.votes.map((_, seat) => majorityPoint(won.votes, seat))).toEqual(won.scores);
});

test('an action that is not allowed returns the same state', () => {
  const read = startGame(PLAYERS, 1);
  const vote = play(read, [{ type: 'start-votes' }, { type: 'open-vote' }]);
  // Seats run from 0 to 2 here, so 3 is just out of range. In mode 'two' only the choices 0 and 1
  // exist, however many players there are.
  const refused: [VoteRound, VoteAction][] = [
    [read, { type: 'reveal' }],
    [read, { type: 'next' }],
    [read, name(0)],
    [vote, choose(0)],
    [vote, name(3)],
    [vote, name(0.5)],
    [{ ...vote, mode: 'two' }, name(0)],
    [{ ...vote, mode: 'two' }, choose(2)],
  ];
  for (const [round, action] of refused) expect(transition(round, action)).toBe(round);
});
