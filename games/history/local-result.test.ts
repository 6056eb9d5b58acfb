/*
 * Checks how seats, scores and a game's UUID become a valid result, and that unusable input gives
 * null or, for the id, an error.
 */
import { codeFromUuid, localGameResult } from './local-result';

const id = (n: number) => `a000000${n}-0000-4000-8000-000000000000`;
const identity = {
  id: codeFromUuid(id(9)),
  ids: [id(1), id(2), id(3)],
  finishedAt: '2026-03-01T19:30:00.000Z',
};

test('the result of a game on this phone leaves out seats without a name', () => {
  const seats = [
    { name: ' ', face: 3 },
    { name: ' Rami ', face: 41.6 },
    { name: 'Dana', face: -3 },
  ];
  // The blank first seat is dropped, so `selfId` is the second player's. Face 41.6 rounds to 42
  // and becomes 43, which is capped at 42; face -3 becomes -2, which is raised to 1. Score -5
  // becomes 0.
  expect(localGameResult('ludo', seats, [5, -5, 7.5], identity)).toEqual({
    id: 'A00000090000',
    game: 'ludo',
    finishedAt: identity.finishedAt,
    selfId: id(2),
    players: [
      { id: id(2), name: 'Rami', avatarId: 42, score: 0 },
      { id: id(3), name: 'Dana', avatarId: 1, score: 8 },
    ],
  });
  // The only score belongs to the seat without a name, so no player is left.
  expect(localGameResult('ludo', seats, [5], identity)).toBeNull();
  const rami = [{ name: 'Rami', face: 1 }];
  for (const wrong of [{ id: 'a00000090000' }, { ids: ['1'] }, { finishedAt: 'today' }]) {
    expect(localGameResult('ludo', rami, [1], { ...identity, ...wrong })).toBeNull();
  }
});

test('the id of a result can only be made from a UUID', () => {
  for (const text of ['a0000009', 'not-a-uuid-at-all']) {
    expect(() => codeFromUuid(text)).toThrow('local-history: not a uuid');
  }
});
