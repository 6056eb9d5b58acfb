/*
 * Drives the round editor through a whole score book on a simulated phone: opening a round,
 * answering, going back, leaving, correcting and recording. The cases compare what is on the
 * screen with the draft and rounds in the sheet. Drafts are saved in the background, so a case
 * must wait for `settle` before it looks at them.
 */
import type { EntryAction } from '@/scorebook/engine/entry/form';
import { setupFor } from '@/scorebook/engine/test-sheets';

import { checkRound } from './check-round';
import { offered, Phone, record, settle, sheetOf } from './test-phone';

// Timeouts run only when a test advances the clock, while the functions listed here stay real, so
// that pending promises can still be awaited.
jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });

test('a correction that ends the game before the last round says to undo that one first', async () => {
  const book = await new Phone().playing('other', { players: 2, rules: { target: 50 } });
  await record(book, 5, 0);
  await record(book, 0, 7);
  // Turns the first round from 5 points into 55, which is beyond the target of 50 while a second
  // round still follows it.
  const correct = () => {
    book.roundEditor.correct(sheetOf(book).rounds[0].id);
    book.roundEditor.act({ type: 'points', side: 0, value: 55 });
    const { entry, view } = book.snapshot();
    return checkRound(sheetOf(book), entry!, view.kind === 'entry' ? view.editing!.id : null);
  };
  expect(correct()).toEqual({ preview: null, refusal: 'undoFirst' });
  // Drops the correction without asking. The second round can then be undone, and the same
  // correction is accepted as the last round.
  book.roundEditor.leave(true);
  await book.undo();
  expect(correct().refusal).toBeNull();
  await book.roundEditor.record();
  expect(sheetOf(book).status).toBe('ended');
});

test('a half entered round is saved, so that the players can continue it later', async () => {
  const phone = new Phone();
  const book = await phone.playing('trix');
  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'contract', contract: 'king' });
  // The first step back takes the contract away. The second finds no question before it and no
  // answers to lose, so it leads to the board without asking.
  book.roundEditor.back();
  book.roundEditor.back();
  await settle();
  expect([book.snapshot().view.kind, sheetOf(book).draft]).toEqual(['play', null]);

  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'contract', contract: 'king' });
  book.roundEditor.leave();
  expect(book.snapshot().view).toMatchObject({ leaving: true });
  book.roundEditor.leave(true);
  await settle();
  // The draft keeps the step as well as the answers, so it shows which question was still open.
  expect((await phone.stored())[0].draft).toMatchObject({ step: 'kingTaker' });
  book.roundEditor.openNext();
  expect(book.snapshot().entry).toMatchObject({ contract: 'king' });
});

describe('going back from a round', () => {
  // The last column holds what the entry must contain once the list is cleared. Null means that
  // there is no question before the list, so clearing it leaves the answers as they are.
  test.each<[string, Parameters<typeof setupFor>, EntryAction[], object | null]>([
    ['points', ['other'], [{ type: 'points', side: 1, value: 45 }], null],
    [
      'the points after who went out',
      ['uno'],
      [
        { type: 'seat', seat: 1 },
        { type: 'points', side: 1, value: 45 },
      ],
      { wentOut: null },
    ],
    [
      'some of the diamonds',
      ['trix'],
      [
        { type: 'contract', contract: 'diamonds' },
        { type: 'count', seat: 2, value: 4 },
      ],
      { contract: null },
    ],
    [
      'the places of a ladder',
      ['trix'],
      [
        { type: 'contract', contract: 'ladder' },
        ...[2, 0, 1].map((seat) => ({ type: 'place', seat }) as const),
      ],
      { contract: null },
    ],
  ])('keeps %s until the players choose to clear them', async (_, setup, answers, cleared) => {
    const phone = new Phone();
    const book = await phone.playing(...setup);
    book.roundEditor.openNext();
    answers.forEach((answer) => book.roundEditor.act(answer));
    const { entry } = book.snapshot();
    book.roundEditor.back();
    // One press would wipe several numbers at once, so the editor asks first and leaves the entry
    // untouched.
    expect(book.snapshot()).toMatchObject({ view: { leaving: true }, entry });
    book.roundEditor.leave(true);
    await settle();
    expect((await phone.stored())[0].draft).toMatchObject({ facts: entry });

    book.roundEditor.openNext();
    expect(book.snapshot().entry).toEqual(entry);
    // Clearing answers the question about leaving too: the entry stays open, one question further
    // back.
    book.roundEditor.clearList();
    expect(book.snapshot()).toMatchObject({ view: { leaving: false }, entry: cleared ?? entry! });
  });

  test('to another way of entering a contract finds the answers that were given there', async () => {
    const book = await new Phone().playing('trix');
    const counts = () => {
      const { entry } = book.snapshot();
      return entry?.kind === 'trix' && entry.counts;
    };
    book.roundEditor.openNext();
    book.roundEditor.act({ type: 'contract', contract: 'tricks' });
    book.roundEditor.act({ type: 'rest', seat: 1 });
    book.roundEditor.act({ type: 'typed', on: true });
    // The other way of entering starts without answers. The editor keeps the earlier ones aside
    // instead of converting them.
    expect(counts()).toEqual([null, null, null, null]);
    book.roundEditor.act({ type: 'typed', on: false });
    // The rest of the tricks, all 13, had gone to seat 1, and this comes back unchanged.
    expect(counts()).toEqual([0, 13, 0, 0]);

    book.roundEditor.act({ type: 'typed', on: true });
    book.roundEditor.clearList();
    // Choosing a contract forgets the answers kept aside, even if it is the same contract.
    // Otherwise the 13 tricks would turn up again below.
    book.roundEditor.act({ type: 'contract', contract: 'tricks' });
    book.roundEditor.act({ type: 'typed', on: true });
    book.roundEditor.act({ type: 'typed', on: false });
    expect(counts()).toEqual([null, null, null, null]);
  });

  test('asks about a correction only if something was changed', async () => {
    const book = await new Phone().playing('other');
    await record(book, 45, 0, 0, 0);
    const [{ id }] = sheetOf(book).rounds;
    book.roundEditor.correct(id);
    // The entry still equals the recorded round, so there is nothing to ask about.
    book.roundEditor.back();
    expect(book.snapshot().view.kind).toBe('play');

    book.roundEditor.correct(id);
    book.roundEditor.act({ type: 'points', side: 0, value: 54 });
    book.roundEditor.back();
    expect(book.snapshot()).toMatchObject({
      view: { editing: { id }, leaving: true },
      entry: { points: [54, 0, 0, 0] },
    });
    book.roundEditor.leave(true);
    // A correction is never saved as a draft, and leaving it keeps the recorded 45.
    expect(sheetOf(book)).toMatchObject({
      draft: null,
      rounds: [{ facts: { points: [45, 0, 0, 0] } }],
    });
  });
});

test('answers given while a round is being saved do not become part of the next round', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'points', side: 0, value: 5 });
  await settle();
  // Holds the store, so that the next answer arrives after `record` has begun but before the round
  // is stored.
  const release = phone.store.hold();
  const recorded = book.roundEditor.record();
  await settle();
  // The draft save queued here runs after the round has been added. It sees that the sheet's
  // rounds have changed and saves nothing.
  book.roundEditor.act({ type: 'points', side: 1, value: 6 });
  release();
  await recorded;
  await settle();
  // Only the 5 counts. Sides without an answer are recorded as 0, and the late 6 appears nowhere.
  expect(sheetOf(book)).toMatchObject({
    draft: null,
    rounds: [{ facts: { points: [5, 0, 0, 0] } }],
  });
});

test('forty-one: bids can be saved and changed, and a redeal recorded and undone', async () => {
  const book = await new Phone().playing('fortyone');
  book.roundEditor.openNext();
  [3, 3, 3, 3].forEach((value, seat) => book.roundEditor.act({ type: 'count', seat, value }));
  await book.roundEditor.saveBids([3, 3, 3, 3]);
  // Bids that are saved move from the draft to `pending`, so the draft must be empty afterwards.
  expect(sheetOf(book)).toMatchObject({ pending: { bids: [3, 3, 3, 3] }, draft: null });
  await book.roundEditor.reviseBids();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'entry' }, entry: { bids: [3, 3, 3, 3] } });
  // The dealer, at seat 0, bids last, so that bid is cleared first.
  book.roundEditor.back();
  expect(book.snapshot().entry).toMatchObject({ bids: [null, 3, 3, 3] });
  await book.roundEditor.redeal('bidsTooLow', [1, 1, 1, 1]);
  expect(book.snapshot()).toMatchObject({
    view: { kind: 'play' },
    sheet: { rounds: [{ kind: 'redeal' }] },
  });
  await book.undo();
  // Redeals are not counted as rounds, so the undone one is offered with the number 0.
  expect(offered(book)).toEqual([0]);
});
