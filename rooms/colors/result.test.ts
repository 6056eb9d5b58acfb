/*
 * Checks how an ended round or match becomes a list of winners and a verdict for the player's own
 * side. Each case changes the shared test view, and `toMatchObject` compares only the fields that
 * the case names.
 */
import type { ColorCardsView } from '@/contracts/table/color-cards';

import { colorResult } from './result';
import { colorView } from './test-view';

/**
 * The first round is there to be ignored: its finisher and points differ from those of the second,
 * so reading the wrong end of the history would fail.
 */
const ended = (finisher: number | null): ColorCardsView['history'] => [
  { roundId: 'r1', dealer: 0, reason: 'shed', finisher: 3, points: [9, 9] },
  {
    roundId: 'r2',
    dealer: 1,
    reason: finisher === null ? 'stalled' : 'shed',
    finisher,
    points: [0, 30],
  },
];

const pairs = { mode: 'pairs' as const, totals: [9, 39] };

// In pairs a side is `seat % 2`. Seat 2 therefore finishes for side 0, which is the player's own,
// while seat 1 belongs to side 1 and sees the same winner as a defeat.
test.each<[string, Parameters<typeof colorView>[0], object]>([
  [
    'a round that the partner has won',
    { ...pairs, phase: 'between-rounds', history: ended(2) },
    { verdict: 'won', winners: [0], finisher: 2, points: [0, 30], totals: [9, 39], sides: [0, 1] },
  ],
  [
    'a round that nobody could finish',
    { ...pairs, phase: 'between-rounds', history: ended(null) },
    { verdict: 'tie', winners: [], stalled: true },
  ],
  [
    'a lost match, seen from seat 1',
    { ...pairs, phase: 'finished', winnerSides: [0], history: ended(0), round: { selfSeat: 1 } },
    { verdict: 'lost', winners: [0], sides: [1, 0] },
  ],
  [
    'a match with two winners',
    { phase: 'finished', winnerSides: [0, 2], history: ended(0) },
    { verdict: 'tie', winners: [0, 2], sides: [0, 1, 2, 3] },
  ],
  [
    'a match without a winner',
    { phase: 'finished', winnerSides: null, history: ended(0), rules: { scoring: 'award' } },
    { verdict: 'tie', winners: [], lowerWins: false },
  ],
])('the result of %s', (_, changes, result) => {
  expect(colorResult(colorView(changes))).toMatchObject(result);
});

test('there is no result during a round, or before one has ended', () => {
  // Each view lacks one condition: the first has a history but is still being played, the second
  // is between rounds but has no round to report.
  expect(colorResult(colorView({ history: ended(0) }))).toBeNull();
  expect(colorResult(colorView({ phase: 'between-rounds', history: [] }))).toBeNull();
});
