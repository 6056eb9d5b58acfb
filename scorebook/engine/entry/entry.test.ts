/*
 * Drives the entry of rounds by applying taps one after another to a starting entry, then checks
 * the step it reaches and the round it makes. The sheet goes into every call, because its game,
 * rules and pending bids decide which questions are asked. The first unanswered question is the
 * current step, and only an entry at 'review' gives a round. Other tests go the opposite way, from
 * recorded rounds and saved drafts back to entries, or compare the points that a finished entry
 * would give.
 */
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, AT, newSheet, played } from '@/scorebook/engine/test-sheets';

import {
  currentStep,
  entryEmpty,
  entryFromRound,
  entryInput,
  entryReducer,
  restoreEntry,
  startEntry,
  stepsFor,
} from './entry';
import type { EntryAction } from './form';
import { entryBids } from './fortyone';
import { editPreview, entryPreview } from './preview';
import type { RoundEntryState } from './state';
import { otherTeamTricks } from './tarneeb';

type Taps = EntryAction[];

/**
 * Each tap is judged against the entry that the taps before it left, so their order matters.
 * Passing `from` continues an existing entry, even one that was begun on another sheet.
 */
const enter = (sheet: ScoreSheet, taps: Taps, from = startEntry(sheet)): RoundEntryState =>
  taps.reduce((entry, tap) => entryReducer(sheet, entry, tap), from);

const contract = (name: 'king' | 'queens' | 'diamonds' | 'tricks' | 'ladder'): EntryAction => ({
  type: 'contract',
  contract: name,
});
const seat = (one: number): EntryAction => ({ type: 'seat', seat: one });
const holder = (one: number | 'none'): EntryAction => ({ type: 'holder', seat: one });
const count = (one: number, value: number): EntryAction => ({ type: 'count', seat: one, value });
/**
 * A null value takes the points of a side away again, which is not the same as entering 0.
 */
const points = (side: number, value: number | null): EntryAction => ({
  type: 'points',
  side,
  value,
});
const on = (type: 'typed' | 'perQueen', value = true): EntryAction => ({ type, on: value });
const back: EntryAction = { type: 'back' };

const trix = newSheet('trix');
/**
 * Without doubling, the questions about who held and who led a card are not asked.
 */
const single = newSheet('trix', { rules: { doubling: false } });
const tarneeb = newSheet('tarneeb');
const fortyone = newSheet('fortyone');
/**
 * With bids pending, entry starts at the tricks taken instead of the bids.
 */
const waiting = after(fortyone, { type: 'bids', bids: [2, 3, 4, 2] });
const uno = newSheet('uno');
const penalties = newSheet('uno', { rules: { scoring: 'penalties' } });

test('answers lead to the next question, and the last one to a round', () => {
  const king = (takenBy: number, doubled: object | null) => ({
    kind: 'trix',
    facts: { contract: 'king', takenBy, doubled },
  });
  const counted = (name: string, ...counts: number[]) => ({
    kind: 'trix',
    facts: { contract: name, counts },
  });
  // Several cases hold taps that must change nothing. Without doubling, the holder tap finds no
  // question to answer, and the seat tap after it still names the taker. In tarneeb, the second
  // seat tap comes when the bidder is already known, so the bidder stays 1. In the typed king,
  // 10,000 is refused, and the round is complete because -150 + 75 = -75. Where the rest is given
  // to seat 1, it gets 13 - 2 - 3 = 8.
  const cases: [ScoreSheet, Taps, string, object?][] = [
    [trix, [], 'contract'],
    [trix, [contract('king')], 'kingTaker'],
    [trix, [contract('king'), seat(2)], 'kingHolder'],
    [trix, [contract('king'), seat(2), holder('none')], 'review', king(2, null)],
    [trix, [contract('king'), seat(2), holder(2)], 'kingLeader'],
    [
      trix,
      [contract('king'), seat(2), holder(2), seat(0)],
      'review',
      king(2, { holder: 2, ledBy: 0 }),
    ],
    [trix, [contract('king'), seat(2), holder(1)], 'review', king(2, { holder: 1, ledBy: null })],
    [single, [contract('king'), holder(1), seat(2)], 'review', king(2, null)],
    [trix, [contract('queens'), on('perQueen')], 'queenTaker:spades'],
    [trix, [contract('queens'), on('perQueen'), seat(1), holder(1)], 'queenLeader:spades'],
    [trix, [contract('queens'), on('perQueen'), seat(1), holder(0)], 'queenTaker:hearts'],
    [single, [contract('queens'), on('perQueen')], 'queensCounts'],
    [trix, [contract('queens'), count(0, 5)], 'queensCounts'],
    [trix, [contract('king'), on('typed'), points(0, -150)], 'typedPoints'],
    [
      trix,
      [contract('king'), on('typed'), points(0, -150), points(1, 75), points(2, 10_000)],
      'review',
      { kind: 'trix-typed', contract: 'king', points: [-150, 75, 0, 0] },
    ],
    [
      trix,
      [contract('tricks'), count(0, 2), count(3, 3), { type: 'rest', seat: 1 }],
      'review',
      counted('tricks', 2, 8, 0, 3),
    ],
    [
      tarneeb,
      [
        { type: 'bid', value: 9 },
        { type: 'bid', value: 6 },
      ],
      'bidder',
    ],
    [tarneeb, [seat(1), { type: 'bid', value: 9 }, { type: 'trump', suit: 'none' }], 'trump'],
    [
      tarneeb,
      [
        seat(1),
        seat(2),
        { type: 'bid', value: 9 },
        { type: 'trump', suit: 'clubs' },
        { type: 'tricks', value: 9 },
      ],
      'review',
      { kind: 'tarneeb', facts: { bidder: 1, bid: 9, trump: 'clubs', bidderTeamTricks: 9 } },
    ],
    [fortyone, [count(0, 0), count(1, 1), count(2, 1), count(3, 1)], 'bids'],
    [
      waiting,
      [count(0, 2), count(1, 3), count(2, 4)],
      'review',
      { kind: 'fortyone', facts: { taken: [2, 3, 4, 4] } },
    ],
    [uno, [points(2, 35), seat(2), points(1, 35)], 'points'],
    [
      uno,
      [seat(2), points(2, 35)],
      'review',
      { kind: 'free', facts: { points: [0, 0, 35, 0], wentOut: 2 } },
    ],
    [penalties, [seat(2), points(2, 35), points(0, -1)], 'points'],
    [newSheet('baloot'), [points(1, 80)], 'review', { kind: 'free', facts: { points: [0, 80] } }],
  ];
  // A case without a fourth item expects null, which proves that no round is made before the last
  // answer.
  for (const [sheet, taps, step, input = null] of cases) {
    const entry = enter(sheet, taps);
    // The taps stand on both sides so that a failed comparison shows which case it was.
    expect([taps, currentStep(sheet, entry)]).toEqual([taps, step]);
    expect(entryInput(sheet, entry)).toEqual(input);
    expect(stepsFor(sheet, entry)).toContain(step);
    expect(entryEmpty(sheet, entry)).toBe(taps.length === 0);
    // Only the facts are read back, not the step. Half finished entries must survive this as well
    // as complete ones.
    expect(restoreEntry(sheet, { step, facts: entry })).toEqual(entry);
  }
});

test('the last missing count is worked out from the others until the players set it', () => {
  // 3 + 4 + 5 = 12 of the 13 diamonds, so seat 3 is given 1 and goes on following the others.
  const three = enter(trix, [contract('diamonds'), count(0, 3), count(1, 4), count(2, 5)]);
  // Lowering seat 0 to 2 moves seat 3 up to 13 - 11 = 2. Raising it to 6 makes 15, more than the
  // total, so seat 3 becomes missing again. A count set by hand at seat 3, or a rest given to
  // another seat, ends the following. In the last case the other seats already hold 4 + 5 + 9 =
  // 18, so no rest can be given and the counts stay as they were.
  const cases: [Taps, (number | null)[], number | null][] = [
    [[], [3, 4, 5, 1], 3],
    [[count(0, 2)], [2, 4, 5, 2], 3],
    [[count(0, 6)], [6, 4, 5, null], null],
    [[count(3, 2)], [3, 4, 5, 2], null],
    [[{ type: 'rest', seat: 0 }], [3, 4, 5, 1], null],
    [[count(3, 9), { type: 'rest', seat: 0 }], [3, 4, 5, 9], null],
  ];
  for (const [taps, counts, auto] of cases) {
    expect(enter(trix, taps, three)).toMatchObject({ counts, auto });
  }
});

test('the fourth place of the ladder is filled in automatically', () => {
  const place = (one: number): EntryAction => ({ type: 'place', seat: one });
  const unplace: EntryAction = { type: 'unplace' };
  // A seat that is already placed is ignored. Since the third place brings the fourth with it, one
  // step back from a full ladder removes both and leaves two seats.
  const cases: [Taps, number[]][] = [
    [
      [place(2), place(2), place(0)],
      [2, 0],
    ],
    [
      [place(2), place(0), place(3)],
      [2, 0, 3, 1],
    ],
    [
      [place(2), place(0), place(3), unplace],
      [2, 0],
    ],
    [[place(2), place(0), place(3), unplace, unplace], [2]],
  ];
  for (const [taps, order] of cases) {
    expect(enter(trix, [contract('ladder'), ...taps])).toMatchObject({ order });
  }
});

test('going back clears the last answer and all that depends on it', () => {
  const complete: [ScoreSheet, Taps][] = [
    [trix, [contract('king'), seat(2), holder(2), seat(0)]],
    [trix, [contract('queens'), on('perQueen'), seat(1), holder(1), seat(1), seat(3)]],
    [trix, [contract('diamonds'), count(0, 3), count(1, 4), count(2, 5)]],
    [trix, [contract('ladder'), { type: 'place', seat: 1 }]],
    [tarneeb, [seat(1), { type: 'bid', value: 9 }, { type: 'trump', suit: 'clubs' }]],
    [waiting, [count(0, 2), count(1, 3), count(2, 4)]],
    [uno, [seat(2), points(2, 35)]],
  ];
  for (const [sheet, taps] of complete) {
    let entry = enter(sheet, taps);
    // Counts down from the step reached, so that every step back must land exactly one question
    // earlier, without skipping any or stopping twice.
    for (
      let left = stepsFor(sheet, entry).indexOf(currentStep(sheet, entry));
      left > 0;
      left -= 1
    ) {
      entry = entryReducer(sheet, entry, back);
      // The steps are worked out again each time, since clearing an answer can also remove the
      // questions that depended on it.
      expect(stepsFor(sheet, entry).indexOf(currentStep(sheet, entry))).toBe(left - 1);
    }
    // Equality with a fresh entry also catches leftovers that no question shows, such as a choice
    // of how to enter the queens.
    expect(entryEmpty(sheet, entry)).toBe(true);
    // With nothing left to clear, the very same object must come back, not an equal copy.
    expect(entryReducer(sheet, entry, back)).toBe(entry);
  }
});

test('without doubling, queens are counted even if they were being entered one by one', () => {
  const entry = enter(trix, [contract('queens'), on('perQueen'), seat(1)]);
  // The entry was begun with doubling, one queen at a time, but this sheet asks for counts. Seat 0
  // takes 1 of the 4 queens, and the rest gives seat 2 the other 3.
  const counted = enter(single, [count(0, 1), { type: 'rest', seat: 2 }], entry);
  expect(entryInput(single, counted)).toEqual({
    kind: 'trix',
    facts: { contract: 'queens', counts: [1, 0, 3, 0] },
  });
});

test('a recorded round opens with the answers that led to it', () => {
  const take = (takenBy: number, one?: number, ledBy: number | null = null) => ({
    takenBy,
    doubled: one === undefined ? null : { holder: one, ledBy },
  });
  // Hearts has a leader because its holder, seat 1, also took it. Spades was held by seat 0 and
  // taken by seat 1, so its leader stays null.
  const queens = { spades: take(1, 0), hearts: take(1, 1, 2), diamonds: take(3), clubs: take(2) };
  const inputs: [ScoreSheet, RoundInput][] = [
    [trix, { kind: 'trix', facts: { contract: 'king', ...take(2, 1) } }],
    [trix, { kind: 'trix', facts: { contract: 'king', ...take(2) } }],
    [single, { kind: 'trix', facts: { contract: 'king', ...take(2) } }],
    [trix, { kind: 'trix', facts: { contract: 'queens', queens } }],
    [trix, { kind: 'trix', facts: { contract: 'queens', counts: [1, 1, 1, 1] } }],
    [trix, { kind: 'trix', facts: { contract: 'ladder', order: [2, 0, 3, 1] } }],
    [trix, { kind: 'trix-typed', contract: 'tricks', points: [-195, 0, 0, 0] }],
    [
      tarneeb,
      { kind: 'tarneeb', facts: { bidder: 1, bid: 9, trump: 'clubs', bidderTeamTricks: 9 } },
    ],
    [waiting, { kind: 'fortyone', facts: { taken: [2, 3, 4, 4] } }],
    [uno, { kind: 'free', facts: { points: [0, 0, 35, 0], wentOut: 2 } }],
  ];
  for (const [sheet, input] of inputs) {
    const recorded = played(sheet, input);
    const entry = entryFromRound(recorded, recorded.rounds[0]);
    // A null entry fails here too, because it is compared with the input in place of a round.
    expect(entry && entryInput(recorded, entry)).toEqual(input);
  }
  const plain = { spades: take(1), hearts: take(1), diamonds: take(3), clubs: take(2) };
  const named = played(single, { kind: 'trix', facts: { contract: 'queens', queens: plain } });
  // Rounds that name the taker of each queen open as counts when doubling is off: seat 1 took two,
  // seats 2 and 3 one each, which gives [0, 2, 1, 1].
  expect(entryFromRound(named, named.rounds[0])).toMatchObject({ counts: [0, 2, 1, 1] });
  const thrownIn = after(trix, { type: 'redeal', id: 'r0', reason: 'trixTwos' });
  expect(entryFromRound(thrownIn, thrownIn.rounds[0])).toBeNull();
});

test('a round without the points of its winner is not complete', () => {
  const input = { kind: 'free' as const, facts: { points: [0, 0, 35, 0], wentOut: 2 } };
  // The round is built by hand and is not on the sheet, as its facts are enough to make the entry.
  const entry = entryFromRound(uno, { id: 'r0', at: AT, ...input })!;
  const cleared = enter(uno, [points(2, null)], entry);
  expect([currentStep(uno, entry), currentStep(uno, cleared)]).toEqual(['review', 'points']);
});

test('a half entered round is restored only while it fits the sheet', () => {
  const king = enter(trix, [contract('king'), seat(2), holder('none')]);
  const input = entryInput(trix, king)!;
  const bids = enter(fortyone, [count(0, 3)]);
  const noTrump = { ...startEntry(tarneeb), trump: 'none' };
  // An entry must match the game, the contracts still to be played and the phase of the bids. The
  // king no longer fits once it has been played in this kingdom, and entered tricks do not fit if
  // their bids differ from the pending ones. An unknown key such as `extra` is refused, as is seat
  // 4 among four players, whose seats run from 0 to 3.
  const cases: [ScoreSheet, object, boolean][] = [
    [trix, king, true],
    [played(trix, input), king, false],
    [tarneeb, king, false],
    [fortyone, bids, true],
    [waiting, bids, false],
    [waiting, { ...startEntry(waiting), bids: [3, 3, 3, 3] }, false],
    [tarneeb, noTrump, true],
    [tarneeb, { ...noTrump, extra: 1 }, false],
    [uno, { ...startEntry(uno), wentOut: 4 }, false],
    [uno, { ...startEntry(uno), points: [1, 2, 3, 4, 5] }, false],
  ];
  for (const [sheet, facts, fits] of cases) {
    expect([facts, restoreEntry(sheet, { step: 'x', facts }) !== null]).toEqual([facts, fits]);
  }
});

test('a preview shows the points that recording or editing would give', () => {
  const king = enter(trix, [contract('king'), seat(0), holder('none')]);
  expect(entryPreview(trix, king)).toEqual({ seat: [-75, 0, 0, 0], team: null });
  expect(entryPreview(trix, enter(trix, [contract('king')]))).toBeNull();

  const sheet = played(trix, entryInput(trix, king)!);
  // Seat 1 takes the king that seat 0 had doubled, so the loss grows from 75 to 150 and seat 0
  // gains 75.
  const other = enter(trix, [contract('king'), seat(1), holder(0)]);
  // The king has already been played on this sheet, so it cannot be recorded again. Editing r0
  // replaces that very round, which is why the same entry has a preview there.
  expect(entryPreview(sheet, other)).toBeNull();
  expect(editPreview(sheet, 'r0', other)?.seat).toEqual([75, -150, 0, 0]);
  expect(editPreview(sheet, 'r1', other)).toBeNull();
});

test('entry works out the value of four bids, and the tricks of the other team', () => {
  const bids = (...values: number[]) =>
    entryBids(
      fortyone,
      enter(
        fortyone,
        values.map((value, one) => count(one, value)),
      ),
    );
  expect(bids(1, 1, 1, 1)).toEqual({ bids: [1, 1, 1, 1], value: 4, low: true });
  // Each 1 counts as 1, so the 7 makes up the other 14 of the 17.
  expect(bids(7, 1, 1, 1)).toMatchObject({ value: 17, low: false });
  // The fourth bid is not worked out from the others as a last count of tricks would be, so there
  // is no value yet.
  expect(bids(7, 1, 1)).toBeNull();
  const hand = enter(tarneeb, [{ type: 'tricks', value: 9 }]);
  // The check of `kind` narrows the entry to tarneeb for the call. The other team has 13 - 9 = 4
  // tricks.
  expect(hand.kind === 'tarneeb' && otherTeamTricks(hand)).toBe(4);
});
