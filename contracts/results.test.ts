/*
 * Holds one valid finished game as a base and changes one value at a time to find the limits of
 * the result schema. Each refusal pairs a dotted path with a wrong value. The ids and the history
 * list are checked on their own.
 */
import { gameHistoryIndex, gameResult, gameResultId } from './results';
import { expectRefusals } from './test-records';

const id = '0A1B2C3D4E5F';
const player = {
  id: '11111111-1111-4111-8111-111111111111',
  name: 'سلمى',
  avatarId: 7,
  score: 12,
  team: 0,
  place: 1,
};
const result = {
  id,
  game: 'scoreboard',
  finishedAt: '2026-05-01T20:15:00.000Z',
  selfId: player.id,
  players: [player],
  table: { game: 'trix', mode: 'teams', teamNames: [' نحن ', 'هم'], rounds: 20 },
};

test('a stored result loses unknown fields, and is refused with a wrong value', () => {
  const kept = gameResult.parse({ ...result, shelf: 3 });
  expect(kept).toEqual({ ...result, table: { ...result.table, teamNames: ['نحن', 'هم'] } });
  // The score book's table is optional, and no rule ties it to the game, so a result without it
  // passes.
  expect(gameResult.safeParse({ ...result, game: 'tawla', table: undefined }).success).toBe(true);

  expectRefusals(gameResult, result, [
    ['players', []],
    ['players', Array(9).fill(player)],
    ['players.0.score', 100_001],
    ['players.0.place', 9],
    ['players.0.team', 2],
    ['finishedAt', '2026-05-01T20:15:00+02:00'],
    ['game', 'chess'],
    ['table.teamNames', ['هم']],
    ['table.teamNames.1', '  '],
    ['table.rounds', 201],
  ]);
});

test('a result id is a code, with a match number from the second match on', () => {
  // The suffix runs from 2 to 999 without leading zeros; a first match has the bare code, so ":1"
  // is refused.
  const good = [id, `${id}:2`, `${id}:10`, `${id}:999`];
  const bad = [`${id}:1`, `${id}:02`, `${id}:1000`, `${id}\n`, id.toLowerCase()];
  // The filter keeps the order, so one comparison shows that the good ids pass and the bad ones
  // fail.
  expect([...good, ...bad].filter((text) => gameResultId.safeParse(text).success)).toEqual(good);
  expect(gameHistoryIndex.safeParse(Array(30).fill(id)).success).toBe(true);
  expect(gameHistoryIndex.safeParse(Array(31).fill(id)).success).toBe(false);
});
