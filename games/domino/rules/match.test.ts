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

test.each([
  ['going out takes what all others hold', solo, 1, [4, 0, 9], 1, 13, 1],
  ['the lightest takes what the others hold', solo, null, [4, 3, 9], 1, 13, 1],
  ['nobody takes a tie', solo, null, [4, 4, 9], null, 0, null],
  ['a pair takes what the other pair holds', pairs, 3, [5, 7, 2, 0], 0, 9, 3],
  ['the lighter partner leads', pairs, null, [6, 7, 5, 2], 0, 12, 3],
  ['of two as light, the first to sit', pairs, null, [9, 4, 4, 9], 1, 18, 2],
])('%s', (_case, game, out, pips, side, points, leader) => {
  const score = scoreDominoPips(game, out, pips);
  expect(score).toMatchObject({ end: out === null ? 'blocked' : 'out', side, points });
  expect(dominoLeader(score, game)).toBe(leader);
});

const tie = scoreDominoPips(solo, null, [4, 4, 9]);
test.each<[string, Partial<DominoMatch>, number[]]>([
  ['below the target', { totals: [50, 12, 0] }, []],
  ['exactly at the target', { totals: [51, 12, 0] }, [0]],
  ['two as high', { totals: [60, 12, 60] }, [0, 2]],
  ['after the last hand', { totals: [30, 12, 0], hands: Array(DOMINO_MAX_HANDS).fill(tie) }, [0]],
])('who has won a match to 51: %s', (_case, part, winners) => {
  const match = { ...newDominoMatch(solo, 51), ...part };
  expect(dominoMatchWinners(match)).toEqual(winners);
  expect(dominoMatchOver(match)).toBe(winners.length > 0);
});

test('a next hand needs a finished one, and a match that goes on', () => {
  const match = newDominoMatch(solo, 51);
  expect(() => scoreDominoHand(match, solo)).toThrow('hand_not_finished');
  expect(() => nextDominoHand(solo, match)).toThrow('hand_not_finished');
  const finished = { ...solo, phase: 'finished' as const };
  const won = { ...scoreDominoHand(match, finished), totals: [51, 0, 0] };
  expect(() => nextDominoHand(finished, won)).toThrow('match_over');
});
