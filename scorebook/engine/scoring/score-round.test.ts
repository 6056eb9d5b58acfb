/*
 * Checks the scoring engine through scoreRound, with tables of facts and the expected points or
 * refusal code. The score helper flattens a result into one list, seat points first and team
 * points after them, so the length of an expected list also shows which of the two a game fills
 * in. A refused round becomes the code from refusalOf, which lets accepted and refused cases stand
 * in the same table. Optional table options change the mode or single house rules for one case.
 */
import type { SheetGame } from '@/contracts/results';
import { refusalOf } from '@/scorebook/engine/refusal';
import { newSheet, type TableOptions } from '@/scorebook/engine/test-sheets';

import { scoreRound } from './score-round';

type Case = [facts: object, points: number[] | string, options?: TableOptions];

const pairs: TableOptions = { mode: 'teams' };

function score(game: SheetGame, round: object, options?: TableOptions): number[] | string {
  try {
    const { seat, team } = scoreRound(newSheet(game, options), round);
    // A null half adds nothing: a tarneeb hand gives two numbers, while trix in pairs gives four
    // seat points and then two team sums.
    return [...(seat ?? []), ...(team ?? [])];
  } catch (error) {
    return refusalOf(error);
  }
}

function check(game: SheetGame, kind: string, cases: Case[]): void {
  for (const [facts, points, options] of cases) {
    // The facts stand on both sides of the comparison, so a failing case shows which facts it was
    // about.
    expect([facts, score(game, { kind, facts }, options)]).toEqual([facts, points]);
  }
}

test('trix: the king of hearts and his doubling', () => {
  // Without a holder the king is not doubled. A ledBy of null means that nobody is named as having
  // led him.
  const king = (takenBy: unknown, holder?: unknown, ledBy: unknown = null) => ({
    contract: 'king',
    takenBy,
    doubled: holder === undefined ? null : { holder, ledBy },
  });
  // Doubling moves 75 points between seats: with taker 2 and holder 0, seat 2 gets -150 and seat 0
  // gets 75, which in pairs makes -75 for seats 0 and 2. A holder who takes his own king must name
  // who led it: seat 3 then collects the 75, and a holder who led it himself pays the plain 75.
  // Naming a leader when someone else took the king is refused.
  check('trix', 'trix', [
    [king(0), [-75, 0, 0, 0]],
    [king(2, 0), [75, 0, -150, 0]],
    [king(2, 0), [75, 0, -150, 0, -75, 0], pairs],
    [king(1, 1, 3), [0, -150, 0, 75]],
    [king(1, 1, 1), [0, -75, 0, 0]],
    [king(0, 0), 'doubled'],
    [king(0, 3, 1), 'doubled'],
    [king(0, 4), 'doubled'],
    [king(2, 0), 'doubled', { rules: { doubling: false } }],
    [king(4), 'shape'],
    [{ ...king(0), counts: [] }, 'shape'],
  ]);
});

test('trix: queens, diamonds, tricks and the ladder', () => {
  const queen = (takenBy: number, holder?: number) => ({
    takenBy,
    doubled: holder === undefined ? null : { holder, ledBy: null },
  });
  // Seat 0 takes two queens, one of them doubled by seat 1: -50 and -25 make -75, and seat 1 gets
  // 25 back.
  const queens = { spades: queen(0, 1), hearts: queen(0), diamonds: queen(2), clubs: queen(3) };
  const plain = { ...queens, spades: queen(0) };
  const { clubs: _, ...three } = plain;
  const single: TableOptions = { rules: { doubling: false } };
  // The order lists seats from first to last out, whereas the points are listed by seat: in 2, 0,
  // 3, 1, seat 2 gets 200 and seat 1 gets 50.
  const ladder = (...order: number[]) => ({ contract: 'ladder', order });
  const counted = (contract: string, ...counts: number[]) => ({ contract, counts });
  check('trix', 'trix', [
    [counted('queens', 0, 0, 4, 0), [0, 0, -100, 0]],
    [counted('queens', 1, 1, 1, 2), 'counts'],
    [{ contract: 'queens', queens }, [-75, 25, -25, -25]],
    [{ contract: 'queens', queens: plain }, [-50, 0, -25, -25], single],
    [{ contract: 'queens', queens }, 'doubled', single],
    [{ contract: 'queens', queens: three }, 'shape'],
    [counted('diamonds', 13, 0, 0, 0), [-130, 0, 0, 0]],
    [counted('diamonds', 5, 5, 2, 0), 'counts'],
    [counted('diamonds', 14, -1, 0, 0), 'counts'],
    [counted('tricks', 4, 4, 4, 1), [-60, -60, -60, -15, -120, -75], pairs],
    [counted('hearts', 13, 0, 0, 0), 'shape'],
    [ladder(2, 0, 3, 1), [150, 50, 200, 100]],
    [ladder(2, 0, 3, 3), 'order'],
    [ladder(2, 0, 3), 'order'],
  ]);
});

test('trix: points typed by the players must add up to the total of the contract', () => {
  const typed = (contract: string, ...points: number[]) =>
    score('trix', { kind: 'trix-typed', contract, points });
  expect(typed('king', -150, 75, 0, 0)).toEqual([-150, 75, 0, 0]);
  expect(typed('king', -70, 0, 0, 0)).toBe('points');
  // These points do add up to -75, so it is the range of a single entry that refuses them.
  expect(typed('king', 10_000, -10_075, 0, 0)).toBe('points');
  expect(typed('hearts', 0, 0, 0, 0)).toBe('shape');
});

test('tarneeb scores by team', () => {
  const hand = (bidder: number, bid: number, bidderTeamTricks: number, trump = 'hearts') => ({
    bidder,
    bid,
    trump,
    bidderTeamTricks,
  });
  // Bidder 1 plays for the second team, so a bid of 8 with 9 tricks gives that team 9. When a bid
  // of 13 fails with 11 tricks, the defenders' 2 tricks count double unless the house rule turns
  // that off.
  check('tarneeb', 'tarneeb', [
    [hand(1, 8, 9), [0, 9]],
    [hand(1, 8, 9), [0, 8], { rules: { scoreBidNotTricks: true } }],
    [hand(1, 8, 9), [4, 9], { rules: { defendersScoreOnMade: true } }],
    [hand(0, 8, 7), [-8, 6]],
    [hand(0, 13, 13), [26, 0]],
    [hand(0, 13, 11), [-16, 4]],
    [hand(0, 13, 11), [-16, 2], { rules: { kaboutFailedDefendersDouble: false } }],
    [hand(0, 9, 13), [16, 0]],
    [hand(0, 9, 0), [-9, 16]],
    [hand(0, 6, 9), 'bidRange'],
    [hand(0, 9, 14), 'taken'],
    [hand(0, 9, 9, 'none'), 'shape'],
    [hand(0, 9, 9, 'none'), [9, 0], { rules: { allowNoTrump: true } }],
  ]);
  const sheet = newSheet('tarneeb');
  // Swapping the teams checks that points follow the seats: the bidder's team is now listed first,
  // so the same hand gives 9 and 0 instead of 0 and 9.
  const crossed = { ...sheet, teams: [sheet.teams![1], sheet.teams![0]] as typeof sheet.teams };
  const round = { kind: 'tarneeb', facts: hand(1, 8, 9) };
  expect(scoreRound(crossed, round).team).toEqual([9, 0]);
  expect(score('trix', round)).toBe('shape');
});

test('forty-one scores each bid', () => {
  const alone: TableOptions = { mode: 'solo' };
  const exact: TableOptions = { mode: 'solo', rules: { exactBid: true } };
  const single: TableOptions = { mode: 'solo', rules: { doubleFromSeven: false } };
  const hand = (bids: number[], taken: number[]) => ({ bids, taken });
  // A bid of 7 is worth 14 by default, which lifts 7, 1, 1, 1 to 17. Without that rule the same
  // bids are worth 10 and are too low, although 11 is enough in the first case. The taken tricks
  // must add up to 13, so 3, 3, 4, 4 is refused.
  check('fortyone', 'fortyone', [
    [hand([2, 3, 4, 2], [3, 3, 4, 3]), [2, 3, 4, 2], alone],
    [hand([2, 3, 4, 2], [3, 3, 4, 3]), [-2, 3, 4, -2], exact],
    [hand([2, 3, 4, 2], [3, 3, 4, 3]), [2, 3, 4, 2, 6, 5]],
    [hand([8, 1, 1, 1], [8, 2, 0, 3]), [16, 1, -1, 1], alone],
    [hand([7, 1, 1, 1], [7, 2, 2, 2]), [14, 1, 1, 1], alone],
    [hand([7, 1, 1, 1], [7, 2, 2, 2]), 'bidsLow', single],
    [hand([0, 5, 5, 5], [0, 5, 5, 3]), 'bidRange', alone],
    [hand([2, 3, 4, 2], [3, 3, 4, 4]), 'taken', alone],
    [hand([2, 3, 4], [3, 3, 4, 3]), 'shape', alone],
  ]);
});

test('typed points are accepted only as the rules of the game allow', () => {
  const penalties: TableOptions = { rules: { scoring: 'penalties' } };
  const label = (text: string) => ({ points: [1, 2, 3, 4], label: text });
  check('baloot', 'free', [
    [{ points: [80, 72] }, [80, 72]],
    [{ points: [80, 72, 1] }, 'points'],
    [{ points: [10_000, 0] }, 'points'],
  ]);
  // By default only seat 2, who went out, may have points. Under penalties it is the other way
  // round, so the 3 points of seat 1 are refused once that seat went out.
  check('uno', 'free', [
    [{ points: [0, 0, 35, 0], wentOut: 2 }, [0, 0, 35, 0]],
    [{ points: [5, 0, 35, 0], wentOut: 2 }, 'points'],
    [{ points: [5, 0, 35, 0], wentOut: 1 }, [5, 0, 35, 0], penalties],
    [{ points: [5, 3, 35, 0], wentOut: 1 }, 'points', penalties],
    [{ points: [-5, 0, 0, 0], wentOut: 1 }, 'points', penalties],
    [{ points: [0, 0, 35, 0] }, 'shape'],
  ]);
  // Each card symbol takes two UTF-16 units, so this label has a length of 80 but still passes as
  // 40 characters.
  check('other', 'free', [
    [label('🂡'.repeat(40)), [1, 2, 3, 4]],
    [label('x'.repeat(41)), 'shape'],
    [label(' x'), 'shape'],
    [{ points: [1, 2, 3, 4], wentOut: 0 }, 'shape'],
  ]);
});

test('a redeal gives no points, and needs a reason that is possible in the game', () => {
  const redeal = (game: SheetGame, reason: string, bids?: number[]) =>
    score(game, { kind: 'redeal', reason, ...(bids && { bids }) });
  expect(redeal('trix', 'trixTwos')).toEqual([0, 0, 0, 0]);
  expect(redeal('trix', 'trixTwos', [1, 1, 1, 1])).toBe('shape');
  expect(redeal('trix', 'allPass')).toBe('shape');
  // Six zeros, although a scored tarneeb hand has no seat points: a redeal fills the seats in
  // every game, and the teams where there are any.
  expect(redeal('tarneeb', 'allPass')).toEqual([0, 0, 0, 0, 0, 0]);
  expect(redeal('fortyone', 'bidsTooLow', [1, 1, 1, 1])).toEqual([0, 0, 0, 0, 0, 0]);
  expect(redeal('fortyone', 'bidsTooLow', [2, 3, 4, 2])).toBe('shape');
  expect(redeal('fortyone', 'bidsTooLow', [0, 1, 1, 1])).toBe('bidRange');
  for (const game of ['baloot', 'uno', 'other'] as const) {
    expect(redeal(game, 'allPass')).toBe('shape');
  }
});
