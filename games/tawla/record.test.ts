/*
 * Checks that saved matches survive the way through JSON text and that impossible ones are
 * refused. Random matches supply positions from real play, while hand-made records each break one
 * rule of an otherwise valid match. Both go through `saved`, which wraps a game in a snapshot, and
 * `read`, which runs the real format over its text.
 */
import { readRecord } from '@/games/session/record';
import { forSeeds } from '@/tools/jest/seeds';

import { tawlaFormat, type TawlaSnapshot } from './record';
import { opponent } from './rules/board';
import { tawlaStep } from './rules/match';
import { newTawla, type TawlaState } from './rules/state';
import { randomMatch, standing } from './rules/test-play';

/**
 * Pads the number into the shape of a version 4 UUID: 1 becomes
 * 00000001-0000-4000-8000-000000000000.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';

/**
 * Sets the end time from the match winner, because the format demands that both agree. `more` is
 * spread last, so a case can break that agreement on purpose.
 */
function saved(game: TawlaState, more: Partial<TawlaSnapshot> = {}): TawlaSnapshot {
  return {
    id: id(1),
    roster: [
      { id: id(2), name: 'Rami', face: 1 },
      { id: id(3), name: 'Dana', face: 2 },
    ],
    opponent: 'person',
    level: 'easy',
    game,
    revision: 9,
    startedAt: NOW,
    finishedAt: game.matchWinner === -1 ? null : NOW,
    ...more,
  };
}
const read = (session: object) => readRecord(tawlaFormat, JSON.stringify({ v: 1, session }));

test('in whole random matches, saved positions can be read and the scores add up', () => {
  // Some 2,000 games.
  forSeeds(800, (random, seed) => {
    const variant = seed % 2 === 0 ? 'frangi' : 'mahbusa';
    // Counted apart from the game's own score, to be compared with it at the end.
    const score = [0, 0];
    let last = newTawla();
    for (const game of randomMatch({ variant, matchTo: 3 }, random)) {
      if (game.revision > 100_000) throw new Error('The match does not end.');
      // A game has some hundred positions: a few of each are plenty.
      if (random() < 0.002) read(saved(game));
      // Credits the seat whose turn it is instead of reading the winner from the result, so the
      // comparison also checks that the player who ended the game scored. A draw adds 0.
      if (game.result) score[game.turn] += game.result.points;
      last = game;
    }
    // The random sample above may miss the final position, the one with a match winner and an end
    // time.
    read(saved(last));
    expect(last.score).toEqual(score);
    expect(score[last.matchWinner]).toBeGreaterThanOrEqual(3);
    expect(score[opponent(last.matchWinner)]).toBeLessThan(3);
  });
});

const rolled = tawlaStep(standing({ own: { 20: 2 }, other: { 3: 2 } }), {
  type: 'roll',
  dice: [4, 2],
});
/**
 * Bearing off the last checker is a single win: 2-2 becomes 3-2, which decides a match to 3.
 */
const won = tawlaStep(
  tawlaStep({ ...standing({ own: { 2: 1 } }), score: [2, 2] }, { type: 'roll', dice: [2, 1] }),
  { type: 'step', step: { from: 2, to: 0, die: 2 } },
);

test('valid saved matches can be read, also one from an older app', () => {
  for (const record of [saved(newTawla(), { revision: 0 }), saved(rolled), saved(won)]) {
    expect(read(record)).toEqual(record);
  }
  const { startedAt, ...older } = saved(rolled);
  expect(read(older)).toEqual({ ...older, startedAt: null });
});

const point = { owner: 0, count: 2, pinned: -1 };
/**
 * Changes one point and leaves the checkers borne off as they are, so a case that adds checkers
 * has to correct `off` itself.
 */
const withPoint = (at: number, changed: object) => ({
  ...rolled,
  points: rolled.points.map((old, index) => (index === at ? { ...old, ...changed } : old)),
});
// Where a case adds checkers, `off` is lowered to keep each seat at 15, or the count would refuse
// the record before the rule in question is tested. Two checkers on point 25, for example, go with
// 11 borne off: 2 + 2 + 11.
test.each<[string, TawlaSnapshot]>([
  ['a turn before the first move', saved(rolled, { revision: 0 })],
  ['sixteen checkers', saved(withPoint(20, { count: 3 }))],
  ['checkers on a point outside the board', saved({ ...withPoint(25, point), off: [11, 13] })],
  ['a trapped checker in frangi', saved({ ...withPoint(20, { pinned: 1 }), off: [13, 12] })],
  [
    'a checker on the bar in mahbusa',
    saved({ ...rolled, variant: 'mahbusa', bar: [1, 0], off: [12, 13] }),
  ],
  ['a die that was not rolled', saved({ ...rolled, remaining: [5] })],
  ['a die that is left more often than it was rolled', saved({ ...rolled, remaining: [4, 4] })],
  ['a turn without the position at its start', saved({ ...rolled, turnStart: null })],
  ['dice outside a turn', saved({ ...newTawla(), dice: [1, 2] })],
  ['a won match without an end time', saved(won, { finishedAt: null })],
  ['a match won by the loser', saved({ ...won, matchWinner: 1 })],
  ['a match that should be over', saved({ ...won, matchWinner: -1 }, { finishedAt: null })],
  ['a result with too many points', saved({ ...won, result: { ...won.result!, points: 2 } })],
  [
    'the same name twice',
    saved(rolled, {
      roster: saved(rolled).roster.map((entry, seat) => ({
        ...entry,
        name: seat ? 'rami' : 'Rami',
      })),
    }),
  ],
])('a saved match that real play cannot lead to is refused: %s', (_case, record) => {
  // Failures of the schema and of the later checks end in the same message, so a case does not
  // show which of them refused it.
  expect(() => read(record)).toThrow('session_corrupt');
});
