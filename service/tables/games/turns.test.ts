/*
 * Plays the word chain and yes and no through their online rules, with time and attendance set by
 * each test. An action goes in through act, which gives null if it is accepted and the refusal
 * code if not, while wait lets milliseconds pass. Each call of miss replaces the list of absent
 * seats, so miss() brings everybody back. Seats count from 0, and seat 0 is also the host here.
 */
import { openGame } from './test-party-game';

test('the word chain: the next player judges, and a player who forgets a word is out', () => {
  const { view, act, wait, outcome } = openGame('chain', 3);
  const recite = (player: number) => {
    act(player, 'party-ready');
    // Once the chain has a word, a tap on done right after ready is ignored, so later turns need
    // this wait.
    wait(5000);
    act(player, 'party-done');
  };
  recite(0);
  expect(act(2, 'party-correct', { text: 'tea' })).toBe('referee_only');
  expect(act(1, 'party-correct', { text: 'two words' })).toBe('invalid');
  act(1, 'party-correct', { text: 'Tea' });
  // The word is kept in lower case. It is now player 1's turn, so their view leaves the words out.
  expect([view(0).party!.words, view(1).party!.words]).toEqual([['tea'], undefined]);
  recite(1);
  act(2, 'party-wrong');
  act(2, 'party-ready');
  expect(act(0, 'party-timeout')).toBe('too_early');
  act(0, 'party-pause');
  wait(60_000);
  act(0, 'party-resume');
  wait(20_000);
  expect(act(2, 'party-timeout')).toBeNull();
  expect(outcome()).toMatchObject({ winners: [0] });
});

test('the word chain: a player who is out judges while the others are absent, until one player is left', () => {
  const { view, act, wait, miss, outcome } = openGame('chain', 4);
  const recite = (player: number) => {
    act(player, 'party-ready');
    wait(5000);
    act(player, 'party-done');
  };
  recite(0);
  act(1, 'party-correct', { text: 'sea' });
  recite(1);
  act(2, 'party-wrong');
  recite(2);
  // Seats 3 and 0 are still in the game and would judge first. With both away, the choice falls to
  // seat 1, who is out.
  miss(0, 3);
  expect(view().party!.referee).toBe(1);
  expect(outcome()).toBeNull();
  act(1, 'party-wrong');
  // Only the absent players can still win, and they may come back.
  expect([outcome(), view().party!.alive]).toEqual([null, [true, false, false, true]]);
  miss(3);
  recite(0);
  expect(view().party!.referee).toBe(1);
  expect(act(1, 'party-correct', { text: 'tea' })).toBeNull();
  expect(view().party!.words).toEqual(['sea', 'tea']);
  // Seat 3 is still in the chain but absent, so a right chain ends the game in favour of player 0.
  expect(outcome()).toMatchObject({ winners: [0] });

  const two = openGame('chain', 2);
  two.act(0, 'party-ready');
  two.act(0, 'party-done');
  two.miss(1);
  // Nobody judges their own chain: with the only opponent away, seat 1 remains the judge and the
  // game waits.
  expect(two.act(0, 'party-correct', { text: 'tea' })).toBe('referee_only');
  expect(two.outcome()).toBeNull();
});

test('yes and no for two: a player whose opponent is gone can settle the dispute alone', () => {
  const { view, act, miss } = openGame('yesno', 2);
  act(0, 'party-ready');
  act(1, 'party-claim');
  expect(act(0, 'party-reject')).toBe('referee_only');
  miss(1);
  expect(view().party!.referee).toBe(0);
  miss();
  // Player 0 only stood in as the player on turn, so the opponent takes over again as soon as they
  // are back.
  expect(view().party!.referee).toBe(1);
  miss(1);
  expect(act(0, 'party-reject')).toBeNull();
  expect(view().party!.phase).toBe('playing');
});

test('yes and no for four: players who are in the kitchen when their turn comes have it later', () => {
  const { view, act, wait, miss, outcome } = openGame('yesno', 4);
  const turns: number[] = [];
  const playTurn = () => {
    const { turn } = view().party!;
    turns.push(turn);
    expect(act(turn, 'party-ready')).toBeNull();
    wait(60_000);
    act(turn, 'party-timeout');
    act(0, 'party-next');
  };
  miss(0, 1);
  playTurn();
  // Seat 3 was next, but has not begun. Seat 0 moves ahead of them, and the order becomes 2, 0, 3,
  // 1.
  miss(1, 3);
  playTurn();
  // Both players who have not had a turn yet are absent, until one of them is back.
  expect(view().party!.phase).toBe('result');
  miss(1);
  playTurn();
  miss();
  playTurn();
  expect([turns, outcome()?.scores]).toEqual([
    [2, 0, 3, 1],
    [60, 60, 60, 60],
  ]);
});

test('yes and no: a point for each second without the forbidden words', () => {
  const { view, act, wait, outcome } = openGame('yesno', 2);
  act(0, 'party-ready');
  wait(10_000);
  expect(act(0, 'party-claim')).toBe('invalid_choice');
  act(1, 'party-claim');
  wait(30_000);
  act(1, 'party-reject');
  wait(5500);
  act(1, 'party-claim');
  act(1, 'party-confirm');
  // The 10 seconds before the first claim and the 5.5 after its rejection count, the 30 of the
  // dispute do not: 15.5 gives 15 points.
  expect(view().party).toMatchObject({ phase: 'result', award: 15 });
  act(0, 'party-next');
  act(1, 'party-ready');
  wait(60_000);
  act(0, 'party-timeout');
  act(0, 'party-next');
  expect(outcome()).toEqual({ match: 1, scores: [15, 60], winners: [1] });
});

test.each([
  ['chain', 'party-done', 'party-wrong'],
  ['yesno', 'party-claim', 'party-confirm'],
] as const)(
  '%s: a judge who picks up the phone a moment late still judges, if nobody has begun to',
  (name, stop, judge) => {
    const { view, act, miss } = openGame(name, 4);
    miss(1);
    act(0, 'party-ready');
    expect(view().party!.referee).toBe(2);
    // No judge is recorded before there is something to judge, so seat 1 comes first again.
    miss();
    act(name === 'chain' ? 0 : 3, stop);
    expect(view().party!.referee).toBe(1);
    expect(act(1, judge)).toBeNull();
  },
);

test.each([
  ['chain', 'party-done', 'party-wrong'],
  ['yesno', 'party-claim', 'party-confirm'],
] as const)(
  '%s: the judge stays the same until the turn is over, unless they go',
  (name, stop, judge) => {
    const { view, act, miss } = openGame(name, 4);
    act(0, 'party-ready');
    miss(1);
    act(name === 'chain' ? 0 : 3, stop);
    expect(view().party!.referee).toBe(2);
    // This change of attendance records seat 2 as the judge of the turn, which keeps seat 1 from
    // taking over on their return.
    miss();
    expect(act(1, judge)).toBe('referee_only');
    miss(1, 2);
    expect(view().party!.referee).toBe(3);
    miss();
    expect(act(2, judge)).toBe('referee_only');

    act(3, judge);
    if (name === 'yesno') act(0, 'party-next');
    // The record of seat 3 as judge counts only for the turn that is over, so the seat after
    // player 1 judges now.
    expect(view().party).toMatchObject({ turn: 1, referee: 2 });
  },
);
