/*
 * Tests the result of a match: who shares a total, a place or a team, and when there is no result.
 */
import { seededRandom } from '@/tools/jest/seeds';

import type { DominoSnapshot } from './record';
import { dominoResult } from './result';
import { newDomino } from './rules/hand';
import { newDominoMatch } from './rules/match';
import type { DominoMode } from './rules/state';

const id = (n: number) => `0a1b2c3${n}-4d5e-4000-8000-000000000000`;

/**
 * The hand is freshly dealt and never played. That is enough, since the result depends on the
 * sides, the totals and `finishedAt`, not on the tiles.
 */
function finished(mode: DominoMode, totals: number[]): DominoSnapshot {
  const names = ['Rima', 'Sami', 'Lina', 'Omar'].slice(0, mode === 'teams' ? 4 : totals.length);
  // Turns alternate between the pairs, so seats 2 and 3 form side 0 and seats 0 and 1 form side 1.
  // Rima, in seat 0, therefore gets the second total.
  const order = mode === 'teams' ? [2, 0, 3, 1] : undefined;
  const game = newDomino(names, seededRandom(1), { rules: 'levantine', mode, order });
  return {
    id: id(0),
    roster: names.map((name, face) => ({ id: id(face + 1), name, face })),
    game,
    revision: 40,
    finishedAt: '2026-03-01T19:30:00.000Z',
    match: { ...newDominoMatch(game, 101), totals },
  };
}

test('partners share the total and the place of their pair', () => {
  expect(dominoResult(finished('teams', [126, 40]))).toMatchObject({
    id: '0A1B2C304D5E',
    selfId: id(1),
    players: [
      { name: 'Rima', avatarId: 1, score: 40, team: 1, place: 2 },
      { name: 'Sami', avatarId: 2, score: 40, team: 1, place: 2 },
      { name: 'Lina', avatarId: 3, score: 126, team: 0, place: 1 },
      { name: 'Omar', avatarId: 4, score: 126, team: 0, place: 1 },
    ],
  });
});

test('without pairs, players with the same total share a place and have no team', () => {
  // A place is one plus the number of higher totals: 120, 120 and 40 give 1, 1 and 3. A null
  // result becomes an empty list and fails the comparison.
  const players = dominoResult(finished('solo', [120, 120, 40]))?.players ?? [];
  expect(players.map(({ place, team }) => [place, team])).toEqual([
    [1, undefined],
    [1, undefined],
    [3, undefined],
  ]);
});

test('an unfinished match and a game by the classic rules have no match result', () => {
  const match = finished('solo', [60, 20]);
  expect(dominoResult({ ...match, finishedAt: null })).toBeNull();
  expect(dominoResult({ ...match, match: null })).toBeNull();
});
