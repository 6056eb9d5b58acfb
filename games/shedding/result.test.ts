/*
 * Checks how a finished table becomes an entry in the history, and when it gives null instead.
 */
import { sheddingResult } from './result';

const uuid = 'c0ffee00-abcd-4000-8000-1234567890ab';
const finished = {
  gameId: `local-shedding-${uuid}`,
  finishedAt: '2026-03-01T20:00:00.000Z',
  roster: [
    { id: 'local-player-1', name: 'Rima', seat: 0, face: 7 },
    { id: 'local-player-2', name: 'Sami', seat: 1 },
    { id: 'local-player-3', name: 'Nour', seat: 2 },
  ],
  winners: ['local-player-1', 'local-player-3'],
};

test('each winner scores one point, and the ids are made from the id of the game', () => {
  // The avatar id is the face plus one. Rima's own 7 gives 8, Sami takes 20 from `faces` and gets
  // 21, and Nour has neither, so seat 2 gives 3. Player ids keep the first 24 characters of the
  // UUID and end in the seat plus one.
  expect(sheddingResult(finished, { faces: [0, 20] })).toEqual({
    id: 'C0FFEE00ABCD',
    game: 'shedding',
    finishedAt: finished.finishedAt,
    selfId: 'c0ffee00-abcd-4000-8000-000000000001',
    players: [
      { id: 'c0ffee00-abcd-4000-8000-000000000001', name: 'Rima', avatarId: 8, score: 1 },
      { id: 'c0ffee00-abcd-4000-8000-000000000002', name: 'Sami', avatarId: 21, score: 0 },
      { id: 'c0ffee00-abcd-4000-8000-000000000003', name: 'Nour', avatarId: 3, score: 1 },
    ],
  });
});

test('a game without a valid id or time has no result', () => {
  const result = (changes: Partial<typeof finished>) =>
    sheddingResult({ ...finished, ...changes }, { faces: [] });
  // In turn: a UUID without the prefix, a prefix without a UUID, and a time before 2020.
  expect(result({ gameId: uuid })).toBeNull();
  expect(result({ gameId: 'local-shedding-next' })).toBeNull();
  expect(result({ finishedAt: '1970-01-01T00:00:01.000Z' })).toBeNull();
});
