import type { Locale } from '@/contracts/locales';
import type { NightResult } from '@/contracts/night';
import { readGameHistory, saveGameResult } from '@/games/history/game-history';
import type { DeviceStoreHandle } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';
import type { Changed, SheetAction } from '@/scorebook/engine/actions/action';
import { applySheet } from '@/scorebook/engine/actions/apply';
import { createSheet } from '@/scorebook/engine/setup/create-sheet';
import { emptySetup, type SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { keepScoreSheetOnce } from '@/scorebook/engine/storage/keep-once';
import { discardSheet } from '@/scorebook/engine/storage/open-list';
import { scoreSheetResult } from '@/scorebook/engine/storage/result';
import {
  archiveSheet,
  readLastSheet,
  readOpenSheets,
  writeSheet,
} from '@/scorebook/engine/storage/sheets';
import { discardUnreadable } from '@/scorebook/engine/storage/single-sheet';
import type { SheetEvenings } from '@/scorebook/sheet-evenings';

import { applyAll } from './changes';
import { nightResultOf } from './night-result';
import { openWhenFree, storeErrorOf } from './open-store';
import { type Problem, setupProblem } from './problem';
import type { ScoreBookState } from './state';

export type ScoreBookPorts = {
  openStore(): Promise<DeviceStoreHandle>;
  openHistory(): Promise<KeyValueStore>;
  evenings: SheetEvenings;
  now(): number;
  uuid(): string;
};

/** From where the score book was opened, and in which language. */
export type ScoreBookOpening = {
  lang: Locale;
  /** The code of the gathering that the score book was opened from, or null. */
  gathering: string | null;
  backRequest: number;
};

type Build = (sheet: ScoreSheet, at: string) => SheetAction[] | null;
type After = (sheet: ScoreSheet) => Partial<ScoreBookState>;

const NO_GAME_STATE = { entry: null, kept: false, undone: null, problem: null, panel: null };

/**
 * Holds the open score sheets of this device. Changes run one after the other. Each is stored
 * before it is shown, unless the device's store cannot be used.
 */
export abstract class SheetKeeper extends Observable<ScoreBookState> {
  protected isOpen = false;
  private readonly queue = new OperationChain();
  private handle: DeviceStoreHandle | null = null;
  private lang: Locale;

  constructor(
    protected readonly ports: ScoreBookPorts,
    protected readonly visit: ScoreBookOpening,
  ) {
    super({
      ...NO_GAME_STATE,
      view: { kind: 'loading' },
      sheet: null,
      last: null,
      open: [],
      unreadable: false,
      history: [],
      setup: emptySetup(visit.gathering === null ? 'games' : 'gathering'),
      busy: false,
      unsaved: false,
      sharing: false,
    });
    this.lang = visit.lang;
  }

  /**
   * Sets the language in which results are written. It matters for a team without a name, which is
   * called by its members, as in "Sami & Lina".
   */
  setLanguage(lang: Locale): void {
    this.lang = lang;
  }

  open(): void {
    this.isOpen = true;
    this.load();
  }

  close(): void {
    this.isOpen = false;
    // Queued, so that changes already asked for still reach the store.
    void this.queue.run(async () => {
      // A link has led away from a finished game, without a tap on one of its buttons.
      if (this.snapshot().sheet?.status === 'ended') await this.keepResult();
      this.handle?.release();
      this.handle = null;
    });
  }

  load(): void {
    this.change({ view: { kind: 'loading' } });
    void this.queue.run(async () => {
      if (!this.isOpen) return;
      try {
        this.handle ??= await openWhenFree(this.ports.openStore);
        await this.read(this.handle.store);
      } catch (error) {
        this.change({ view: { kind: 'error', error: storeErrorOf(error) } });
      }
    });
  }

  private async read(store: KeyValueStore): Promise<void> {
    const [{ sheets, legacy, unreadable }, last] = await Promise.all([
      readOpenSheets(store),
      readLastSheet(store).catch(() => null),
    ]);
    if (unreadable > 0) this.change({ unreadable: true });
    if (last?.kind === 'sheet') {
      this.change({ last: last.sheet });
      await this.intoHall(last.sheet);
    }
    if (legacy) {
      this.change({ view: { kind: 'error', error: 'unreadable' } });
      return;
    }
    const all = sheets.map(({ sheet }) => sheet);
    // These games were confirmed but not archived: the app was closed in between, or the store
    // failed.
    for (const sheet of all.filter(isKept)) await this.archive(sheet);
    this.change({ open: all.filter((sheet) => !isKept(sheet)) });
    this.showSetup();
  }

  /**
   * Closes the current sheet and shows the setup of a new game. Also reads the open games again,
   * unless games are kept in memory only.
   */
  startSetup(): void {
    this.showSetup();
    const isShown = this.whileShown();
    const read = async () => {
      if (!this.handle || this.snapshot().unsaved) return;
      const { sheets, unreadable } = await readOpenSheets(this.handle.store);
      const open = sheets.map(({ sheet }) => sheet).filter((sheet) => !isKept(sheet));
      if (isShown()) this.change({ open });
      // Stays set until the players leave: the next reading does not find the unreadable sheets any
      // more, as they are off the list by then.
      if (unreadable > 0) this.change({ unreadable: true });
    };
    // If reading fails, the open games stay as they were last known.
    void this.queue.run(read).catch(() => undefined);
  }

  private showSetup(): void {
    const { origin } = this.snapshot().setup;
    this.change({
      ...NO_GAME_STATE,
      sheet: null,
      setup: emptySetup(origin),
      view: { kind: 'setup' },
    });
    void this.readHistory().catch(() => undefined);
  }

  private async readHistory(): Promise<void> {
    const isShown = this.whileShown();
    const history = await readGameHistory(await this.ports.openHistory());
    if (isShown()) this.change({ history });
  }

  private whileShown(): () => boolean {
    const { view } = this.snapshot();
    return () => this.snapshot().view === view;
  }

  /** Runs an operation, unless another one is still running: a double tap must not start two. */
  private async whileBusy<T>(operation: () => Promise<T>): Promise<T | null> {
    if (this.snapshot().busy) return null;
    this.change({ busy: true });
    try {
      return await this.queue.run(operation);
    } finally {
      this.change({ busy: false });
    }
  }

  private refuse(problem: Problem): null {
    this.change({ problem });
    return null;
  }

  /**
   * Creates a sheet and opens it. `before` is the game that a rematch follows: the new game may
   * belong to the same evening.
   */
  protected create(setup: SheetSetupState, before?: ScoreSheet): Promise<unknown> {
    return this.whileBusy(async () => {
      const created = createSheet(setup, { id: this.ports.uuid(), at: this.now() });
      if (!created.ok) return this.refuse(setupProblem(setup, created.error));
      const { sheet } = created;
      const problem = await this.write(sheet);
      if (problem) return this.refuse(problem);
      const { evenings } = this.ports;
      const evening =
        this.visit.gathering ?? (before && (await evenings.eveningOfRematch(before.id)));
      if (evening) await evenings.join(sheet.id, evening);
      this.change({ ...NO_GAME_STATE, sheet, view: { kind: 'play' } });
    });
  }

  /** Shows one of the open games again. */
  resume(id: string): void {
    const sheet = this.snapshot().open.find((one) => one.id === id);
    if (sheet) this.change({ ...NO_GAME_STATE, sheet, view: { kind: 'play' } });
  }

  discard(id: string): Promise<unknown> {
    return this.whileBusy(async () => {
      try {
        if (this.handle) await discardSheet(this.handle.store, id);
        await this.ports.evenings.leave(id);
        this.change({ open: this.snapshot().open.filter((one) => one.id !== id) });
      } catch {
        this.refuse('saveFailed');
      }
    });
  }

  async startFresh(): Promise<void> {
    await this.whileBusy(async () => {
      if (this.handle) await discardUnreadable(this.handle.store).catch(() => false);
    });
    this.startSetup();
  }

  playUnsaved(): void {
    this.change({ unsaved: true });
    this.startSetup();
  }

  /**
   * Applies all the actions that `build` returns to the current sheet, or none. Resolves to null if
   * they were not applied, or if the players have opened another game meanwhile.
   */
  protected edit(build: Build, after: After = () => ({})): Promise<Changed | null> {
    const id = this.snapshot().sheet?.id;
    return this.whileBusy(() =>
      this.apply(id, build, {
        after: (sheet) => ({ problem: null, ...after(sheet) }),
        refused: (problem) => this.refuse(problem),
      }),
    );
  }

  /**
   * Works like `edit`, but in the background: the buttons stay enabled, and a refused action shows
   * no message.
   */
  protected editQuietly(build: Build): void {
    const id = this.snapshot().sheet?.id;
    void this.queue.run(() =>
      this.apply(id, build, { after: () => ({}), refused: () => undefined }),
    );
  }

  private async apply(
    id: string | undefined,
    build: Build,
    { after, refused }: { after: After; refused: (problem: Problem) => void },
  ): Promise<Changed | null> {
    const isCurrentSheet = () => this.snapshot().sheet?.id === id;
    const { sheet } = this.snapshot();
    if (!sheet || !isCurrentSheet()) return null;
    const actions = build(sheet, this.now());
    if (!actions) return null;
    const changed = applyAll(sheet, actions);
    if (!changed.ok) {
      refused(changed.error);
      return null;
    }
    const problem = changed.sheet === sheet ? null : await this.write(changed.sheet);
    if (problem) return this.refuse(problem);
    if (changed.sheet.endedAt !== sheet.endedAt) await this.noteEnd(changed.sheet);
    // The players may have opened another game while this one was being stored.
    if (!isCurrentSheet()) return null;
    this.change({ sheet: changed.sheet, ...after(changed.sheet) });
    return changed;
  }

  private async write(sheet: ScoreSheet): Promise<Problem | null> {
    if (this.snapshot().unsaved) return null;
    const written = this.handle && (await writeSheet(this.handle.store, sheet));
    if (!written?.ok) return written?.error === 'storage_full' ? 'openFull' : 'saveFailed';
    const open = this.snapshot().open.map((one) => (one.id === sheet.id ? sheet : one));
    this.change({ open });
    return null;
  }

  /**
   * Confirms a finished game, whose rounds can then no longer be changed, and archives it. Resolves
   * to the confirmed sheet, or to null when it could not be confirmed.
   */
  keep(): Promise<ScoreSheet | null> {
    return this.whileBusy(() => this.keepResult());
  }

  private async keepResult(): Promise<ScoreSheet | null> {
    const { sheet } = this.snapshot();
    if (!sheet || sheet.status === 'playing') return null;
    await this.joinEvening(sheet);
    const kept = await this.confirm(sheet);
    if (!kept) return this.refuse('saveFailed');
    const inHistory = await this.archive(kept);
    this.change({ sheet: kept, kept: inHistory, problem: inHistory ? null : 'hallFailed' });
    return kept;
  }

  private async confirm(sheet: ScoreSheet): Promise<ScoreSheet | null> {
    if (isKept(sheet)) return sheet;
    const confirmed = applySheet(sheet, { type: 'confirm', at: this.now() });
    if (!confirmed.ok || (await this.write(confirmed.sheet))) return null;
    return confirmed.sheet;
  }

  /**
   * Puts a confirmed sheet into the history and takes it off the open games. Resolves to whether
   * the history has it.
   */
  private async archive(sheet: ScoreSheet): Promise<boolean> {
    const { last, unsaved } = this.snapshot();
    // The store keeps only the sheet that was archived last. If the previous one has not reached
    // the history yet, this is the last chance.
    if (last && last.id !== sheet.id) await this.intoHall(last);
    const inHistory = await this.intoHall(sheet);
    await this.tellEvening(sheet);
    // If this fails, the store may still list the sheet as open. It is then archived when the score
    // book is next opened.
    if (this.handle && !unsaved) await archiveSheet(this.handle.store, sheet);
    this.change({
      last: sheet,
      open: this.snapshot().open.filter(({ id }) => id !== sheet.id),
    });
    return inHistory;
  }

  private async intoHall(sheet: ScoreSheet): Promise<boolean> {
    try {
      const history = await this.ports.openHistory();
      await keepScoreSheetOnce(history, sheet, saveGameResult, { lang: this.lang });
      return true;
    } catch {
      return false;
    }
  }

  /** Makes a game that was begun elsewhere part of the evening at which it ends. */
  private async joinEvening(sheet: ScoreSheet): Promise<void> {
    const { gathering } = this.visit;
    if (gathering) await this.ports.evenings.join(sheet.id, gathering);
  }

  /** Tells the evening that a game is over, or that it goes on after all. */
  private async noteEnd(sheet: ScoreSheet): Promise<void> {
    if (sheet.endedAt) await this.joinEvening(sheet);
    await this.ports.evenings.note(sheet.id, this.nightResult(sheet));
  }

  private async tellEvening(sheet: ScoreSheet): Promise<void> {
    const { evenings } = this.ports;
    const result = this.nightResult(sheet);
    if (result) await evenings.finish(sheet.id, result);
    void evenings.send();
  }

  private nightResult(sheet: ScoreSheet): NightResult | null {
    const result = scoreSheetResult(sheet, { lang: this.lang });
    return result && nightResultOf(result);
  }

  private readonly now = (): string => new Date(this.ports.now()).toISOString();
}

const isKept = ({ status }: ScoreSheet): boolean => status === 'confirmed';
