/*
 * Feeds sequences of actions to `tawlaStep` and compares the states that come out, starting from a
 * new match or from a position set up with `standing`. The dice are part of the actions, so no
 * outcome depends on chance. Accepted sequences go through `play`, which hands each result to the
 * next action and throws when one is refused. Refusals are checked with `toBe`, because a refused
 * action must return the very same object and not merely an equal one.
 */
import {
  absPoint,
  checkersOf,
  pipCount,
  TAWLA_BAR,
  tawlaLandingPoint,
  type TawlaVariant,
} from './board';
import { type TawlaAction, tawlaStep } from './match';
import { tawlaRollName } from './roll-name';
import { newTawla, TAWLA_LOG_LIMIT, type TawlaState } from './state';
import { standing } from './test-play';

const opening = (...dice: number[]) => ({ type: 'opening', dice }) as const;
const roll = (...dice: number[]) => ({ type: 'roll', dice }) as const;
/**
 * `to` stops at 0 because a die may be larger than the point: move(2, 5) asks for 2 to 0, while a
 * target of -3 would match no step in the rules.
 */
const move = (from: number, die: number) =>
  ({ type: 'step', step: { from, to: Math.max(0, from - die), die } }) as const;
const [undo, end, nextGame] = (['undo', 'end', 'next-game'] as const).map((type) => ({ type }));

function play(state: TawlaState, ...actions: TawlaAction[]): TawlaState {
  return actions.reduce((before, action) => {
    const after = tawlaStep(before, action);
    // Without this, a mistyped step would leave the state as it was, and the test would go on from
    // the wrong position.
    if (after === before) throw new Error(`Refused: ${JSON.stringify(action)}`);
    return after;
  }, state);
}

test.each([
  ['frangi', 167],
  ['mahbusa', 360],
] as const)('a match of %s begins', (variant, pips) => {
  const match = newTawla({ variant, matchTo: 4 });
  // 4 is not one of the match targets, so the default of 3 takes its place.
  expect(match.matchTo).toBe(3);
  expect([0, 1].map((seat) => [pipCount(match, seat), checkersOf(match, seat)])).toEqual([
    [pips, 15],
    [pips, 15],
  ]);
  // A tie keeps the phase and the turn, yet it is an accepted action: the dice are stored and the
  // revision rises.
  const tied = play(match, opening(4, 4));
  expect(tied).toMatchObject({ phase: 'opening', turn: 0, opening: [4, 4], revision: 1 });
  expect(play(tied, opening(2, 5))).toMatchObject({ phase: 'roll', turn: 1, dice: [] });
});

test('each seat numbers the points its own way, but the bar and the tray have one number for both', () => {
  // The two numberings add up to 25, so point 24 of seat 1 is point 1 of seat 0. The bar is 25
  // itself and must be left out of that sum, which would make it 0.
  expect([0, 1].map((seat) => absPoint(seat, 24))).toEqual([24, 1]);
  expect(absPoint(1, TAWLA_BAR)).toBe(TAWLA_BAR);
  expect([6, 0].map((to) => tawlaLandingPoint(1, { to }))).toEqual([19, null]);
});

test('a turn is played, taken back, played again and handed over', () => {
  const rolled = play(newTawla(), opening(5, 2), roll(3, 3));
  expect(rolled).toMatchObject({ dice: [3, 3], remaining: [3, 3, 3, 3], passed: false });
  const half = play(rolled, move(24, 3), move(21, 3));
  expect(half.remaining).toEqual([3, 3]);
  // Two threes are still playable, so the turn cannot be handed over yet.
  expect(tawlaStep(half, end)).toBe(half);
  const back = play(half, undo);
  // The revision goes on counting instead of returning with the position: 2 after the roll, 4
  // after two steps, 5 after the undo.
  expect(back).toEqual({ ...rolled, revision: half.revision + 1 });
  expect(tawlaStep(back, undo)).toBe(back);

  const done = play(back, move(13, 3), move(13, 3), move(10, 3), move(10, 3));
  // Playing the last die does not pass the turn. The steps can be taken back until `end` is
  // accepted.
  expect(done.phase).toBe('move');
  expect(play(done, end)).toMatchObject({
    turn: 1,
    phase: 'roll',
    dice: [],
    remaining: [],
    turnStart: null,
    turnSteps: [],
    log: [{ seat: 0, dice: [3, 3], steps: done.turnSteps }],
  });
});

test('the rules decide whether a step hits or traps a checker, not the caller', () => {
  const state = play(standing({ own: { 13: 2 }, other: { 10: 1, 1: 2 } }), roll(3, 1));
  // Both flags are deliberately wrong for frangi, where landing on a lone checker hits it. Only
  // `from`, `to` and `die` serve to find the step.
  const step = { from: 13, to: 10, die: 3, hit: false, pin: true };
  const hit = play(state, { type: 'step', step });
  expect(hit.turnSteps).toEqual([{ ...step, hit: true, pin: false }]);
  expect(hit.bar).toEqual([0, 1]);
});

test('a trapped checker is free when the last one above it leaves', () => {
  const state = standing({ variant: 'mahbusa', own: { 13: 1 }, other: { 10: 1, 4: 2 } });
  const trapped = play(state, roll(3, 2), move(13, 3));
  // `pinned` holds the seat of the trapped checker, or -1 for none. When the last checker above
  // leaves, that seat becomes the owner again.
  expect(trapped.points[10]).toEqual({ owner: 0, count: 1, pinned: 1 });
  expect(play(trapped, move(10, 2)).points[10]).toEqual({ owner: 1, count: 1, pinned: -1 });
});

/**
 * One checker is left on point 2, so `standing` counts the other 14 as borne off and a single step
 * ends the game.
 */
const almostOff = { own: { 2: 1 } };
// What the opponent has borne off decides between the first two cases: 15 checkers on point 9
// leave none off, which is a mars, while 14 leave one off, which is a single game. In the last
// case a score of 2 plus 2 gives 4, which passes the target of 3 and is not cut down to it.
test.each<[string, TawlaState, TawlaAction[], object]>([
  [
    'a mars',
    standing({ ...almostOff, other: { 9: 15 } }),
    [roll(5, 6), move(2, 5)],
    { result: { winner: 0, kind: 'mars', points: 2 }, score: [2, 0], matchWinner: -1 },
  ],
  [
    'a single game',
    standing({ ...almostOff, other: { 9: 14 }, turn: 1 }),
    [roll(5, 6), move(2, 5)],
    { result: { winner: 1, kind: 'single', points: 1 }, score: [0, 1], matchWinner: -1 },
  ],
  [
    'a game by a trap on the starting point',
    standing({ variant: 'mahbusa', own: { 4: 2, 20: 1 }, other: { 1: 1 } }),
    [roll(3, 3), move(4, 3)],
    { result: { winner: 0, kind: 'start-pin', points: 2 }, score: [2, 0], matchWinner: -1 },
  ],
  [
    'a match, with more points than needed',
    { ...standing({ ...almostOff, other: { 9: 15 } }), score: [2, 0] },
    [roll(2, 1), move(2, 2)],
    { score: [4, 0], matchWinner: 0 },
  ],
])('the end of %s', (_case, state, actions, expected) => {
  const over = play(state, ...actions);
  // The turn stays with the winner, and `remaining` is emptied although some dice were not played.
  expect(over).toMatchObject({ phase: 'over', turn: state.turn, remaining: [], ...expected });
  expect(over.log).toHaveLength(1);
  if (over.matchWinner === -1) {
    expect(play(over, nextGame)).toMatchObject({
      phase: 'roll',
      turn: state.turn,
      opening: null,
      gameNo: 2,
      result: null,
      log: [],
      score: over.score,
    });
  } else {
    for (const action of [nextGame, opening(1, 2), roll(1, 2), undo, end]) {
      expect(tawlaStep(over, action)).toBe(over);
    }
  }
});

test('in frangi, hitting a checker on its starting point does not win the game', () => {
  const state = standing({ own: { 4: 2, 20: 1 }, other: { 1: 1 } });
  // The same position and step win by a trap in mahbusa. Here the checker goes to the bar and the
  // turn continues.
  expect(play(state, roll(3, 3), move(4, 3))).toMatchObject({ phase: 'move', bar: [0, 1] });
});

test('a game in which nobody can ever move again is a draw', () => {
  // All checkers are home except the two trapped ones, which keep the others from being borne off.
  const locked = standing({
    variant: 'mahbusa',
    own: { 1: 14 },
    other: { 24: 14 },
    traps: [1, 24],
  });
  // With no step to make, the roll counts as passed, so `end` is accepted at once, and that is
  // when the deadlock is noticed.
  const drawn = play(locked, roll(6, 6), end);
  expect(drawn).toMatchObject({
    phase: 'over',
    turn: 1,
    result: { winner: -1, kind: 'draw', points: 0, reason: 'deadlock' },
    score: [0, 0],
    log: [{ seat: 0, dice: [6, 6], steps: [] }],
  });
  expect(play(drawn, nextGame)).toMatchObject({ phase: 'opening', turn: 0, gameNo: 2 });

  // A pass alone is no draw. A 5 from the bar lands on point 20, which two checkers hold, but a 1
  // would enter on point 24.
  const held = standing({ own: { 25: 1, 6: 2 }, other: { 20: 2, 9: 2 } });
  expect(play(held, roll(5, 5), end)).toMatchObject({ phase: 'roll', turn: 1 });
});

test('an action that is not allowed returns the same state', () => {
  const match = newTawla();
  const ready = play(match, opening(6, 1));
  for (const dice of [[0, 3], [3, 7], [2.5, 1], [4]]) {
    expect(tawlaStep(match, opening(...dice))).toBe(match);
    expect(tawlaStep(ready, roll(...dice))).toBe(ready);
  }
  for (const action of [opening(1, 2), move(24, 1), undo, end, nextGame]) {
    expect(tawlaStep(ready, action)).toBe(ready);
  }
  const rolled = play(ready, roll(6, 1));
  for (const action of [move(24, 2), move(20, 1), roll(1, 1)]) {
    expect(tawlaStep(rolled, action)).toBe(rolled);
  }
  // These actions lack their dice or their step, or have an unknown type, as untyped data might.
  // They must be refused without an exception.
  const incomplete = ['opening', 'roll', 'step', 'surrender'].map(
    (type) => ({ type }) as unknown as TawlaAction,
  );
  for (const state of [match, ready, rolled]) {
    for (const action of incomplete) expect(tawlaStep(state, action)).toBe(state);
  }
  expect(newTawla({ variant: 'nardi' as TawlaVariant })).toEqual(match);
});

test('the log forgets the oldest turns', () => {
  let state = standing({ own: { 25: 1 }, other: { 24: 2, 23: 2, 2: 2 } });
  // This plays one turn more than the log holds. Only the first uses ones, so their absence shows
  // that the oldest entry was dropped. Points 24 and 23 are held, so every roll here is a pass,
  // and the turn is set back to seat 0 each time.
  for (let turns = 0; turns <= TAWLA_LOG_LIMIT; turns += 1) {
    const die = turns === 0 ? 1 : 2;
    state = play({ ...state, turn: 0 }, roll(die, die), end);
  }
  expect(state.log.map(({ dice }) => dice[0])).toEqual(Array(TAWLA_LOG_LIMIT).fill(2));
});

test.each<[number, number, string, string]>([
  [5, 6, 'شيش بيش', 'shesh besh'],
  [1, 1, 'هب يك', 'hab yak'],
  [2, 4, 'جهار دو', 'jahar du'],
  [0, 3, '', ''],
  [7, 1, '', ''],
])('the name of a roll of %i and %i', (a, b, arabic, latin) => {
  expect(tawlaRollName(a, b)).toBe(arabic);
  // Swapping the dice must not change the name, and a language other than Arabic gets the Latin
  // spelling.
  expect(tawlaRollName(b, a, 'de')).toBe(latin);
});
