/*
 * Plays whole games through the score book on a simulated phone, from setup through rounds and
 * names to the history and the gathering. The sheets and the history are separate stores, and each
 * can be made to fail or, for the sheets, to wait. That lets the cases compare what the players
 * see with what was really saved. Calls that work in the background need `settle` before their
 * effects can be checked.
 */
import { readGameHistory } from '@/games/history/game-history';
import { MAX_OPEN_SHEETS, writeSheet } from '@/scorebook/engine/storage/sheets';
import { SCORE_SHEET_KEY } from '@/scorebook/engine/storage/single-sheet';
import { after, newSheet, played, setupFor } from '@/scorebook/engine/test-sheets';

import { ScoreBook } from './score-book';
import { free, idOf, offered, Phone, record, settle, sheetOf } from './test-phone';

// With the clock under the test's control, the wait before a second attempt to open the store
// passes only when a test advances it.
jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });

test('a game that was confirmed but not archived is archived when the score book opens', async () => {
  const phone = new Phone();
  const ended = after(played(newSheet('other'), free(5, 1, 2, 3)), { type: 'endEarly' });
  // A confirmed sheet that is still in the store stands for a game whose archiving was
  // interrupted.
  const kept = { ...after(ended, { type: 'confirm' }), id: idOf(1) };
  await phone.put(newSheet('trix'), kept);

  const book = await phone.open({ gathering: 'EVENING1' });
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, last: { id: kept.id } });
  expect(book.snapshot().open.map(({ game }) => game)).toEqual(['trix']);
  // Only the trix game is left in the store, as the confirmed one has moved to the history.
  expect(await phone.stored()).toHaveLength(1);
  expect(await readGameHistory(phone.history)).toHaveLength(1);
  // The book was opened for an evening, but the game archived on opening is not sent to it.
  expect(phone.posts).toEqual([]);
});

test('the players can go on when the store is in use, broken or unreadable', async () => {
  const held = new Phone();
  // Keeps the store occupied, as another screen would.
  const holder = await held.openStore();
  const waiting = await held.open();
  // The second attempt comes after 300 ms. It fails as well, and only then is the error shown.
  await jest.advanceTimersByTimeAsync(300);
  await settle();
  expect(waiting.snapshot().view).toEqual({ kind: 'error', error: 'in_use' });
  waiting.load();
  await settle();
  // The new load has already failed once. Freeing the store during its wait lets the second
  // attempt succeed.
  holder.release();
  await jest.advanceTimersByTimeAsync(300);
  await settle();
  expect(waiting.snapshot().view.kind).toBe('setup');

  const broken = new Phone();
  // Any error other than the one for a store in use is reported at once as `unavailable`.
  broken.store.failure = new Error('locked');
  const unsaved = await broken.open();
  expect(unsaved.snapshot().view).toEqual({ kind: 'error', error: 'unavailable' });
  unsaved.playUnsaved();
  unsaved.changeSetup(setupFor('other'));
  await unsaved.play();
  await record(unsaved, 4, 3, 2, 1);
  expect(sheetOf(unsaved).rounds).toHaveLength(1);
  unsaved.leaveBoard();
  // Leaving would lose a game that is stored nowhere, so the players are asked first. Going back
  // from there returns to the game.
  expect(unsaved.snapshot().view.kind).toBe('leaveUnsaved');
  unsaved.back(broken.exit);
  await unsaved.endEarly();
  // Only the store of the sheets is broken, so the result still reaches the history.
  expect(await unsaved.keep()).toMatchObject({ status: 'confirmed' });
  expect(await readGameHistory(broken.history)).toHaveLength(1);

  const damaged = new Phone();
  const other = newSheet('other');
  await writeSheet(damaged.store, other);
  // One sheet that cannot be parsed does not block the book: it is left out of the open games and
  // reported by `unreadable`.
  damaged.store.entries.set(`score-sheet.sheet.${other.id}.v1`, '{');
  expect((await damaged.open()).snapshot()).toMatchObject({
    view: { kind: 'setup' },
    open: [],
    unreadable: true,
  });

  const old = new Phone();
  old.store.entries.set(SCORE_SHEET_KEY, 'no sheet');
  const fresh = await old.open();
  // Unlike one damaged sheet, an unreadable entry under this key stops the book until the players
  // choose to start afresh.
  expect(fresh.snapshot().view).toEqual({ kind: 'error', error: 'unreadable' });
  await fresh.startFresh();
  expect(fresh.snapshot().view.kind).toBe('setup');
  fresh.close();
  await settle();
  // The choice lasts: opening the book again no longer meets the unreadable entry.
  expect((await old.open()).snapshot().view.kind).toBe('setup');
});

test('a game is not created without a dealer or beyond the limit of open games, nor twice by a double tap', async () => {
  const phone = new Phone();
  const book = await phone.open();
  // No player has the id 'p9', so the game would have no dealer.
  book.changeSetup({ ...setupFor('tarneeb'), startId: 'p9' });
  await book.play();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, problem: 'startMissing' });

  book.changeSetup(setupFor('tarneeb'));
  // Both calls start before either has finished, yet only one sheet may be created.
  await Promise.all([book.play(), book.play()]);
  expect(await phone.stored()).toHaveLength(1);

  // Starts at 1 because the tarneeb game already takes one of the places. The book itself learns
  // of these sheets when it returns to the setup.
  for (let number = 1; number < MAX_OPEN_SHEETS; number += 1) {
    await phone.put({ ...newSheet('other'), id: idOf(number) });
  }
  book.leaveBoard();
  await settle();
  expect(book.snapshot().open).toHaveLength(MAX_OPEN_SHEETS);
  book.changeSetup(setupFor('other'));
  await book.play();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, problem: 'openFull' });

  // The setup survived the refusal, so one free place is enough to start the same game.
  await book.discard(idOf(1));
  await book.play();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'play' }, problem: null });
});

test('rounds are stored when they are recorded, corrected and undone', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  await record(book, 5, 0, 0, 0);
  await record(book, 0, 7, 0, 0);
  const [first, second] = sheetOf(book).rounds;

  book.roundEditor.correct(first.id);
  expect(book.snapshot().view).toMatchObject({ editing: { id: first.id, number: 1 } });
  book.roundEditor.act({ type: 'points', side: 0, value: 9 });
  await book.roundEditor.record();
  // Correcting the first round leaves the second in place and creates no draft.
  expect(sheetOf(book)).toMatchObject({
    draft: null,
    rounds: [{ facts: { points: [9, 0, 0, 0] } }, {}],
  });

  await book.undo();
  // The offer to put a round back carries the number of that round.
  expect(offered(book)).toEqual([2]);
  expect((await phone.stored())[0].rounds).toHaveLength(1);
  await book.redo();
  // The whole round is compared, so it must come back with its old id and not as a new round.
  expect(sheetOf(book).rounds[1]).toEqual(second);
  expect(offered(book)).toEqual([]);

  // Perhaps nobody notices an undo until much later.
  await book.undo();
  jest.advanceTimersByTime(3_600_000);
  // An hour has passed, and the offer is still there. It ends with the next recorded round, since
  // the undone one would no longer follow the same rounds.
  expect(offered(book)).toEqual([2]);
  await record(book, 1, 1, 1, 1);
  expect(offered(book)).toEqual([]);

  await book.endEarly();
  expect(sheetOf(book).status).toBe('ended');
  await book.reopen();
  phone.store.failure = new Error('full');
  await book.endEarly();
  // The game is not shown as ended when that could not be stored.
  expect(book.snapshot()).toMatchObject({ problem: 'saveFailed', sheet: { status: 'playing' } });
});

test('when an undone round cannot be put back, the players can try again', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  await record(book, 5, 0, 0, 0);
  await book.undo();
  phone.store.failure = new Error('full');
  await book.redo();
  expect(book.snapshot().problem).toBe('saveFailed');
  // The offer must outlive the failure, or the undone round would be lost.
  expect(offered(book)).toEqual([1]);
  phone.store.failure = null;
  await book.redo();
  expect(sheetOf(book).rounds).toHaveLength(1);
});

describe('names', () => {
  const teams: [null, null] = [null, null];
  const namesOf = (book: ScoreBook) => sheetOf(book).players.map(({ name }) => name);

  // For the swap, p0 and p1 first become '… p0' and '… p1', then 'Basel' and 'Amal'. At no point
  // do two players share a name.
  test.each<[string, Record<string, string>, string[]]>([
    ['two players swap them', { p0: 'Basel', p1: 'Amal' }, ['Basel', 'Amal', 'Carla', 'Dana']],
    [
      'three players pass them round',
      { p0: 'Basel', p1: 'Carla', p2: 'Amal' },
      ['Basel', 'Carla', 'Amal', 'Dana'],
    ],
    [
      'a player takes the old name of another one',
      { p0: 'Basel', p1: 'Zein' },
      ['Basel', 'Zein', 'Carla', 'Dana'],
    ],
    [
      'only their letter case changes',
      { p0: 'AMAL', p1: 'basel' },
      ['AMAL', 'basel', 'Carla', 'Dana'],
    ],
  ])('can be saved when %s', async (_, players, names) => {
    const phone = new Phone();
    const book = await phone.playing('tarneeb');
    await book.rename({ players, teams });
    expect([book.snapshot().problem, namesOf(book)]).toEqual([null, names]);
    // Comparing the whole sheet also shows that no placeholder name was left in the store.
    expect((await phone.stored())[0]).toEqual(sheetOf(book));
  });

  test('are saved together or not at all, and their page stays open until then', async () => {
    const phone = new Phone();
    const book = await phone.playing('tarneeb');
    const { players } = sheetOf(book);
    const rename = async (changed: Record<string, string>, team: string | null = null) => {
      await book.rename({ players: changed, teams: [team, null] });
      return book.snapshot();
    };
    book.showPanel('names');
    const refused = { panel: 'names', sheet: { players } };
    // Both names are new, but they differ only in letter case and so count as the same name.
    expect(await rename({ p0: 'Rana', p1: 'rana' })).toMatchObject({ ...refused, problem: 'name' });
    // Carla keeps her name here, so p0 cannot take it. The valid team name does not save the rest
    // of the request.
    expect(await rename({ p0: 'Carla' }, 'Winners')).toMatchObject({ ...refused, problem: 'name' });
    phone.store.failure = new Error('full');
    expect(await rename({ p0: 'Rana' })).toMatchObject({ ...refused, problem: 'saveFailed' });

    // No name has changed, so nothing is written that could fail.
    expect(await rename({ p0: ' Amal ' })).toMatchObject({ panel: null, problem: null });
    phone.store.failure = null;
    book.showPanel('names');
    expect(await rename({ p0: 'Rana' }, 'Winners')).toMatchObject({
      panel: null,
      sheet: { players: [{ name: 'Rana' }, {}, {}, {}], teams: [{ name: 'Winners' }, {}] },
    });
  });
});

test('with a slow store, open games are still shown with their latest changes', async () => {
  const phone = new Phone();
  await phone.put({ ...newSheet('trix'), id: idOf(1) });
  const book = await phone.open();
  book.resume(idOf(1));
  await book.setKing(2);
  book.roundEditor.openNext();
  // From here on the store is held, so the draft with the contract is still on its way when the
  // players leave the board.
  const release = phone.store.hold();
  book.roundEditor.act({ type: 'contract', contract: 'king' });
  await settle();
  book.roundEditor.leave(true);
  book.leaveBoard();
  // The open games have not been read from the store again yet.
  book.resume(idOf(1));
  // The king was set before the store was held. Resuming from an outdated list would lose that
  // choice.
  expect(sheetOf(book).start).toBe(2);
  book.leaveBoard();
  release();
  await settle();
  // The late save reaches the list of open games, but must not bring the game back onto the
  // screen.
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, sheet: null });
  expect(book.snapshot().open[0].draft).toMatchObject({ step: 'kingTaker' });
});

test('the result of a game is kept in the history and sent to its gathering', async () => {
  const phone = new Phone();
  const book = await phone.playing('other', { mode: 'teams' }, { gathering: 'EVENING1' });
  await record(book, 5, 8);
  await book.endEarly();
  phone.history.failure = new Error('locked');
  await book.keep();
  // The sheet could be confirmed, but the history refused the result. `kept` stays false, so that
  // the players can try again.
  expect(book.snapshot()).toMatchObject({
    kept: false,
    problem: 'hallFailed',
    sheet: { status: 'confirmed' },
  });

  phone.history.failure = null;
  await book.keep();
  expect(book.snapshot()).toMatchObject({ kept: true, problem: null });
  // The sheet leaves the store only now that the history has the result.
  expect(await phone.stored()).toEqual([]);
  const [kept] = await readGameHistory(phone.history);
  // Keeping was tried twice, but the gathering receives the result once.
  expect(phone.posts).toHaveLength(1);
  const [code, night] = phone.posts[0];
  expect(code).toBe('EVENING1');
  // Compares the exact list of keys, so that no other part of the kept game is sent along.
  expect(Object.keys(night).sort()).toEqual(['finishedAt', 'game', 'id', 'players']);
  expect(night).toMatchObject({ id: kept.id, game: 'other' });
  // The first 24 characters of the sheet's id reach up to its last hyphen. Twelve digits for the
  // player complete an id of the usual length, here ending in 2 for the second player.
  expect(night.players[1]).toEqual({
    id: `${sheetOf(book).id.slice(0, 24)}000000000002`,
    name: 'Basel',
    avatarId: kept.players[1].avatarId,
    score: 8,
    place: 1,
  });

  await book.rematch();
  expect(sheetOf(book)).toMatchObject({ status: 'playing', rounds: [], mode: 'teams' });
  await record(book, 1, 2);
  await book.endEarly();
  phone.store.failure = new Error('full');
  const { id } = sheetOf(book);
  await book.rematch();
  // If the new game cannot be stored, the old one stays on the screen and can still be kept.
  expect(book.snapshot()).toMatchObject({ problem: 'saveFailed', sheet: { id, status: 'ended' } });
});

test.each(['next game', 'next start of the app'])(
  'a result that the history could not take reaches it with the %s',
  async (chance) => {
    const phone = new Phone();
    const sheet = played(newSheet('other', { mode: 'teams' }), free(5, 8));
    // A fixed id lets the test recognise this game in the history later.
    const first = { ...sheet, id: '1a2b3c4d-5e6f-4a6b-8c7d-000000000001' };
    await phone.put(first);
    const book = await phone.open();
    book.resume(first.id);
    await book.endEarly();
    phone.history.failure = new Error('locked');
    await book.keep();

    if (chance === 'next game') {
      // The first result is still waiting when the next game begins. Keeping that game must take
      // both results to the history.
      await book.rematch();
      phone.history.failure = null;
      await record(book, 1, 2);
      await book.endEarly();
      await book.keep();
    } else {
      // Closing frees the store, so that the second start can open it and archive what was left
      // behind.
      book.close();
      await settle();
      phone.history.failure = null;
      await phone.open();
    }
    const history = await readGameHistory(phone.history);
    // The history uses the first twelve hex digits of the sheet's id, in capitals and without
    // hyphens: '1a2b3c4d-5e6f' becomes '1A2B3C4D5E6F'.
    expect(history.map(({ id }) => id)).toContain('1A2B3C4D5E6F');
  },
);

test('each press of the back key goes back once, or closes what is open on the page', async () => {
  const phone = new Phone();
  const book = await phone.open();
  let request = 3;
  const press = async () => {
    // Every press has a higher number than the one before, which is how the book tells a new press
    // from one it has seen.
    book.handleBackKey((request += 1), phone.exit);
    await settle();
    return book.snapshot().view.kind;
  };
  // The first number is only a starting point and not a press. Number 4 is the first that leaves
  // the app.
  book.handleBackKey(3, phone.exit);
  expect(phone.exit).not.toHaveBeenCalled();
  await press();
  expect(phone.exit).toHaveBeenCalledTimes(1);

  book.changeSetup(setupFor('other'));
  book.changeSetup({ ...book.snapshot().setup, step: 'players' });
  await press();
  expect(book.snapshot().setup.step).toBe('mode');

  const release = phone.store.hold();
  const playing = book.play();
  // A press while the game is being created neither leaves the setup nor cancels the game.
  expect(await press()).toBe('setup');
  release();
  await playing;
  expect(book.snapshot().view.kind).toBe('play');

  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'points', side: 0, value: 5 });
  await press();
  expect(book.snapshot()).toMatchObject({
    view: { leaving: true },
    entry: { points: [5, null, null, null] },
  });
  // While the question about leaving is open, the back key means staying, so a second press cannot
  // drop the answers.
  await press();
  expect(book.snapshot().view).toMatchObject({ kind: 'entry', leaving: false });
  book.roundEditor.leave(true);
  book.showPanel('menu');
  // The press closes the menu and leaves the board behind it open.
  expect([await press(), book.snapshot().panel]).toEqual(['play', null]);

  await record(book, 5, 0, 0, 0);
  await book.endEarly();
  book.share(true);
  // The share page closes first. Only the next press leaves the ended game, and its result is then
  // in the history without a separate call to keep it.
  await press();
  expect(book.snapshot()).toMatchObject({ sharing: false, sheet: { status: 'ended' } });
  await press();
  expect(phone.exit).toHaveBeenCalledTimes(2);
  expect(await readGameHistory(phone.history)).toHaveLength(1);
});

test('closing the score book still saves the last change, and then frees the store', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'points', side: 0, value: 5 });
  // Closes right after the answer, without waiting for its draft to be saved.
  book.close();
  await settle();
  // A second book can open the store only if the first has let go of it, and it must find the
  // answer there.
  const next = await phone.open();
  expect(next.snapshot().open[0].draft).toMatchObject({ step: 'review' });
});
