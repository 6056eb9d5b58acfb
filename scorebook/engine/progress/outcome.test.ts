/*
 * Plays short games on fresh sheets and checks what `outcome` makes of the totals. Rounds are
 * built as the players would enter them, without a seat whose turn it is. Expectations are
 * partial, so a case names just the fields that matter to it.
 */
import type { SheetGame } from '@/contracts/results';
import type { RoundInput } from '@/scorebook/engine/round';
import { after, newSheet, played, type TableOptions } from '@/scorebook/engine/test-sheets';

import { outcome, type SheetOutcome } from './outcome';

/**
 * `wentOut` is compared with undefined because seat 0 is a valid value. When it is missing, the
 * key is left out altogether.
 */
const free = (points: number[], wentOut?: number): RoundInput => ({
  kind: 'free',
  facts: { points, ...(wentOut !== undefined && { wentOut }) },
});

test('games end at their target if one side is ahead, or if the first place may be shared', () => {
  const penalties: TableOptions = { players: 3, rules: { scoring: 'penalties' } };
  const toTen: TableOptions = { rules: { target: 10 } };
  const lowest: TableOptions = { players: 3, rules: { target: 10, lowerWins: true } };
  // In the penalties case the totals are 510, 120 and 120. Seat 0 reaches the target and so ends
  // the game, but the lowest total wins, so seats 1 and 2 share the first place.
  const cases: [SheetGame, TableOptions, RoundInput[], Partial<SheetOutcome>][] = [
    ['baloot', {}, [free([152, 20])], { winner: { team: 0 }, places: [1, 2, 1, 2] }],
    ['baloot', {}, [free([160, 160])], { status: 'open', winner: null, places: [1, 1, 1, 1] }],
    [
      'uno',
      penalties,
      [free([400, 0, 120], 1), free([110, 120, 0], 2)],
      { winner: { seats: [1, 2] }, tie: true, places: [3, 1, 1], reason: 'target' },
    ],
    ['uno', { players: 2 }, [free([499, 0], 0)], { status: 'open', places: [1, 2] }],
    ['uno', { players: 2 }, [free([500, 0], 0)], { winner: { seats: [0] }, reason: 'target' }],
    ['other', toTen, [free([10, 3, 10, 3])], { winner: { seats: [0, 2] }, places: [1, 3, 1, 3] }],
    ['other', { mode: 'teams', ...toTen }, [free([12, 12])], { winner: null, tie: true }],
    ['other', lowest, [free([10, 3, 5])], { winner: { seats: [1] }, places: [3, 1, 2] }],
    ['other', {}, [free([9999, 0, 0, 0])], { status: 'open', reason: null }],
  ];
  for (const [game, options, rounds, expected] of cases) {
    const sheet = played(newSheet(game, options), ...rounds);
    // A case that gives its own `status` overrides 'ended', since `expected` is spread last.
    expect(outcome(sheet)).toMatchObject({ status: 'ended', ...expected });
  }
});

test('a forty-one team wins only if the partner is above zero', () => {
  const hand = (bids: number[], taken: number[]): RoundInput => ({
    kind: 'fortyone',
    facts: { bids, taken },
  });
  const high = hand([11, 1, 1, 1], [11, 1, 0, 1]);
  const sheet = played(newSheet('fortyone'), high, high);
  // The partners have 44 and −2 points.
  expect(outcome(sheet)).toMatchObject({ status: 'open' });
  // Seat 2 makes a bid of 3 and rises from −2 to 1, which lets the 44 points of seat 0 count as a
  // win.
  const helped = played(sheet, hand([1, 4, 3, 3], [1, 4, 3, 5]));
  expect(outcome(helped)).toMatchObject({ winner: { team: 0 }, reason: 'target' });
  // Without partners the same two hands are enough. The totals are 44, 2, −2 and 2, so seats 1 and
  // 3 share place 2 and seat 2 comes fourth.
  const alone = played(newSheet('fortyone', { mode: 'solo' }), high, high);
  expect(outcome(alone)).toMatchObject({ winner: { seats: [0] }, places: [1, 2, 4, 2] });
});

test('the trix team with the lowest single score loses if the rules say so', () => {
  const typed = (...points: number[]): RoundInput => ({
    kind: 'trix-typed',
    contract: 'king',
    points,
  });
  const options: TableOptions = { mode: 'teams', rules: { teamScoring: 'worstLoses' } };
  // Seats 0 and 2 are team 0. In the first case their lowest score is −200 against 0 for the
  // others, so team 1 wins.
  const cases: [number[], SheetOutcome['winner'], number[]][] = [
    [[-200, 25, 100, 0], { team: 1 }, [2, 1, 2, 1]],
    // Both teams have the same lowest score, so their sums decide.
    [[-100, -100, 25, 100], { team: 1 }, [2, 1, 2, 1]],
    [[-100, 50, 125, -150], { team: 0 }, [1, 2, 1, 2]],
  ];
  for (const [points, winner, places] of cases) {
    // One contract does not finish a trix game, so it has to be ended early before there is a
    // winner.
    const sheet = after(played(newSheet('trix', options), typed(...points)), { type: 'endEarly' });
    expect(outcome(sheet)).toMatchObject({ winner, places, reason: 'early' });
  }
});
