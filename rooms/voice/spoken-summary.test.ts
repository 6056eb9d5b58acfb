/*
 * Checks the exact English sentences that spokenSummary gives for made-up rooms, game by game.
 * Nearly everything goes through said, which seats Rima, Sami and Nour, overrides a few fields of
 * the room and returns the text. The last test compares pairs of rooms that differ only in their
 * clock, because a text that changed with the seconds would be read out again and again.
 */
import type { RoomGame } from '@/contracts/table/games';
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';
import { ludoStep, newLudo } from '@/games/ludo/rules';
import { NOW, testParty, testRoom, testTeamGame } from '@/rooms/panels/test-room';

import { spokenSummary } from './spoken-summary';

const names = ['Rima', 'Sami', 'Nour'];
/**
 * The listener is Sami in seat 1 unless a test names another seat. That is why turn 1 is expected
 * as “Your turn”, while turn 0 gives “Turn: Rima”.
 */
const said = (game: RoomGame, more: Partial<RoomView>, self = 1) =>
  spokenSummary(testRoom(names, self, { game, ...more }), 'en');

test('tells who has joined, and that a table has ended', () => {
  expect(said('ludo', { phase: 'lobby' })).toBe('3 joined: Rima, Sami, Nour');
  expect(said('ludo', { phase: 'closed' })).toBe('This table has ended');
  // In the lobby of a card game, the chairs are read out instead.
  expect(said('trix', { phase: 'lobby' })).toBe('');
});

test('ludo tells the turn, the die and what may be done with it', () => {
  // The legal moves are handed over apart from the game, since the summary reads them from the
  // table. So the same state can be tried with and without moves, as is done with six below.
  const at = (game: ReturnType<typeof newLudo>, moves: number[]) =>
    said('ludo', {
      table: { kind: 'ludo', turn: game.turn, done: false, moves, winners: [], game },
    });
  const start = ludoStep(newLudo(names), { type: 'open' });
  // This roll and the next both begin from start, so the test relies on ludoStep leaving the state
  // that it is given unchanged.
  const stuck = ludoStep(start, { type: 'roll', value: 3 });
  const six = ludoStep(start, { type: 'roll', value: 6 });
  const moved = ludoStep(six, { type: 'move', pawn: 0 });

  expect([
    at(start, []),
    at(stuck, []),
    at(six, [0, 1, 2, 3]),
    at(six, []),
    at({ ...moved, captured: 1 }, []),
    at({ ...moved, winner: 2, phase: 'finished' }, []),
  ]).toEqual([
    'Turn: Rima',
    'Rima · rolled 3. No legal move for this roll',
    'Rima · rolled 6. Tap a highlighted pawn on the board',
    'Rima · rolled 6',
    // The roll has already been read out.
    '1 opponent pawn returned. Extra roll',
    'Winner: Nour',
  ]);
});

test('XO, memory and domino tell what lies where', () => {
  const xo = { kind: 'xo' as const, turn: 1, scores: [0, 0], done: false };
  // Each entry is the seat that owns the cell. Seat 0 has the indexes 0 and 6, which are read out
  // as “X: 1, 7”, and seat 1 has index 4, read out as “O: 5”.
  const cells = [0, null, null, null, 1, null, 0, null, null];
  expect(said('xo', { board: { ...xo, cells } })).toBe('X: 1, 7. O: 5. Your turn');
  expect(said('xo', { board: { ...xo, turn: 0 }, away: [playerId(0)] })).toBe('Turn: Rima, away');
  expect(said('xo', { board: { ...xo, done: true, winner: 0 } })).toBe('Winner: Rima');
  // Both the place and the face are counted from 0 here and from 1 in the text: the open index 1
  // holds a 4, so it becomes “Card 2: 5”.
  const memory = { ...xo, kind: 'memory' as const, cards: [null, 4, null, 7], open: [1, 3] };
  expect(said('memory', { board: memory })).toBe('Card 2: 5. Card 4: 8. Your turn');
  // Of a pair that was found, only the new points are read out, not where it lay.
  const found = { ...memory, open: [], matched: [0, 2], turn: 0 };
  const order = 'Rima: 1 point, Sami: 0 points, Nour: 0 points';
  const scores = [1, 0, 0];
  expect(said('memory', { board: found, scores })).toBe(`${order}. Turn: Rima`);
  expect(said('memory', { board: { ...found, done: true }, scores })).toBe(
    `Table results. ${order}`,
  );

  const tile = (id: number, a: number, b: number) => ({ id, a, b });
  // The tiles lie as 3-6, 6-6, 6-1, so the free ends are the first number of the first tile and
  // the last number of the last one: 3 and 1.
  const domino = {
    kind: 'domino' as const,
    turn: 2,
    done: false,
    hand: [],
    board: [tile(1, 3, 6), tile(2, 6, 6), tile(3, 6, 1)],
    counts: [6, 6, 6],
    boneyard: 7,
    moves: [],
    canDraw: false,
    canPass: false,
    winners: [],
  };
  expect(said('domino', { table: domino })).toBe('Left end: 3. Right end: 1. Turn: Nour');
  expect(said('domino', { table: { ...domino, done: true, winners: [0, 2] } })).toBe(
    'Winner: Rima, Nour',
  );
});

test('quizzes tell the question, then the answer and the points', () => {
  const question = { id: 'p', version: 1, prompt: 'Better late', options: ['then', 'than never'] };
  const scores = [0, 3, 1];
  // Sami voted 1, which is the correct option, and Rima voted 0. The same room therefore gives
  // “Right” to seat 1 and “Wrong” to seat 0.
  const answered = {
    phase: 'reveal' as const,
    scores,
    votes: [0, 1, null],
    question: { ...question, correct: 1 },
  };
  const order = 'Sami: 3 points, Nour: 1 point, Rima: 0 points';

  expect(said('proverb', { question })).toBe('Question 1. Better late');
  expect(said('proverb', { question, submitted: true })).toMatch(/^Answer saved/);
  expect(said('proverb', answered)).toBe(`Right. Correct answer: than never. ${order}`);
  expect(said('proverb', answered, 0)).toMatch(/^Wrong\. Correct answer/);
  expect(said('speed', { phase: 'finished', scores })).toBe(`Table results. ${order}`);
  // The player who asks for a number is left out, unless they have points from earlier rounds.
  const guessed = { ...answered, question: { ...question, correct: 1200 } };
  // In this game the correct value is the answer itself and not the index of an option, so 1200 is
  // read out as a number, with its separator.
  expect(said('number', guessed)).toBe('Correct answer: 1,200. Sami: 3 points, Nour: 1 point');
  expect(said('number', { ...guessed, scores: [6, 3, 1] })).toMatch(/Rima: 6 points, Sami/);
  // A vote here is the seat of the player who was chosen. Rima and Nour both picked seat 1, and
  // Sami, who has no vote, is left out.
  expect(said('who', { phase: 'reveal', votes: [1, null, 1] })).toMatch(
    /^Table results. Rima: Sami, Nour: Sami. /,
  );
  const cards = [{ id: playerId(7), text: 'Burnt rice', authorId: playerId(2) }];
  expect(said('write', { phase: 'reveal', writing: { cards } })).toMatch(
    /^Table results. Nour: Burnt rice. /,
  );
  // These questions differ only in the two things to choose from.
  expect(said('two', { question: { ...question, options: ['Olives', 'Pickles'] } })).toBe(
    'Question 1. Olives, Pickles',
  );
});

test('party games tell whose turn it is, then its points, and which team has won', () => {
  const party = (more: Parameters<typeof testParty>[0]) =>
    said('yesno', { party: testParty({ turn: 1, referee: 2, ...more }) });
  expect(party({})).toBe('Your turn. Referee: Nour');
  expect(party({ phase: 'paused' })).toBe('Timer paused');
  expect(party({ phase: 'result', award: 2 })).toBe('Sami. Points this turn: 2');

  const chain = testParty({ phase: 'ready', turn: 2, referee: 1, alive: [false, true, true] });
  expect(said('chain', { party: chain })).toBe('Eliminated: Rima. Turn: Nour. Referee: Sami');

  // The phase is finished unless a test overrides it, because more is spread last.
  const teams = (more: Parameters<typeof testTeamGame>[0]) =>
    said('banned', { teamGame: testTeamGame({ phase: 'finished', ...more }) });
  expect(teams({ scores: [0, 1] })).toBe(
    'Winning team: Team Fire. Team Mint: 0 points, Team Fire: 1 point',
  );
  expect(teams({ scores: [1, 1] })).toMatch(/^The teams tied!/);

  expect(teams({ phase: 'result', award: 1, scores: [1, 0] })).toMatch(/^Correct — they got it!/);

  // In the ready phase the text depends on the listener: the actor in seat 0 is told to start the
  // timer, and seat 2 is told to wait.
  const charades = (phase: 'prepare' | 'ready', self: number) =>
    said('charades', { teamGame: testTeamGame({ kind: 'charades', phase }) }, self);
  expect(charades('prepare', 0)).toBe('Team Mint. Actor or clue giver: Rima. Referee: Sami');
  expect(charades('ready', 0)).toBe('Ready — start timer');
  expect(charades('ready', 2)).toBe('Waiting for the actor or referee');
});

test('the text stays the same while only the clock runs', () => {
  // A later moment of the same turn: nine seconds have gone by and 31 remain until the deadline.
  const later = { serverNow: NOW + 9_000, deadline: NOW + 40_000, remaining: 31_000 };
  const speed = { opensAt: NOW, deadline: NOW + 15_000, serverNow: NOW };
  const pairs: [string, string][] = [
    [said('chain', { party: testParty({}) }), said('chain', { party: testParty(later) })],
    [
      said('banned', { teamGame: testTeamGame({}) }),
      said('banned', { teamGame: testTeamGame(later) }),
    ],
    [said('speed', { speed }), said('speed', { speed: { ...speed, serverNow: NOW + 5_000 } })],
  ];
  for (const [before, after] of pairs) {
    // Two empty texts would also be equal, so without this check the next one could pass although
    // nothing was said.
    expect(before).not.toBe('');
    expect(after).toBe(before);
  }
});
