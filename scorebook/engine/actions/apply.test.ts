/*
 * Checks the rules for changing a score sheet: what is refused and for which reason, who is king
 * or deals next, and what undo, redo, an early end and a confirmation leave behind. `after` and
 * `played` chain steps into the next sheet, while `apply` gives the whole answer where a refusal
 * is expected. Several tests branch from one sheet more than once, which works because an action
 * leaves the sheet that it was given unchanged.
 */
import { outcome } from '@/scorebook/engine/progress/outcome';
import { nextUp } from '@/scorebook/engine/progress/turn';
import { type RoundInput, turnOf } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, apply, newSheet, played, type Step } from '@/scorebook/engine/test-sheets';

const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });
const tarneeb = (bidder: number, bidderTeamTricks: number): RoundInput => ({
  kind: 'tarneeb',
  facts: { bidder, bid: 7, trump: 'hearts', bidderTeamTricks },
});
const queens: RoundInput = { kind: 'trix', facts: { contract: 'queens', counts: [4, 0, 0, 0] } };
const ladder: RoundInput = { kind: 'trix', facts: { contract: 'ladder', order: [0, 1, 2, 3] } };

const round = (input: RoundInput, id = 'new'): Step => ({ type: 'round', id, input });
const redeal = (reason: 'trixTwos' | 'allPass' | 'bidsTooLow', bids?: number[]): Step => ({
  type: 'redeal',
  id: 'redeal',
  reason,
  bids,
});

test('what a sheet refuses, and why', () => {
  const trix = newSheet('trix');
  const fortyone = newSheet('fortyone');
  const bids = [2, 3, 4, 2];
  // Bids are written but their tricks are not, which is the state that the 'bidsPending' cases
  // need.
  const waiting = after(fortyone, { type: 'bids', bids });
  const other = newSheet('other');
  const one = played(other, free(1, 2, 3, 4));
  const ended = after(one, { type: 'endEarly' });
  const kept = after(ended, { type: 'confirm' });
  // Without `given`, `bids` is undefined here. The JSON copy in `applySheet` drops such a key, so
  // the round counts as one that brings no bids of its own.
  const tricks = (taken: number[], given?: number[]): Step =>
    round({ kind: 'fortyone', facts: { taken, bids: given } });
  // The sheet accepts these 200 rounds; one more is refused as 'full'.
  const full = played(other, ...Array<RoundInput>(200).fill(free(0, 0, 0, 0)));
  // Ten rounds of 9999 give the first player 99,990 points. The case below adds 11, which would
  // make 100,001 and is refused.
  const rich = played(other, ...Array<RoundInput>(10).fill(free(9999, 0, 0, 0)));
  const save = (step: string, length: number): Step => ({
    type: 'saveDraft',
    draft: { step, facts: Array.from('x'.repeat(length)) },
  });

  const cases: [ScoreSheet, Step, string][] = [
    [trix, round(tarneeb(0, 9)), 'shape'],
    [trix, round(queens, 'no spaces'), 'shape'],
    [trix, { ...round(queens), at: '2026-05-01T20:00:00+02:00' }, 'shape'],
    [trix, { ...round(queens), at: '2026-05-01T20:00:00.0000Z' }, 'shape'],
    [played(trix, queens), round(queens), 'contractSpent'],
    [played(trix, queens), { type: 'setKing', seat: 1 }, 'notKing'],
    [played(trix, queens), { type: 'setRules', rules: trix.rules }, 'locked'],
    [played(trix, queens), { type: 'editRound', id: 'r0', input: ladder }, 'shape'],
    [played(trix, ladder), redeal('trixTwos'), 'contractSpent'],
    [after(trix, redeal('trixTwos')), { type: 'editRound', id: 'redeal', input: queens }, 'shape'],
    [trix, redeal('allPass'), 'shape'],
    [fortyone, tricks([3, 3, 4, 3]), 'noBids'],
    [fortyone, { type: 'clearBids' }, 'noBids'],
    [fortyone, { type: 'bids', bids: [1, 1, 1, 1] }, 'bidsLow'],
    [waiting, tricks([3, 3, 4, 3], [2, 3, 4, 3]), 'bidsPending'],
    [waiting, tricks([3, 3, 4, 4]), 'taken'],
    [waiting, { type: 'endEarly' }, 'bidsPending'],
    [waiting, { type: 'setRules', rules: fortyone.rules }, 'locked'],
    [other, { type: 'undo' }, 'empty'],
    [one, { type: 'redo' }, 'empty'],
    [other, { type: 'endEarly' }, 'empty'],
    [other, { type: 'confirm' }, 'open'],
    [one, round(free(1, 2, 3, 4), 'r0'), 'shape'],
    [one, { type: 'editRound', id: 'r1', input: free(1, 2, 3, 4) }, 'notFound'],
    [one, { type: 'reopen' }, 'shape'],
    [full, round(free(0, 0, 0, 0)), 'full'],
    [rich, round(free(11, 0, 0, 0)), 'points'],
    [ended, round(free(1, 2, 3, 4)), 'finished'],
    [ended, save('points', 1), 'finished'],
    [other, save('x'.repeat(41), 1), 'shape'],
    [other, save('points', 4097), 'shape'],
    [kept, round(free(1, 2, 3, 4)), 'confirmed'],
    [kept, { type: 'undo' }, 'confirmed'],
    [other, { type: 'rename', playerId: 'p7', name: 'Zein' }, 'notFound'],
    [other, { type: 'rename', playerId: 'p0', name: 'BASEL' }, 'name'],
    [other, { type: 'rename', playerId: 'p0', name: 'x'.repeat(25) }, 'name'],
    [other, { type: 'renameTeam', team: 0, name: 'The aunts' }, 'shape'],
    [fortyone, { type: 'renameTeam', team: 0, name: 'x'.repeat(41) }, 'name'],
  ];
  // The step stands on both sides of the comparison only so that a failure shows which case it
  // was.
  for (const [sheet, step, error] of cases) {
    expect([step, apply(sheet, step)]).toEqual([step, { ok: false, error }]);
  }
});

test('an undo is refused if a total would exceed its limit without the last round', () => {
  // The first player gets 9999 points in eleven rounds and loses as many in four: the sixth, which
  // has the id 'r5', and the last three. The total is 69,993.
  const points = [...Array(5).fill(9999), -9999, ...Array(6).fill(9999), -9999, -9999, -9999];
  const sheet = played(newSheet('other'), ...points.map((one) => free(one, 0, 0, 0)));
  // Turning the sixth round into a gain lifts the final total to 89,991. The edit is accepted
  // although the running total reaches 119,988 on the way, so the limit holds for the sheet's
  // final total and not for each step of the replay.
  const edited = after(sheet, { type: 'editRound', id: 'r5', input: free(9999, 0, 0, 0) });
  // The first undo takes away a loss and gives 99,990, which still fits. The second would give
  // 109,989 and is refused.
  const shorter = after(edited, { type: 'undo' });
  expect(apply(shorter, { type: 'undo' })).toEqual({ ok: false, error: 'points' });
});

test('the next player becomes king after five contracts, unless the players choose another one', () => {
  const contracts: RoundInput[] = [
    queens,
    ladder,
    { kind: 'trix-typed', contract: 'king', points: [-75, 0, 0, 0] },
    { kind: 'trix', facts: { contract: 'diamonds', counts: [13, 0, 0, 0] } },
    { kind: 'trix', facts: { contract: 'tricks', counts: [13, 0, 0, 0] } },
  ];
  // Before the first contract, the choice is stored as `start`, and `nextKing` stays null.
  const start = after(newSheet('trix'), { type: 'setKing', seat: 2 });
  expect(start).toMatchObject({ start: 2, nextKing: null });
  expect(nextUp(start)).toMatchObject({ king: 2, kingdom: 1, contractNo: 1, boundary: true });

  // A redeal uses up no contract: only the queens are spent, so the same king goes on with
  // contract 2 of the kingdom.
  const thrownIn = after(played(start, queens), redeal('trixTwos'));
  expect(nextUp(thrownIn)).toMatchObject({
    king: 2,
    contractNo: 2,
    remaining: ['king', 'diamonds', 'tricks', 'ladder'],
  });

  const second = played(start, ...contracts);
  expect(nextUp(second)).toMatchObject({ king: 3, kingdom: 2 });
  // Seat 2 has just played all five contracts and has none left to be king for.
  expect(apply(second, { type: 'setKing', seat: 2 })).toEqual({ ok: false, error: 'notKing' });
  const chosen = after(second, { type: 'setKing', seat: 0 });
  expect(chosen.nextKing).toEqual({ seat: 0, atContract: 5 });
  // The choice was made for the point after 5 contracts. The undo leaves 4, so the choice now lies
  // ahead of the game and is dropped.
  expect(after(chosen, { type: 'undo' }).nextKing).toBeNull();

  const third = played(chosen, ...contracts);
  expect(nextUp(third)).toMatchObject({ king: 1, kingdom: 3 });
  // Seats 2, 0 and 1 have been king by now. After seat 1 the turn would come to seat 2, who has no
  // contracts left, so it passes on to seat 3.
  expect(nextUp(played(third, ...contracts))).toMatchObject({ king: 3, kingdom: 4 });
});

test('bids are kept until their tricks are recorded, and an undo removes them first', () => {
  const bids = [2, 3, 4, 2];
  // Seat 3 deals the hand that is thrown in, so the deal passes to seat 0. The redeal is not
  // counted as a round, which is why `roundNo` is still 1 below.
  const low = after(newSheet('fortyone', { start: 3 }), redeal('bidsTooLow', [1, 1, 1, 1]));
  const waiting = after(low, { type: 'bids', bids });
  expect(waiting.pending).toEqual({ dealer: 0, bids });
  expect(nextUp(waiting)).toMatchObject({ phase: 'tricks', dealer: 0, firstBidder: 1, roundNo: 1 });

  const done = played(waiting, { kind: 'fortyone', facts: { taken: [3, 3, 4, 3], bids } });
  expect(done).toMatchObject({ pending: null, rounds: [{}, { dealer: 0, facts: { bids } }] });

  const again = after(done, { type: 'bids', bids });
  // While bids are pending, an undo takes back only them and leaves the recorded rounds alone. The
  // next line shows that without pending bids the round itself goes.
  expect(after(again, { type: 'undo' })).toEqual(done);
  expect(after(done, { type: 'undo' })).toMatchObject({ rounds: [{ reason: 'bidsTooLow' }] });
});

test('an undone round is put back for who is king or deals by then', () => {
  const bids = [3, 3, 4, 3];
  const tricks: RoundInput = { kind: 'fortyone', facts: { bids, taken: [3, 3, 4, 3] } };
  const low = redeal('bidsTooLow', [1, 1, 1, 1]);
  const putBack = (sheet: ScoreSheet) => after(sheet, { type: 'redo' });
  const turns = ({ rounds }: ScoreSheet) => rounds.map(turnOf);

  // The second round was dealt by seat 1 and undone. The forgotten redeal now takes that turn, so
  // the round comes back with seat 2 as its dealer.
  const forgotten = after(played(newSheet('fortyone'), tricks, tricks), { type: 'undo' }, low);
  expect(turns(putBack(forgotten))).toEqual([0, 1, 2]);
  // The reverse case: a redeal that never happened is undone with the two rounds after it. The
  // tricks are then recorded under dealer 0, and the round put back gets dealer 1 instead of the
  // seat that it had before.
  const wrong = played(after(newSheet('fortyone'), low), tricks, tricks);
  const without = played(after(wrong, ...Array<Step>(3).fill({ type: 'undo' })), tricks);
  expect(turns(putBack(without))).toEqual([0, 1]);

  const trix = after(played(newSheet('trix'), queens, ladder), { type: 'undo' }, { type: 'undo' });
  expect(turns(putBack(putBack(trix)))).toEqual([0, 0]);
  // A king chosen before the first contract takes precedence over the king stored in the undone
  // rounds.
  expect(turns(putBack(putBack(after(trix, { type: 'setKing', seat: 2 }))))).toEqual([2, 2]);
});

test('a game that was ended early can be continued', () => {
  const two = played(newSheet('other'), free(1, 2, 3, 4), free(0, 5, 0, 0));
  const later = '2026-05-01T23:00:00.000Z';
  const ended = after(two, { type: 'endEarly', at: later });
  expect(ended).toMatchObject({ status: 'ended', endedAt: later, updatedAt: later });
  // The totals are 1, 7, 3 and 4, so seat 1 wins.
  expect(outcome(ended)).toMatchObject({ reason: 'early', winner: { seats: [1] } });

  // One scored round remains, so the game stays ended and keeps the time of its end. The next undo
  // removes that round too, and a game without scored rounds cannot count as ended early.
  const one = after(ended, { type: 'undo' });
  expect(one).toMatchObject({ status: 'ended', endedAt: later });
  expect(after(one, { type: 'undo' })).toMatchObject({ status: 'playing', endedEarly: false });
  expect(after(ended, { type: 'reopen' })).toMatchObject({ status: 'playing', endedAt: null });
});

test('names can be changed even after a game was confirmed', () => {
  const sheet = newSheet('tarneeb');
  const kept = after(
    played(sheet, tarneeb(0, 9)),
    { type: 'endEarly' },
    { type: 'confirm' },
    { type: 'rename', playerId: 'p0', name: ' \u200fAMAL  \n J. ' },
    { type: 'renameTeam', team: 1, name: 'The aunts' },
  );
  // Cleaning removes the right-to-left mark at the front and the outer spaces, and turns the run
  // of spaces and the line break into one space.
  expect(kept.players[0].name).toBe('AMAL J.');
  expect(kept.teams![1].name).toBe('The aunts');
  expect(after(kept, { type: 'renameTeam', team: 1, name: null }).teams![1].name).toBeNull();
  // There is no draft to clear, so the very same object comes back and the later time is not
  // written to `updatedAt`.
  expect(after(kept, { type: 'clearDraft', at: '2027-01-01T00:00:00Z' })).toBe(kept);
});

test('a sheet does not change when the caller later changes the data that it passed', () => {
  const points = [1, 2, 3, 4];
  const sheet = played(newSheet('other'), { kind: 'free', facts: { points } });
  points[0] = 100;
  expect(sheet.rounds[0]).toMatchObject({ facts: { points: [1, 2, 3, 4] } });
});
