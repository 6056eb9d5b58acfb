/*
 * Checks the ladder contract, where cards are laid in rows by suit, from the first jack to the
 * points for the finishing order. Small fixed hands test single moves, and random deals test that
 * a game can be played to its end. Refused moves and passes return the same state object.
 */
import { card, cards, pick } from '@/cards/trick/test-cards';
import { forSeeds } from '@/tools/jest/seeds';

import {
  completeOrder,
  dealLadder,
  finishOrder,
  fits,
  ladderMoves,
  ladderScores,
  ladderTwos,
  layCard,
  passLadder,
  scoreLadderFinish,
  startLadder,
} from './ladder';

/**
 * One hand for each seat, from 0 to 3, written as suit letter and rank.
 */
const table = ['s11 h10', 'h11 s10', 's2 c11', 'h2 s12'].map(cards);

test('a row starts with its jack and grows both ways', () => {
  const start = startLadder(table);
  expect(ladderMoves(start)).toEqual(cards('s11'));
  // A seat that can lay a card may not pass.
  expect(passLadder(start)).toBe(start);
  expect(layCard(start, card('h10'))).toBe(start);
  // The jack of hearts would fit, but seat 1 holds it and seat 0 is on turn.
  expect(layCard(start, card('h11'))).toBe(start);

  // With 9 to 12 laid, only 8 and 13 extend the row. The jack of hearts also fits because it opens
  // a new row.
  const row = { ...start, board: { ...start.board, spades: { low: 9, high: 12 } } };
  const fitting = (ids: string) => cards(ids).filter((one) => fits(row, one));
  expect(fitting('s8 s13 s7 s14 s10 h12 h11')).toEqual(cards('s8 s13 h11'));
  const whole = { ...start, board: { ...start.board, spades: { low: 2, high: 14 } } };
  expect(cards('s2 s14 s11').some((one) => fits(whole, one))).toBe(false);
});

test('a rule can demand that the jack of hearts is laid first', () => {
  const start = startLadder(table, 0, { openingJack: 'hearts' });
  expect(ladderMoves(start)).toEqual([]);
  const opened = layCard(passLadder(start), card('h11'));
  // Laying a card sets the passes back to 0, while the pass and the card both count as turns.
  expect(opened).toMatchObject({ turn: 2, passes: 0, turns: 2 });
  expect(fits(opened, card('s11'))).toBe(true);
});

test('players learn after four turns who holds the twos', () => {
  const laid = layCard(startLadder(table), card('s11'));
  const three = [card('h11'), card('c11')].reduce(layCard, laid);
  // Three cards are laid so far; the fourth turn reveals the twos.
  expect(ladderTwos(three)).toEqual([]);
  expect(ladderTwos(layCard(three, card('s12')))).toEqual([
    { seat: 2, card: card('s2') },
    { seat: 3, card: card('h2') },
  ]);
  // A state without a turn count stays without one when a card is laid.
  const { turns, ...older } = laid;
  expect(turns).toBe(1);
  expect(layCard(older, card('h11'))).not.toHaveProperty('turns');
});

test('points by finishing place', () => {
  // The argument lists seats in finishing order, while the result is by seat: seat 2 came first
  // and gets 200, seat 0 gets 150. With three custom values, the last seat gets 0.
  expect(scoreLadderFinish([2, 0, 3, 1])).toEqual([150, 50, 200, 100]);
  expect(scoreLadderFinish([2, 0, 3, 1], [3, 2, 1])).toEqual([2, 0, 3, 1]);
  expect(completeOrder([3, 1, 0])).toEqual([3, 1, 0, 2]);
});

test.each([
  ['order', () => scoreLadderFinish([0, 0, 1, 2])],
  ['order', () => scoreLadderFinish([0, 1, 2])],
  ['order', () => completeOrder([0, 1, 4])],
  ['order', () => completeOrder([0, 1, 2, 3])],
  ['hands', () => startLadder(table.slice(1))],
  ['leader', () => startLadder(table, 4)],
])('a wrong argument fails with "%s"', (message, act) => {
  expect(act).toThrow(new RangeError(message));
});

test('no deal ever blocks', () => {
  forSeeds(2000, (random) => {
    const openingJack = pick(['any', 'hearts'] as const, random);
    let state = startLadder(dealLadder(random), pick([0, 1, 2, 3], random), { openingJack });
    while (!state.finished) {
      const moves = ladderMoves(state);
      const next = moves.length > 0 ? layCard(state, pick(moves, random)) : passLadder(state);
      // More than three passes in a row would mean that no seat can move.
      if (next === state || next.passes > 3) throw new Error('blocked');
      // The turn must skip players who have run out of cards, unless the game is over.
      if (next.hands[next.turn].length === 0) expect(next.finished).toBe(true);
      state = next;
    }
    // The list of players who went out has three seats, and the finishing order adds the one left
    // over.
    expect(finishOrder(state).slice(0, 3)).toEqual(state.out);
    expect([...ladderScores(state)].sort((a, b) => b - a)).toEqual([200, 150, 100, 50]);
    expect(passLadder(state)).toBe(state);
  });
});
