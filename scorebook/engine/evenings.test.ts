/*
 * Plays whole games of trix, tarneeb and forty-one through the sheet's actions and checks totals,
 * turns and winners on the way. Each test keeps replacing one sheet, so its steps depend on their
 * order. Once a game has ended, its last round is undone and redone, and then the first round is
 * edited to show that a late correction can change the winner.
 */
import { trixKingdom } from '@/cards/trick';

import { outcome } from './progress/outcome';
import { seatTotals, teamTotals } from './progress/progress';
import { nextUp } from './progress/turn';
import type { RoundInput, SheetRound, TarneebFacts, TrixFacts } from './round';
import type { ScoreSheet } from './sheet';
import { encodeSheet } from './storage/sheet-text';
import { after, apply, newSheet, played } from './test-sheets';

/** Undoes and redoes the last round of a finished game, which must be in progress in between. */
function undoAndRedo(sheet: ScoreSheet): ScoreSheet {
  const undone = after(sheet, { type: 'undo' });
  expect(undone).toMatchObject({ status: 'playing', endedAt: null });
  const redone = after(undone, { type: 'redo' });
  // Everything must come back as it was, including the time of the end; only the undo pile may
  // differ.
  expect(redone).toEqual({ ...sheet, pile: redone.pile });
  return redone;
}

/**
 * Returns the raw result instead of a sheet, so that a test can also expect a refusal.
 */
const edit = (sheet: ScoreSheet, round: SheetRound, input: RoundInput) =>
  apply(sheet, { type: 'editRound', id: round.id, input });

test('trix: twenty contracts with doubles, and a king who is chosen', () => {
  const trix = (facts: TrixFacts): RoundInput => ({ kind: 'trix', facts });
  const kingdom = (king: TrixFacts, diamonds: number[], order: number[]) => [
    trix(king),
    trix({ contract: 'queens', counts: [1, 1, 1, 1] }),
    trix({ contract: 'diamonds', counts: diamonds }),
    trix({ contract: 'tricks', counts: [0, 0, 0, 13] }),
    trix({ contract: 'ladder', order }),
  ];
  const doubled = (takenBy: number, holder: number): TrixFacts => ({
    contract: 'king',
    takenBy,
    doubled: { holder, ledBy: null },
  });
  const plain: TrixFacts = { contract: 'king', takenBy: 3, doubled: null };

  let sheet = played(newSheet('trix'), ...kingdom(doubled(1, 2), [13, 0, 0, 0], [0, 1, 2, 3]));
  // Seat 1 takes the doubled king for -150 and seat 2, who doubled it, gains 75. Seat 1 ends at
  // -150 - 25 + 150 = -25, and seat 2 at 75 - 25 + 100 = 150.
  expect(seatTotals(sheet)).toEqual([45, -25, 150, -170]);
  expect(nextUp(sheet)).toMatchObject({ king: 1, kingdom: 2, contractNo: 6, boundary: true });

  // Seat 1 would be the next king. Choosing seat 2 only postpones that turn: seat 1 is king in the
  // last kingdom.
  sheet = after(sheet, { type: 'setKing', seat: 2 });
  sheet = played(sheet, ...kingdom(plain, [0, 13, 0, 0], [0, 2, 1, 3]));
  sheet = played(sheet, ...kingdom(plain, [0, 13, 0, 0], [2, 0, 1, 3]));
  // Everybody else has been king.
  expect(nextUp(sheet)).toMatchObject({ king: 1, kingdom: 4, contractNo: 16 });
  sheet = played(sheet, ...kingdom(plain, [0, 13, 0, 0], [0, 2, 1, 3]));

  const kings = sheet.rounds.map((round) => (round.kind === 'trix' ? round.king : null));
  // Each king stays for a full set of contracts, in the order 0, 2, 3, 1.
  expect(kings).toEqual([0, 2, 3, 1].flatMap((king) => trixKingdom.TRIX_CONTRACTS.map(() => king)));
  expect(seatTotals(sheet)).toEqual([520, -190, 575, -905]);
  expect(outcome(sheet)).toMatchObject({
    status: 'ended',
    winner: { seats: [2] },
    places: [2, 3, 1, 4],
    reason: 'allContracts',
  });

  sheet = undoAndRedo(sheet);
  const edited = edit(sheet, sheet.rounds[0], trix(doubled(2, 0)));
  if (!edited.ok) throw new Error(edited.error);
  // Seat 1 no longer holds the king and gains 150, seat 2 now takes it and also loses the 75 for
  // doubling (575 - 225 = 350), and seat 0 gains 75. That moves the win from seat 2 to seat 0.
  expect(seatTotals(edited.sheet)).toEqual([595, -40, 350, -905]);
  expect(outcome(edited.sheet)).toMatchObject({ winner: { seats: [0] }, places: [1, 3, 2, 4] });
  expect(encodeSheet(edited.sheet).ok).toBe(true);
});

test('tarneeb: to the target, with a deal that everybody passed', () => {
  const hand = (bidder: number, bidderTeamTricks: number): RoundInput => {
    const facts: TarneebFacts = { bidder, bid: 7, trump: 'spades', bidderTeamTricks };
    return { kind: 'tarneeb', facts };
  };
  let sheet = newSheet('tarneeb', { start: 1, rules: { defendersScoreOnMade: true } });
  sheet = played(sheet, hand(0, 9));
  sheet = after(sheet, { type: 'redeal', id: 'pass', reason: 'allPass' });
  sheet = played(sheet, hand(1, 9), hand(2, 8), hand(3, 9));
  // The deal that everybody passed is a round of its own and keeps its dealer, so dealer 2 appears
  // twice.
  expect(sheet.rounds.map((round) => 'dealer' in round && round.dealer)).toEqual([1, 2, 2, 3, 0]);
  // The defenders score their tricks too: team 0 has 9 + 4 + 8 + 4 = 25 and team 1 has 4 + 9 + 5 +
  // 9 = 27.
  expect([teamTotals(sheet), sheet.status]).toEqual([[25, 27], 'playing']);

  sheet = played(sheet, hand(0, 8));
  expect(teamTotals(sheet)).toEqual([33, 32]);
  expect(outcome(sheet)).toMatchObject({ status: 'ended', winner: { team: 0 }, reason: 'target' });
  expect(apply(sheet, { type: 'round', id: 'more', input: hand(0, 8) })).toEqual({
    ok: false,
    error: 'finished',
  });

  sheet = undoAndRedo(sheet);
  const edited = edit(sheet, sheet.rounds[0], hand(0, 8));
  // One trick moves from team 0 to team 1 in the first round, which turns 33 to 32 into 32 to 33.
  expect(edited.ok && [teamTotals(edited.sheet), outcome(edited.sheet).winner]).toEqual([
    [32, 33],
    { team: 1 },
  ]);
  // All thirteen tricks would have ended the game before its last round.
  expect(edit(sheet, sheet.rounds[0], hand(0, 13))).toEqual({ ok: false, error: 'finished' });
});

test('forty-one in pairs: bids before the tricks, and a win by the partner', () => {
  // Unless told otherwise, everybody takes exactly what they bid, so the bids must add up to all
  // the tricks of the deal.
  const deal = (sheet: ScoreSheet, bids: number[], taken = bids) =>
    played(after(sheet, { type: 'bids', bids }), { kind: 'fortyone', facts: { taken } });

  let sheet = newSheet('fortyone');
  for (let twice = 0; twice < 2; twice += 1) {
    sheet = deal(sheet, [7, 2, 2, 2]);
    sheet = deal(sheet, [2, 7, 2, 2]);
  }
  sheet = deal(sheet, [4, 5, 3, 1]);
  // A bid of 7 brings 14 points here and the smaller ones their own number: seat 0 has 14 + 2 + 14
  // + 2 + 4 = 36.
  expect([seatTotals(sheet), sheet.status]).toEqual([[36, 37, 11, 9], 'playing']);

  sheet = deal(sheet, [6, 5, 1, 1]);
  expect(seatTotals(sheet)).toEqual([42, 42, 12, 10]);
  // Seats 0 and 1 are level at 42, so their partners make the difference, with 12 against 10.
  expect(outcome(sheet)).toMatchObject({ winner: { team: 0 }, places: [1, 2, 1, 2] });

  sheet = undoAndRedo(sheet);
  // Seat 2 bid 2 and takes only 1, so 2 points won become 2 lost and 12 drops to 8. The partner of
  // seat 1 is now ahead with 10; the extra trick of seat 3 brings nothing.
  const missed: RoundInput = { kind: 'fortyone', facts: { taken: [7, 2, 1, 3] } };
  const edited = edit(sheet, sheet.rounds[0], missed);
  expect(edited.ok && [seatTotals(edited.sheet), outcome(edited.sheet).winner]).toEqual([
    [42, 42, 8, 10],
    { team: 1 },
  ]);
});
