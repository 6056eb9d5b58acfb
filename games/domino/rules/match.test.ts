/*
 * Checks how leftover pips turn into points, who leads the next hand and when a match is won. Two
 * dealt hands supply the seats, sides and turn order, while the tables give the pips, whatever
 * tiles were dealt. The last test covers the order of calls: a hand must be finished and scored
 * before the next one is dealt.
 */
import { newDomino } from './hand';
import {
  DOMINO_MAX_HANDS,
  dominoLeader,
  type DominoMatch,
  dominoMatchOver,
  dominoMatchWinners,
  newDominoMatch,
  nextDominoHand,
  scoreDominoHand,
  scoreDominoPips,
} from './match';

const names = ['Rami', 'Dana', 'Sami', 'Lina'];
const solo = newDomino(names.slice(0, 3), () => 0, { rules: 'levantine' });
// Rami and Lina play against Sami and Dana.
const pairs = newDomino(names, () => 0, { rules: 'levantine', mode: 'teams', order: [0, 2, 3, 1] });

// In `pairs`, the order 0, 2, 3, 1 puts seats 0 and 3 on side 0, and seats 2 and 1 on side 1. Pips
// of 6, 7, 5, 2 thus make 8 against 12, and side 0 takes 12.
test.each([
  ['a player without tiles takes the pips of all others', solo, 1, [4, 0, 9], 1, 13, 1],
  [
    'after a blocked hand, the player with the fewest pips takes those of the others',
    solo,
    null,
    [4, 3, 9],
    1,
    13,
    1,
  ],
  ['after a tie, nobody gets points', solo, null, [4, 4, 9], null, 0, null],
  ['a pair takes the pips of the other pair', pairs, 3, [5, 7, 2, 0], 0, 9, 3],
  [
    'after a blocked hand, the winning partner with fewer pips leads the next one',
    pairs,
    null,
    [6, 7, 5, 2],
    0,
    12,
    3,
  ],
  [
    'of two partners with equally few pips, the first in turn order leads the next hand',
    pairs,
    null,
    [9, 4, 4, 9],
    1,
    18,
    2,
  ],
])('%s', (_case, game, out, pips, side, points, leader) => {
  const score = scoreDominoPips(game, out, pips);
  expect(score).toMatchObject({ end: out === null ? 'blocked' : 'out', side, points });
  expect(dominoLeader(score, game)).toBe(leader);
});

/**
 * Only the number of hands matters below, so one tied score can fill all the places.
 */
const tie = scoreDominoPips(solo, null, [4, 4, 9]);
test.each<[string, Partial<DominoMatch>, number[]]>([
  ['nobody below the target', { totals: [50, 12, 0] }, []],
  ['a player exactly at the target', { totals: [51, 12, 0] }, [0]],
  ['two players with the same highest total', { totals: [60, 12, 60] }, [0, 2]],
  [
    'the highest total after the last possible hand',
    { totals: [30, 12, 0], hands: Array(DOMINO_MAX_HANDS).fill(tie) },
    [0],
  ],
])('the winners of a match to 51: %s', (_case, part, winners) => {
  const match = { ...newDominoMatch(solo, 51), ...part };
  expect(dominoMatchWinners(match)).toEqual(winners);
  expect(dominoMatchOver(match)).toBe(winners.length > 0);
});

test('a next hand is dealt only after a finished one, and not once the match is over', () => {
  const match = newDominoMatch(solo, 51);
  expect(() => scoreDominoHand(match, solo)).toThrow('hand_not_finished');
  expect(() => nextDominoHand(solo, match)).toThrow('hand_not_finished');
  // Only the phase changes: every seat still holds tiles, so this is scored as a blocked hand.
  const finished = { ...solo, phase: 'finished' as const };
  const won = { ...scoreDominoHand(match, finished), totals: [51, 0, 0] };
  expect(() => nextDominoHand(finished, won)).toThrow('match_over');
});
