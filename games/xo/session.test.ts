/*
 * Tests a saved series from both sides: the format that reads it back from text, and the session
 * that plays it on a store in memory. `stored` is a valid series before its first move, and tests
 * change single fields of it. Ids and the time are fixed, so whole snapshots can be compared.
 */
import { readRecord } from '@/games/session/record';
import { MemoryStore } from '@/platform/memory-store';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

import { LOCAL_XO_SESSION_KEY, xoFormat } from './record';
import { isRoundOver, newXo, xoMove, type XoState } from './rules';
import { createLocalXoSession } from './session';

/**
 * Puts the number into the first group of a UUID: 1 gives 00000001-0000-4000-8000-000000000000.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';
const players = [
  { name: 'Rami', face: 1 },
  { name: 'Dana', face: 2 },
];
const stored = {
  id: id(1),
  roster: players.map((player, seat) => ({ id: id(seat + 2), ...player })),
  roundIndex: 0,
  priorScores: [0, 0],
  moves: [] as number[],
  status: 'active',
  finishedAt: null as string | null,
};
const text = (session: object) => JSON.stringify({ v: 1, session });
const read = (session: object) => readRecord(xoFormat, text(session))!;

function openSession(store: MemoryStore) {
  // The count starts again with each opened session, so the ids depend on nothing but the calls
  // made in it.
  let ids = 0;
  return createLocalXoSession(store, { id: () => id(++ids), now: () => NOW });
}

/**
 * Puts the series into the store as text before loading, so it passes the same checks as one that
 * was saved earlier.
 */
async function resumed(session: object) {
  const opened = openSession(new MemoryStore(new Map([[LOCAL_XO_SESSION_KEY, text(session)]])));
  await opened.load();
  return opened;
}

const freeCells = ({ board }: XoState) =>
  board.flatMap((mark, cell) => (mark === null ? [cell] : []));

const X_WINS = [0, 3, 1, 4, 2];
/**
 * The second player to move takes 0, 1 and 2. That is O when X begins, and X in a round with an
 * odd index, which O begins.
 */
const O_WINS = [3, 0, 4, 1, 8, 2];

test('in whole random rounds, every saved position can be read', () => {
  forSeeds(2000, (random, seed) => {
    // Covers both starters: with index 1, O begins and has already won one round, which fits the
    // rule that wins cannot exceed the rounds before.
    const roundIndex = seed % 2;
    let game = newXo(roundIndex === 0 ? 'X' : 'O', [0, roundIndex]);
    const moves: number[] = [];
    while (!isRoundOver(game)) {
      const free = freeCells(game);
      moves.push(free[Math.floor(random() * free.length)]);
      game = xoMove(game, moves.at(-1)!);
      const series = { ...stored, roundIndex, priorScores: [0, roundIndex], moves };
      expect(read(series).game.board).toEqual(game.board);
    }
    const [x, o] = game.scores;
    // A draw adds no win, so the sum grows by one only if the last move won.
    expect(x + o).toBe(roundIndex + (game.winner ? 1 : 0));
  });
});

test('a series can be resumed when the app is closed after any move', async () => {
  const random = seededRandom(5);
  const store = new MemoryStore();
  let session = openSession(store);
  await session.load();
  let series = await session.start(players);
  const results = { X: 0, O: 0, draw: 0 };
  while (series.completedRounds < 12) {
    const free = freeCells(series.game);
    // A complete round needs `nextRound` before another move. The cells in `free` are not used
    // then.
    series = isRoundOver(series.game)
      ? await session.nextRound()
      : await session.move(free[Math.floor(random() * free.length)]);
    // Counts a round once, because the next pass replaces it with an empty one.
    if (isRoundOver(series.game)) results[series.game.winner ?? 'draw'] += 1;
    // The new session shares nothing with the old one but the store, so equality shows that the
    // saved fields are enough to rebuild the snapshot.
    session = openSession(store);
    expect(await session.load()).toEqual(series);
  }
  // The twelfth round has index 11, which is odd, so O began it.
  expect(series).toMatchObject({ starter: 'O', game: { scores: [results.X, results.O] } });
  expect(results.X + results.O + results.draw).toBe(12);
});

test('the players take turns in beginning a round, and end the series themselves', async () => {
  const session = await resumed(stored);
  await expect(session.finish()).rejects.toThrow('no_completed_rounds');
  await expect(session.nextRound()).rejects.toThrow('round_incomplete');
  for (const cell of X_WINS) await session.move(cell);
  // Cell 8 is still free here; the move is refused because X has already won.
  await expect(session.move(8)).rejects.toThrow('invalid_move');
  expect(await session.nextRound()).toMatchObject({ starter: 'O', game: { scores: [1, 0] } });
  await session.move(4);

  // The unfinished round does not count.
  const finished = await session.finish();
  expect(finished).toMatchObject({
    status: 'finished',
    finishedAt: NOW,
    completedRounds: 1,
    game: { scores: [1, 0] },
  });
  // A second call gives back the finished series instead of an error, unlike a move or a new
  // round.
  expect(await session.finish()).toEqual(finished);
  await expect(session.move(0)).rejects.toThrow('session_finished');
  await expect(session.nextRound()).rejects.toThrow('session_finished');
});

test('a series has at most 10,000 rounds', async () => {
  // Index 9999 is the last one allowed. Its round is complete, so the count is 9999 + 1 = 10,000.
  const session = await resumed({ ...stored, roundIndex: 9999, moves: O_WINS });
  await expect(session.nextRound()).rejects.toThrow('round_limit');
  expect(await session.finish()).toMatchObject({ completedRounds: 10_000 });
});

test('valid saved series can be read', () => {
  const finished = { ...stored, moves: X_WINS, status: 'finished', finishedAt: NOW };
  for (const record of [stored, finished]) expect(read(record)).toMatchObject(record);
});

// All values here have valid types and ranges. They are refused by the replay of the moves or by
// comparing fields: with index 1, for example, 1 + 1 wins are more than the one round played
// before.
test.each<[string, object]>([
  ['more wins than rounds', { roundIndex: 1, priorScores: [1, 1] }],
  ['a cell taken twice', { moves: [0, 0] }],
  ['a move after the end', { moves: [...X_WINS, 8] }],
  ['a finished series without a complete round', { status: 'finished', finishedAt: NOW }],
  ['a finished series without an end time', { status: 'finished', moves: X_WINS }],
  ['an end time while the series goes on', { finishedAt: NOW, moves: X_WINS }],
])('a saved series that real play cannot lead to is refused: %s', (_case, changed) => {
  expect(() => read({ ...stored, ...changed })).toThrow('session_corrupt');
});

test('an emoji in a name counts as one character', async () => {
  const named = (count: number) => [{ name: '🎲'.repeat(count), face: 0 }, players[0]];
  const session = openSession(new MemoryStore());
  await session.load();
  await expect(session.start(named(25))).rejects.toThrow('invalid_roster');
  // The emoji takes two UTF-16 units, so 24 of them have a `length` of 48 and are still accepted.
  expect((await session.start(named(24))).roster[0].name).toHaveLength(48);
});
