/*
 * Checks what the board derives from a sheet: the grouped log, the label of the record button, the
 * lowest score of each team, and the actions that undo a round or reopen bids. Sheets are built by
 * recording rounds and applying actions in order. The actions that reopen bids are also applied,
 * to check the sheet they lead to.
 */
import { entryReducer, restoreEntry, startEntry } from '@/scorebook/engine/entry/entry';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, AT, newSheet, played } from '@/scorebook/engine/test-sheets';

import { changeBids } from './change-bids';
import { logGroups } from './log-groups';
import { recordLabel } from './record-label';
import { teamLowest } from './team-lowest';
import { roundUndoable, undoLast } from './undo-last';

const typed = (contract: 'king' | 'queens' | 'diamonds' | 'tricks' | 'ladder', total: number) =>
  ({ kind: 'trix-typed', contract, points: [total, 0, 0, 0] }) satisfies RoundInput;
/**
 * The totals cancel out, -75 - 100 - 130 - 195 + 500 = 0, so a full kingdom sums to 0 below.
 */
const kingdom = [
  typed('king', -75),
  typed('queens', -100),
  typed('diamonds', -130),
  typed('tricks', -195),
  typed('ladder', 500),
];
const free: RoundInput = { kind: 'free', facts: { points: [1, 2, 3, 4] } };

test('the log groups the rounds of trix by kingdom, newest first', () => {
  const twos = (sheet: ScoreSheet, id: string) =>
    after(sheet, { type: 'redeal', id, reason: 'trixTwos' });
  const first = played(twos(newSheet('trix'), 'twos'), ...kingdom);
  // The first kingdom already has its five contracts, so playing the king again opens a second
  // group.
  const [second, oldest] = logGroups(played(first, kingdom[0]));
  expect(second).toMatchObject({ kingdom: 2, king: 1, played: 1, total: -75 });
  expect(oldest).toMatchObject({ kingdom: 1, king: 0, played: 5, total: 0 });
  // Six rows for five played rounds: the redeal at index 0 is listed but not counted.
  expect(oldest.rows.map(({ index }) => index)).toEqual([5, 4, 3, 2, 1, 0]);

  expect(logGroups(newSheet('other'))).toEqual([]);
  expect(logGroups(played(newSheet('other'), free, free))).toMatchObject([
    { kingdom: null, king: null, played: 2, total: null, rows: [{ index: 1 }, { index: 0 }] },
  ]);
});

test('undoing a round continues a game that was ended early', () => {
  const types = (sheet: ScoreSheet) => undoLast(sheet, AT).map(({ type }) => type);
  const one = played(newSheet('other'), free);
  const two = played(one, free);
  // One round is left after the undo and the game is still ended early, so it must be reopened
  // too.
  expect(types(after(two, { type: 'endEarly' }))).toEqual(['undo', 'reopen']);
  expect(types(after(one, { type: 'endEarly' }))).toEqual(['undo']);
  expect(types(two)).toEqual(['undo']);

  const waiting = after(newSheet('fortyone'), { type: 'bids', bids: [2, 3, 4, 2] });
  const kept = after(one, { type: 'endEarly' }, { type: 'confirm' });
  expect([newSheet('other'), one, waiting, kept].map(roundUndoable)).toEqual([
    false,
    true,
    false,
    false,
  ]);
});

test('the record button says what is recorded next', () => {
  const trix = played(newSheet('trix'), ...kingdom, kingdom[0], kingdom[1]);
  const entry = entryReducer(trix, startEntry(trix), { type: 'contract', contract: 'ladder' });
  const half = after(trix, { type: 'saveDraft', draft: { step: 'ladder', facts: entry } });
  const fortyone = newSheet('fortyone');
  // Pending bids turn the label from bids to tricks.
  const waiting = after(fortyone, { type: 'bids', bids: [2, 3, 4, 2] });
  // Empty facts are no entry, so this draft is ignored and the label falls back to the number: 5 +
  // 2 rounds played, so 8 is next.
  const stray = after(trix, { type: 'saveDraft', draft: { step: 'x', facts: {} } });
  expect([trix, half, stray, fortyone, waiting].map(recordLabel)).toEqual([
    { key: 'record', n: 8 },
    { key: 'continueRound' },
    { key: 'record', n: 8 },
    { key: 'recordBids' },
    { key: 'recordTricks' },
  ]);
});

test('when pending bids are changed, round entry opens with them', () => {
  const bids = [2, 3, 4, 2];
  const waiting = after(newSheet('fortyone'), { type: 'bids', bids });
  // The bids are cleared before the draft is saved, because a draft in the bids phase fits only a
  // sheet without pending bids.
  const sheet = after(waiting, ...changeBids(waiting, AT)!);
  expect(sheet).toMatchObject({ pending: null, draft: { step: 'review' } });
  expect(restoreEntry(sheet, sheet.draft)).toMatchObject({ phase: 'bids', bids });
  expect(changeBids(sheet, AT)).toBeNull();
});

test('the lowest score of each team is given only where it can decide the game', () => {
  const pairs = { mode: 'teams' as const, rules: { teamScoring: 'worstLoses' as const } };
  const sheet = newSheet('trix', pairs);
  expect(teamLowest(sheet)).toBeNull();
  // Both seats of the second team stand at 0, and a tie goes to the first seat listed.
  expect(teamLowest(played(sheet, kingdom[0]))).toEqual([
    { seat: 0, score: -75 },
    { seat: 1, score: 0 },
  ]);
  expect(teamLowest(played(newSheet('trix', { mode: 'teams' }), kingdom[0]))).toBeNull();
});
