import { InvitationError } from '@/account/gatherings/invitation-error';
import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import type { NightResult } from '@/contracts/night';
import { readGameHistory } from '@/games/history/game-history';
import { entryOf, guest } from '@/gatherings/test-gatherings';
import { deviceStoreOpener } from '@/platform/device-store';
import { MemoryStore } from '@/platform/memory-store';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { MAX_OPEN_SHEETS, readOpenSheets, writeSheet } from '@/scorebook/engine/storage/sheets';
import { SCORE_SHEET_KEY } from '@/scorebook/engine/storage/single-sheet';
import {
  after,
  AT,
  newSheet,
  played,
  setupFor,
  type TableOptions,
} from '@/scorebook/engine/test-sheets';
import { SheetEvenings } from '@/scorebook/sheet-evenings';

import { ScoreBook, type ScoreBookOpening } from './score-book';

jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });

/** A store whose writes wait after `hold`, until the function that it returned is called. */
class SlowStore extends MemoryStore {
  private gate = Promise.resolve();

  hold(): () => void {
    let open = () => {};
    this.gate = new Promise((resolve) => (open = resolve));
    return open;
  }

  override async set(key: string, value: string): Promise<void> {
    await this.gate;
    return super.set(key, value);
  }
}

const settle = () => new Promise((resolve) => setImmediate(resolve));
const idOf = (number: number) => `0a1b2c3d-4e5f-4a6b-8c7d-${String(number).padStart(12, '0')}`;
const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });

class Phone {
  readonly store = new SlowStore();
  readonly history = new MemoryStore();
  openStore = deviceStoreOpener(this.store, 'score-sheets');
  readonly posts: [string, NightResult][] = [];
  readonly exit = jest.fn();
  now = Date.parse(AT) + 60_000;
  /** The error with which the service refuses each result; null when it accepts them. */
  refusal: Error | null = null;
  /** The user's gatherings; null while they cannot be read. */
  gatherings: GatheringEntry[] | null = [];
  /** By how much the phone's clock is slow. */
  slow = 0;
  /** The evenings as the running app knows them. */
  running = this.evenings();
  private ids = 100;

  /** A new object, as each start of the app and each page of a browser has one. */
  evenings(): SheetEvenings {
    return new SheetEvenings({
      store: this.store,
      gatherings: async () => this.gatherings,
      post: async (code, result) => {
        this.posts.push([code, result]);
        if (this.refusal) throw this.refusal;
      },
      now: () => this.now,
      serviceNow: () => this.now + this.slow,
    });
  }

  /** Starts the app anew, after the phone has ended it without a word to its screens. */
  async restart(): Promise<void> {
    this.openStore = deviceStoreOpener(this.store, 'score-sheets');
    this.running = this.evenings();
    await this.running.send();
  }

  async open(visit: Partial<ScoreBookOpening> = {}): Promise<ScoreBook> {
    const book = new ScoreBook(
      {
        openStore: this.openStore,
        openHistory: async () => this.history,
        evenings: this.running,
        now: () => this.now,
        uuid: () => idOf((this.ids += 1)),
      },
      { lang: 'en', gathering: null, backRequest: 3, ...visit },
    );
    book.open();
    await settle();
    return book;
  }

  async put(...sheets: ScoreSheet[]): Promise<void> {
    for (const sheet of sheets) expect(await writeSheet(this.store, sheet)).toEqual({ ok: true });
  }

  /** The open sheets, as the app would read them at its next start. */
  async stored(): Promise<ScoreSheet[]> {
    return (await readOpenSheets(this.store)).sheets.map(({ sheet }) => sheet);
  }

  /** Opens a score book and starts a game in it. */
  async playing(
    game: Parameters<typeof setupFor>[0],
    options?: TableOptions,
    visit?: Partial<ScoreBookOpening>,
  ) {
    const book = await this.open(visit);
    book.changeSetup(setupFor(game, options));
    await book.play();
    expect(book.snapshot()).toMatchObject({ view: { kind: 'play' }, problem: null });
    return book;
  }
}

const sheetOf = (book: ScoreBook): ScoreSheet => book.snapshot().sheet!;

async function record(book: ScoreBook, ...points: number[]): Promise<void> {
  book.enterNext();
  points.forEach((value, side) => book.act({ type: 'points', side, value }));
  await book.record();
}

test('a game that was confirmed but not archived is archived when the score book opens', async () => {
  const phone = new Phone();
  const ended = after(played(newSheet('other'), free(5, 1, 2, 3)), { type: 'endEarly' });
  const kept = { ...after(ended, { type: 'confirm' }), id: idOf(1) };
  await phone.put(newSheet('trix'), kept);

  const book = await phone.open({ gathering: 'EVENING1' });
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, last: { id: kept.id } });
  expect(book.snapshot().open.map(({ game }) => game)).toEqual(['trix']);
  expect(await phone.stored()).toHaveLength(1);
  expect(await readGameHistory(phone.history)).toHaveLength(1);
  expect(phone.posts).toEqual([]);
});

test('the players can go on when the store is in use, broken or unreadable', async () => {
  const held = new Phone();
  const holder = await held.openStore();
  const waiting = await held.open();
  await jest.advanceTimersByTimeAsync(300);
  await settle();
  expect(waiting.snapshot().view).toEqual({ kind: 'error', error: 'in_use' });
  waiting.load();
  await settle();
  holder.release();
  await jest.advanceTimersByTimeAsync(300);
  await settle();
  expect(waiting.snapshot().view.kind).toBe('setup');

  const broken = new Phone();
  broken.store.failure = new Error('locked');
  const unsaved = await broken.open();
  expect(unsaved.snapshot().view).toEqual({ kind: 'error', error: 'unavailable' });
  unsaved.playUnsaved();
  unsaved.changeSetup(setupFor('other'));
  await unsaved.play();
  await record(unsaved, 4, 3, 2, 1);
  expect(sheetOf(unsaved).rounds).toHaveLength(1);
  unsaved.leaveBoard();
  expect(unsaved.snapshot().view.kind).toBe('leaveUnsaved');
  unsaved.back(broken.exit);
  await unsaved.endEarly();
  expect(await unsaved.keep()).toMatchObject({ status: 'confirmed' });
  expect(await readGameHistory(broken.history)).toHaveLength(1);

  const damaged = new Phone();
  const other = newSheet('other');
  await writeSheet(damaged.store, other);
  damaged.store.entries.set(`score-sheet.sheet.${other.id}.v1`, '{');
  expect((await damaged.open()).snapshot()).toMatchObject({
    view: { kind: 'setup' },
    open: [],
    unreadable: true,
  });

  const old = new Phone();
  old.store.entries.set(SCORE_SHEET_KEY, 'no sheet');
  const fresh = await old.open();
  expect(fresh.snapshot().view).toEqual({ kind: 'error', error: 'unreadable' });
  await fresh.startFresh();
  expect(fresh.snapshot().view.kind).toBe('setup');
  fresh.close();
  await settle();
  expect((await old.open()).snapshot().view.kind).toBe('setup');
});

test('a game is not created without a dealer or beyond the limit of open games, nor twice by a double tap', async () => {
  const phone = new Phone();
  const book = await phone.open();
  book.changeSetup({ ...setupFor('tarneeb'), startId: 'p9' });
  await book.play();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, problem: 'startMissing' });

  book.changeSetup(setupFor('tarneeb'));
  await Promise.all([book.play(), book.play()]);
  expect(await phone.stored()).toHaveLength(1);

  for (let number = 1; number < MAX_OPEN_SHEETS; number += 1) {
    await phone.put({ ...newSheet('other'), id: idOf(number) });
  }
  book.leaveBoard();
  await settle();
  expect(book.snapshot().open).toHaveLength(MAX_OPEN_SHEETS);
  book.changeSetup(setupFor('other'));
  await book.play();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, problem: 'openFull' });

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

  book.enterAgain(first.id);
  expect(book.snapshot().view).toMatchObject({ editing: { id: first.id, number: 1 } });
  book.act({ type: 'points', side: 0, value: 9 });
  await book.record();
  expect(sheetOf(book)).toMatchObject({
    draft: null,
    rounds: [{ facts: { points: [9, 0, 0, 0] } }, {}],
  });

  await book.undo();
  expect(book.snapshot().undone).toEqual({ record: second, number: 2 });
  expect((await phone.stored())[0].rounds).toHaveLength(1);
  await book.redo();
  expect(sheetOf(book).rounds[1]).toEqual(second);
  expect(book.snapshot().undone).toBeNull();

  await book.undo();
  jest.advanceTimersByTime(8_000);
  expect(book.snapshot().undone).toBeNull();

  await book.endEarly();
  expect(sheetOf(book).status).toBe('ended');
  await book.reopen();
  phone.store.failure = new Error('full');
  await book.endEarly();
  expect(book.snapshot()).toMatchObject({ problem: 'saveFailed', sheet: { status: 'playing' } });
});

test('when an undone round cannot be put back, the players can try again', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  await record(book, 5, 0, 0, 0);
  await book.undo();
  phone.store.failure = new Error('full');
  await book.redo();
  expect(book.snapshot()).toMatchObject({ problem: 'saveFailed', undone: { number: 1 } });
  phone.store.failure = null;
  await book.redo();
  expect(sheetOf(book).rounds).toHaveLength(1);
});

describe('names', () => {
  const teams: [null, null] = [null, null];
  const namesOf = (book: ScoreBook) => sheetOf(book).players.map(({ name }) => name);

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
    expect(await rename({ p0: 'Rana', p1: 'rana' })).toMatchObject({ ...refused, problem: 'name' });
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

test('a half entered round is saved, so that the players can continue it later', async () => {
  const phone = new Phone();
  const book = await phone.playing('trix');
  book.enterNext();
  book.act({ type: 'contract', contract: 'king' });
  book.entryBack();
  book.entryBack();
  await settle();
  expect([book.snapshot().view.kind, sheetOf(book).draft]).toEqual(['play', null]);

  book.enterNext();
  book.act({ type: 'contract', contract: 'king' });
  book.leaveEntry();
  expect(book.snapshot().view).toMatchObject({ leaving: true });
  book.leaveEntry(true);
  await settle();
  expect((await phone.stored())[0].draft).toMatchObject({ step: 'kingTaker' });
  book.enterNext();
  expect(book.snapshot().entry).toMatchObject({ contract: 'king' });
});

describe('going back from a round', () => {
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
    book.enterNext();
    answers.forEach((answer) => book.act(answer));
    const { entry } = book.snapshot();
    book.entryBack();
    expect(book.snapshot()).toMatchObject({ view: { leaving: true }, entry });
    book.leaveEntry(true);
    await settle();
    expect((await phone.stored())[0].draft).toMatchObject({ facts: entry });

    book.enterNext();
    expect(book.snapshot().entry).toEqual(entry);
    book.clearList();
    expect(book.snapshot()).toMatchObject({ view: { leaving: false }, entry: cleared ?? entry! });
  });

  test('to another way of entering a contract finds the answers that were given there', async () => {
    const book = await new Phone().playing('trix');
    const counts = () => {
      const { entry } = book.snapshot();
      return entry?.kind === 'trix' && entry.counts;
    };
    book.enterNext();
    book.act({ type: 'contract', contract: 'tricks' });
    book.act({ type: 'rest', seat: 1 });
    book.act({ type: 'typed', on: true });
    expect(counts()).toEqual([null, null, null, null]);
    book.act({ type: 'typed', on: false });
    expect(counts()).toEqual([0, 13, 0, 0]);

    book.act({ type: 'typed', on: true });
    book.clearList();
    book.act({ type: 'contract', contract: 'tricks' });
    book.act({ type: 'typed', on: true });
    book.act({ type: 'typed', on: false });
    expect(counts()).toEqual([null, null, null, null]);
  });

  test('asks about a correction only if something was changed', async () => {
    const book = await new Phone().playing('other');
    await record(book, 45, 0, 0, 0);
    const [{ id }] = sheetOf(book).rounds;
    book.enterAgain(id);
    book.entryBack();
    expect(book.snapshot().view.kind).toBe('play');

    book.enterAgain(id);
    book.act({ type: 'points', side: 0, value: 54 });
    book.entryBack();
    expect(book.snapshot()).toMatchObject({
      view: { editing: { id }, leaving: true },
      entry: { points: [54, 0, 0, 0] },
    });
    book.leaveEntry(true);
    expect(sheetOf(book)).toMatchObject({
      draft: null,
      rounds: [{ facts: { points: [45, 0, 0, 0] } }],
    });
  });
});

test('answers given while a round is being saved do not become part of the next round', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  book.enterNext();
  book.act({ type: 'points', side: 0, value: 5 });
  await settle();
  const release = phone.store.hold();
  const recorded = book.record();
  await settle();
  book.act({ type: 'points', side: 1, value: 6 });
  release();
  await recorded;
  await settle();
  expect(sheetOf(book)).toMatchObject({
    draft: null,
    rounds: [{ facts: { points: [5, 0, 0, 0] } }],
  });
});

test('with a slow store, open games are still shown with their latest changes', async () => {
  const phone = new Phone();
  await phone.put({ ...newSheet('trix'), id: idOf(1) });
  const book = await phone.open();
  book.resume(idOf(1));
  await book.setKing(2);
  book.enterNext();
  const release = phone.store.hold();
  book.act({ type: 'contract', contract: 'king' });
  await settle();
  book.leaveEntry(true);
  book.leaveBoard();
  // The open games have not been read from the store again yet.
  book.resume(idOf(1));
  expect(sheetOf(book).start).toBe(2);
  book.leaveBoard();
  release();
  await settle();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'setup' }, sheet: null });
  expect(book.snapshot().open[0].draft).toMatchObject({ step: 'kingTaker' });
});

test('forty-one: bids can be saved and changed, and a redeal recorded and undone', async () => {
  const book = await new Phone().playing('fortyone');
  book.enterNext();
  [3, 3, 3, 3].forEach((value, seat) => book.act({ type: 'count', seat, value }));
  await book.saveBids([3, 3, 3, 3]);
  expect(sheetOf(book)).toMatchObject({ pending: { bids: [3, 3, 3, 3] }, draft: null });
  await book.reviseBids();
  expect(book.snapshot()).toMatchObject({ view: { kind: 'entry' }, entry: { bids: [3, 3, 3, 3] } });
  // The dealer, at seat 0, bids last, so that bid is cleared first.
  book.entryBack();
  expect(book.snapshot().entry).toMatchObject({ bids: [null, 3, 3, 3] });
  await book.redeal('bidsTooLow', [1, 1, 1, 1]);
  expect(book.snapshot()).toMatchObject({
    view: { kind: 'play' },
    sheet: { rounds: [{ kind: 'redeal' }] },
  });
  await book.undo();
  expect(book.snapshot().undone?.number).toBe(0);
});

test('the result of a game is kept in the history and sent to its gathering', async () => {
  const phone = new Phone();
  const book = await phone.playing('other', { mode: 'teams' }, { gathering: 'EVENING1' });
  await record(book, 5, 8);
  await book.endEarly();
  phone.history.failure = new Error('locked');
  await book.keep();
  expect(book.snapshot()).toMatchObject({
    kept: false,
    problem: 'hallFailed',
    sheet: { status: 'confirmed' },
  });

  phone.history.failure = null;
  await book.keep();
  expect(book.snapshot()).toMatchObject({ kept: true, problem: null });
  expect(await phone.stored()).toEqual([]);
  const [kept] = await readGameHistory(phone.history);
  expect(phone.posts).toHaveLength(1);
  const [code, night] = phone.posts[0];
  expect(code).toBe('EVENING1');
  expect(Object.keys(night).sort()).toEqual(['finishedAt', 'game', 'id', 'players']);
  expect(night).toMatchObject({ id: kept.id, game: 'other' });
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
  expect(book.snapshot()).toMatchObject({ problem: 'saveFailed', sheet: { id, status: 'ended' } });
});

test.each(['next game', 'next start of the app'])(
  'a result that the history could not take reaches it with the %s',
  async (chance) => {
    const phone = new Phone();
    const sheet = played(newSheet('other', { mode: 'teams' }), free(5, 8));
    const first = { ...sheet, id: '1a2b3c4d-5e6f-4a6b-8c7d-000000000001' };
    await phone.put(first);
    const book = await phone.open();
    book.resume(first.id);
    await book.endEarly();
    phone.history.failure = new Error('locked');
    await book.keep();

    if (chance === 'next game') {
      await book.rematch();
      phone.history.failure = null;
      await record(book, 1, 2);
      await book.endEarly();
      await book.keep();
    } else {
      book.close();
      await settle();
      phone.history.failure = null;
      await phone.open();
    }
    const history = await readGameHistory(phone.history);
    expect(history.map(({ id }) => id)).toContain('1A2B3C4D5E6F');
  },
);

describe('the evening of a game', () => {
  /** Opens the score book, plays the open game or a rematch to its end, and keeps the result. */
  async function finish(phone: Phone, visit?: Partial<ScoreBookOpening>, rematch = false) {
    const book = await phone.open(visit);
    if (rematch) await book.rematch();
    else book.resume(book.snapshot().open[0].id);
    await record(book, 5, 8);
    await book.endEarly();
    await book.keep();
    await settle();
    return book;
  }

  async function begun(visit?: Partial<ScoreBookOpening>): Promise<Phone> {
    const phone = new Phone();
    const book = await phone.playing('other', { mode: 'teams' }, visit);
    book.close();
    await settle();
    return phone;
  }

  const evening = { gathering: 'EVENING1' };
  const codes = ({ posts }: Phone) => posts.map(([code]) => code);

  const HOUR = 3_600_000;
  const [amal, basel] = [guest(1, { name: 'Amal', isHost: true }), guest(2, { name: 'Basel' })];

  /** A gathering that begins this many hours before the game ends. The user is its host. */
  function visit(code: string, hours: number, change: Partial<Gathering> = {}): GatheringEntry {
    const at = (since: number) => new Date(Date.parse(AT) + since * HOUR).toISOString();
    const guests = [amal, basel];
    const times = { startsAt: at(-hours), endsAt: at(12 - hours) };
    return entryOf({ code, ...times, isHost: true, myGuestId: amal.id, guests, ...change });
  }

  const tonight = visit('TONIGHT1', 2);
  const lastWeek = visit('LASTWEEK', 7 * 24 + 2);
  const asGuest = { isHost: false, myGuestId: basel.id };
  const [onPage, fromHome] = [(gathering: string) => ({ gathering }), {}];

  test.each<[string, GatheringEntry[], [object, object], string[]]>([
    ['opened from home', [tonight, lastWeek], [fromHome, fromHome], ['TONIGHT1']],
    [
      'left open last week',
      [tonight, lastWeek],
      [onPage('LASTWEEK'), onPage('LASTWEEK')],
      ['TONIGHT1'],
    ],
    [
      'opened from the page of a later day',
      [tonight, visit('TOMORROW', -20)],
      [onPage('TOMORROW'), fromHome],
      ['TONIGHT1'],
    ],
    [
      'played after a visit in the afternoon',
      [tonight, visit('COFFEE22', 6)],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played by a guest and the host',
      [visit('TONIGHT1', 2, asGuest)],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played by two of three namesakes',
      [
        visit('TONIGHT1', 2, {
          guests: [guest(3, { name: 'Amal' }), guest(4, { name: 'AMAL' }), basel],
        }),
      ],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played at home, with nobody else from the evening',
      [visit('TONIGHT1', 2, { guests: [amal, guest(3)] })],
      [fromHome, fromHome],
      [],
    ],
    [
      'played at home, by somebody who has not come',
      [
        visit('TONIGHT1', 2, {
          ...asGuest,
          guests: [amal, { ...basel, status: 'maybe' }, guest(3, { name: 'Carla' })],
        }),
      ],
      [fromHome, fromHome],
      [],
    ],
    [
      'played after the host has closed the evening',
      [visit('TONIGHT1', 2, { closed: true })],
      [fromHome, fromHome],
      [],
    ],
    [
      'played during two evenings at once',
      [tonight, visit('TONIGHT2', 1)],
      [fromHome, fromHome],
      [],
    ],
    [
      'opened from the page of one of two evenings at once',
      [tonight, visit('TONIGHT2', 1)],
      [onPage('TONIGHT1'), fromHome],
      ['TONIGHT1'],
    ],
    ['played before any evening begins', [visit('TONIGHT1', -1)], [fromHome, fromHome], []],
    ['opened from a page, without an evening', [], [onPage('LASTWEEK'), fromHome], ['LASTWEEK']],
    [
      'resumed from another page, without an evening',
      [],
      [onPage('LASTWEEK'), onPage('TONIGHT1')],
      ['TONIGHT1'],
    ],
  ])('is the one at which it ends: %s', async (_, gatherings, [first, last], expected) => {
    const phone = await begun(first);
    phone.gatherings = gatherings;
    await finish(phone, last);
    expect(codes(phone)).toEqual(expected);
  });

  test('is that of a rematch only while it goes on', async () => {
    const phone = await begun(onPage('TONIGHT1'));
    phone.gatherings = [tonight];
    (await finish(phone)).close();
    await settle();
    (await finish(phone, {}, true)).close();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'TONIGHT1']);
    phone.now += 24 * HOUR;
    await finish(phone, {}, true);
    expect(phone.posts).toHaveLength(2);
  });

  test('is found when the phone is connected again, by the time of the game and the clock of the service', async () => {
    const phone = await begun();
    phone.gatherings = null;
    phone.slow = 24 * HOUR;
    await finish(phone);
    expect(phone.posts).toEqual([]);
    phone.now += 20 * HOUR;
    phone.gatherings = [tonight, visit('TOMORROW', -22), visit('NEXTWEEK', -42)];
    await phone.restart();
    expect(codes(phone)).toEqual(['TOMORROW']);
  });

  test('stays the same when it is closed before the players keep the result, or when they correct it later', async () => {
    const phone = await begun();
    phone.gatherings = [tonight];
    await end(phone);
    await settle();
    phone.gatherings = [visit('TONIGHT1', 2, { closed: true }), visit('NEXT2222', 0)];
    await phone.restart();
    expect(codes(phone)).toEqual(['TONIGHT1']);

    const book = await phone.open(onPage('NEXT2222'));
    book.resume(book.snapshot().open[0].id);
    for (const points of [1, 2]) {
      await book.reopen();
      await record(book, points, 2);
      await book.endEarly();
    }
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'TONIGHT1']);
  });

  test('is found anew for what an earlier version has not sent yet, and stays for what it has', async () => {
    const phone = await begun(onPage('LASTWEEK'));
    await end(phone);
    await settle();
    const key = 'score-sheet.evenings.v1';
    const [{ sheet, result }] = JSON.parse(phone.store.entries.get(key)!);
    const old = { sheet, gathering: 'LASTWEEK', result, keptAt: phone.now };
    phone.gatherings = [tonight];
    phone.store.entries.set(key, JSON.stringify([{ ...old, sent: false }]));
    await phone.restart();
    expect(codes(phone)).toEqual(['TONIGHT1']);

    phone.store.entries.set(key, JSON.stringify([{ ...old, sent: true }]));
    await phone.restart();
    const book = await phone.open();
    book.resume(sheet);
    await book.reopen();
    await book.endEarly();
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'LASTWEEK']);
  });

  test('is found by the user, who bears another name there, in a game that an earlier version has begun', async () => {
    const phone = new Phone();
    const book = await phone.open(onPage('LASTWEEK'));
    const setup = setupFor('other', { mode: 'teams' });
    const [owner, ...others] = setup.players;
    book.changeSetup({ ...setup, players: [{ ...owner!, me: true }, ...others] });
    await book.play();
    book.close();
    await settle();
    const key = 'score-sheet.evenings.v1';
    const [{ me, ...old }] = JSON.parse(phone.store.entries.get(key)!);
    phone.store.entries.set(key, JSON.stringify([old]));
    phone.gatherings = [visit('TONIGHT1', 2, { guests: [{ ...amal, name: 'Mum' }, basel] })];
    await phone.restart();
    await finish(phone);
    expect(codes(phone)).toEqual(['TONIGHT1']);
  });

  test('gets a result later, and only once, if it could not be sent at first', async () => {
    const phone = await begun(evening);
    phone.refusal = new InvitationError('network');
    await finish(phone);
    await phone.evenings().send();
    expect(phone.posts).toHaveLength(2);

    phone.refusal = null;
    const pages = [phone.evenings(), phone.evenings()];
    for (const page of [...pages, ...pages]) await page.send();
    expect(phone.posts).toHaveLength(3);
    expect(new Set(phone.posts.map((post) => JSON.stringify(post))).size).toBe(1);
  });

  test('gets no result any more once the gathering is gone, or after a week of refusals', async () => {
    const gone = await begun(evening);
    // Without the code "not_found", the answer may come from a proxy while the service restarts.
    gone.refusal = new InvitationError('http', 404);
    await finish(gone);
    gone.refusal = new InvitationError('http', 404, 'not_found');
    await gone.evenings().send();
    await gone.evenings().send();
    expect(gone.posts).toHaveLength(2);

    const refused = await begun(evening);
    // The player has signed in to another account, which was not invited.
    refused.refusal = new InvitationError('http', 403, 'not_coming');
    await finish(refused);
    const page = refused.evenings();
    // Each change of screen tries to send the results again.
    for (let screen = 0; screen < 5; screen += 1) await page.send();
    expect(refused.posts).toHaveLength(2);
    refused.now += 3_600_000;
    await page.send();
    expect(refused.posts).toHaveLength(3);
    refused.now += 7 * 24 * 3_600_000;
    await page.send();
    await refused.evenings().send();
    expect(refused.posts).toHaveLength(3);
  });

  /** Plays the open game to its end, and shows who has won. */
  async function end(phone: Phone): Promise<ScoreBook> {
    const book = await phone.open();
    book.resume(book.snapshot().open[0].id);
    await record(book, 5, 8);
    await book.endEarly();
    return book;
  }

  test.each<[string, (book: ScoreBook) => unknown, number]>([
    ['from the end of a game', () => undefined, 1],
    ['while the players keep the result', (book) => book.keep(), 1],
    ['while the players take back the end of the game', (book) => book.reopen(), 0],
  ])(
    'misses no result and gets none twice when a link leads away %s',
    async (_, lastTap, results) => {
      const phone = await begun(evening);
      const book = await end(phone);
      await phone.running.send();
      expect(phone.posts).toEqual([]);
      void lastTap(book);
      book.close();
      await settle();
      expect(await readGameHistory(phone.history)).toHaveLength(results);
      await phone.restart();
      expect(phone.posts).toHaveLength(results);
    },
  );

  test('gets the result if the app was ended while it showed it, and another one if the game goes on', async () => {
    const phone = await begun(evening);
    await end(phone);
    await phone.restart();
    await phone.restart();
    const book = await phone.open();
    book.resume(book.snapshot().open[0].id);
    expect(phone.posts).toHaveLength(1);

    await book.reopen();
    await record(book, 2, 2);
    await book.endEarly();
    await book.keep();
    await phone.restart();
    expect(phone.posts.map(([, { id, players }]) => [id, players[0].score])).toEqual([
      [phone.posts[0][1].id, 5],
      [phone.posts[0][1].id, 7],
    ]);
  });

  test('gets the result even if the players keep it long after the end of the game', async () => {
    const phone = await begun(evening);
    const [sheet] = await phone.stored();
    await phone.put(after(played(sheet, free(5, 8)), { type: 'endEarly' }));
    phone.now += 14 * 24 * 3_600_000;
    const book = await phone.open();
    book.resume(sheet.id);
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['EVENING1']);
  });

  test('gets the result even if the app was closed while the players kept it', async () => {
    const phone = await begun(evening);
    const [sheet] = await phone.stored();
    await phone.put(after(played(sheet, free(5, 8)), { type: 'endEarly' }, { type: 'confirm' }));
    await phone.open();
    await settle();
    expect(codes(phone)).toEqual(['EVENING1']);
  });
});

test('each press of the back key goes back once, or closes what is open on the page', async () => {
  const phone = new Phone();
  const book = await phone.open();
  let request = 3;
  const press = async () => {
    book.handleBackKey((request += 1), phone.exit);
    await settle();
    return book.snapshot().view.kind;
  };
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
  expect(await press()).toBe('setup');
  release();
  await playing;
  expect(book.snapshot().view.kind).toBe('play');

  book.enterNext();
  book.act({ type: 'points', side: 0, value: 5 });
  await press();
  expect(book.snapshot()).toMatchObject({
    view: { leaving: true },
    entry: { points: [5, null, null, null] },
  });
  await press();
  expect(book.snapshot().view).toMatchObject({ kind: 'entry', leaving: false });
  book.leaveEntry(true);
  book.showPanel('menu');
  expect([await press(), book.snapshot().panel]).toEqual(['play', null]);

  await record(book, 5, 0, 0, 0);
  await book.endEarly();
  book.share(true);
  await press();
  expect(book.snapshot()).toMatchObject({ sharing: false, sheet: { status: 'ended' } });
  await press();
  expect(phone.exit).toHaveBeenCalledTimes(2);
  expect(await readGameHistory(phone.history)).toHaveLength(1);
});

test('closing the score book still saves the last change, and then frees the store', async () => {
  const phone = new Phone();
  const book = await phone.playing('other');
  book.enterNext();
  book.act({ type: 'points', side: 0, value: 5 });
  book.close();
  await settle();
  const next = await phone.open();
  expect(next.snapshot().open[0].draft).toMatchObject({ step: 'review' });
});
