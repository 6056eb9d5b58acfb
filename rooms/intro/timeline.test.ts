/*
 * Checks the plan of an intro and the notes between deals as plain functions, without rendering or
 * timers. The first half follows the lengths of the steps into their sum, their starts and the
 * step at a given time. The second half derives small variants of one table per game, to decide
 * whether it may open with an intro and which notes a change brings.
 */
import { interstitialsFor } from './interstitials';
import {
  INTRO_LIMIT_MS,
  introAt,
  introLength,
  type IntroRoom,
  introStartable,
  introStarts,
  introSteps,
} from './timeline';

// Up to 2 earlier intros give the long steps, from 3 on the short ones: for trix 1500 + 1400 +
// 1900 + 1500 + 700 = 7000. Reduced motion shortens only `deal` and `hand`, here to 400 and 250,
// which gives 5550. An unknown game gets the steps of tarneeb.
test.each([
  ['trix', 2, false, 7000],
  ['trix', 3, false, 5300],
  ['trix', 0, true, 5550],
  ['trix', 3, true, 4450],
  ['color-cards', 0, false, 6500],
  ['color-cards', 3, true, 4050],
  ['tarneeb', 0, true, 4950],
  ['another', 3, false, 4900],
])(
  'an intro of %s after %i others (reduced motion: %s) takes %i ms',
  (game, seen, reduced, length) => {
    expect(introLength(introSteps(game, seen, reduced))).toBe(length);
    expect(length).toBeLessThan(INTRO_LIMIT_MS);
  },
);

test('the steps of an intro follow each other without a gap', () => {
  const steps = introSteps('trix', 0);
  expect(introStarts(steps)).toEqual({
    seats: 0,
    deal: 1500,
    seven: 2900,
    lead: 4800,
    hand: 6300,
    dealer: null,
    open: null,
  });
  expect(introAt(steps, 0)).toEqual({ index: 0, kind: 'seats', start: 0, t: 0 });
  // A step includes its start but not its end, so 2900 already belongs to `seven`, and 7000 to no
  // step.
  expect(introAt(steps, 2900)).toMatchObject({ kind: 'seven', t: 0 });
  // 700 of the 1400 ms of `deal` have passed at 2200.
  expect(introAt(steps, 2200)).toMatchObject({ kind: 'deal', t: 0.5 });
  expect(introAt(steps, 7000)).toBeNull();
});

const trix: IntroRoom = {
  code: 'A',
  game: 'trix',
  phase: 'calling',
  owner: 1,
  contract: null,
  settled: 0,
  trickDone: false,
  lastResult: null,
};
const tarneeb: IntroRoom = { ...trix, game: 'tarneeb', phase: 'bidding' };
const colors: IntroRoom = { ...trix, game: 'color-cards', phase: 'playing' };

// A settled contract and a finished trick each rule out an intro, even in a phase that would allow
// one.
test.each<[IntroRoom | null, boolean]>([
  [null, false],
  [trix, true],
  [{ ...trix, phase: 'ladder' }, false],
  [{ ...trix, settled: 1 }, false],
  [{ ...trix, phase: 'playing', trickDone: true }, false],
  [{ ...tarneeb, phase: 'trump' }, true],
  [{ ...tarneeb, phase: 'hand-over' }, false],
  [colors, true],
  [{ ...colors, phase: 'round-over' }, false],
])('only a fresh table opens with an intro: %j', (room, startable) => {
  expect(introStartable(room)).toBe(startable);
});

/**
 * A result is told only if it has points for exactly four seats.
 */
const points = [-75, 0, 0, 0];
const lastResult = { contract: 'king', points } as const;
const result = { kind: 'result', contract: 'king', points };
const settledOnce = { settled: 1, lastResult };

// Each change is laid over the table before it. A result needs `settled` to rise by exactly one: a
// jump from 0 to 2 skips it, but a new king is still told. After a result, the same change is
// looked at again as if nothing had been settled, which finds the new king or the next call.
test.each<[string, IntroRoom, Partial<IntroRoom>, unknown[]]>([
  ['a call', trix, { contract: 'king' }, [{ kind: 'call', seat: 1, contract: 'king' }]],
  [
    'a settled contract',
    { ...trix, contract: 'king' },
    { contract: null, ...settledOnce },
    [result],
  ],
  [
    'a settled contract and a new king',
    trix,
    { owner: 2, ...settledOnce },
    [result, { kind: 'kingdom', seat: 2, from: 1 }],
  ],
  [
    'a settled contract and the next call',
    { ...trix, contract: 'king' },
    { contract: 'queens', ...settledOnce },
    [result, { kind: 'call', seat: 1, contract: 'queens' }],
  ],
  ['two contracts at once', trix, { settled: 2, lastResult }, []],
  [
    'two contracts and a new king',
    trix,
    { settled: 2, owner: 2, lastResult },
    [{ kind: 'kingdom', seat: 2, from: 1 }],
  ],
  ['the end of the game', trix, { phase: 'finished', ...settledOnce }, []],
  ['a change to another table', trix, { code: 'B', owner: 2 }, []],
  ['a hand that is over', tarneeb, { phase: 'hand-over', settled: 1 }, []],
  ['the next deal', tarneeb, { owner: 2 }, [{ kind: 'hand', dealer: 2 }]],
  ['a deal right after a hand', tarneeb, { settled: 1 }, [{ kind: 'hand', dealer: 1 }]],
  ['a new round of colour cards', colors, { owner: 2, settled: 1 }, []],
])('the right notes are shown after %s', (_, before, change, notes) => {
  expect(interstitialsFor(before, { ...before, ...change })).toEqual(notes);
});
