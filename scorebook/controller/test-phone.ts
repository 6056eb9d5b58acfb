import type { GatheringEntry } from '@/account/gatherings/records';
import type { NightResult } from '@/contracts/night';
import { deviceStoreOpener } from '@/platform/device-store';
import { MemoryStore } from '@/platform/memory-store';
import { undoneRounds } from '@/scorebook/engine/pile';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { readOpenSheets, writeSheet } from '@/scorebook/engine/storage/sheets';
import { AT, setupFor, type TableOptions } from '@/scorebook/engine/test-sheets';
import { SheetEvenings } from '@/scorebook/evening/sheet-evenings';

import { ScoreBook, type ScoreBookOpening } from './score-book';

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

export const settle = () => new Promise((resolve) => setImmediate(resolve));
export const idOf = (number: number) =>
  `0a1b2c3d-4e5f-4a6b-8c7d-${String(number).padStart(12, '0')}`;
export const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });

export class Phone {
  readonly store = new SlowStore();
  readonly history = new MemoryStore();
  openStore = deviceStoreOpener(this.store, 'score-sheets');
  readonly posts: [string, NightResult][] = [];
  readonly exit = jest.fn();
  now = Date.parse(AT) + 60_000;
  /** The error with which the service refuses each result; null when it accepts them. */
  refusal: Error | null = null;
  /** The service answers after this. */
  answer = Promise.resolve();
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
        await this.answer;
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

export const sheetOf = (book: ScoreBook): ScoreSheet => book.snapshot().sheet!;

/** The numbers of the rounds that can be put back. */
export const offered = (book: ScoreBook) => undoneRounds(sheetOf(book)).map(({ number }) => number);

export async function record(book: ScoreBook, ...points: number[]): Promise<void> {
  book.roundEditor.openNext();
  points.forEach((value, side) => book.roundEditor.act({ type: 'points', side, value }));
  await book.roundEditor.record();
}
