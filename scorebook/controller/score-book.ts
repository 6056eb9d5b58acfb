import type { Locale } from '@/contracts/locales';
import { readGameHistory } from '@/games/history/game-history';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';
import type { BoardPanel, Renaming } from '@/scorebook/board/board-props';
import { applySheet } from '@/scorebook/engine/actions/apply';
import { undoLast } from '@/scorebook/engine/board/undo-last';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { isScored } from '@/scorebook/engine/round';
import { createSheet } from '@/scorebook/engine/setup/create-sheet';
import { setupReducer } from '@/scorebook/engine/setup/reducer';
import { rematchSetup } from '@/scorebook/engine/setup/rematch';
import {
  emptySetup,
  previousSetupStep,
  type SheetSetupState,
} from '@/scorebook/engine/setup/setup';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { type After, applyAll, type Build, renameActions } from './changes';
import { fitPlayers, type Owner, replaceOwner } from './fit-players';
import { storeErrorOf } from './open-store';
import { type Problem, setupProblem } from './problem';
import { RoundEditor } from './round-editor';
import { type ScoreBookPorts, SheetKeeper } from './sheet-keeper';
import { type ScoreBookState, toBoard } from './state';

/** From where the score book was opened, and in which language. */
export type ScoreBookOpening = {
  lang: Locale;
  /** The code of the gathering that the score book was opened from, or null. */
  gathering: string | null;
  backRequest: number;
};

const NO_GAME_STATE = { entry: null, kept: false, problem: null, panel: null };

/**
 * Holds the open score sheets of this device, and carries out the players' actions. Changes run one
 * after the other. Each is stored before it is shown, unless the device's store cannot be used or
 * its disk is full. The `exit` that some methods get closes the score book.
 */
export class ScoreBook extends Observable<ScoreBookState> {
  private isOpen = false;
  private readonly queue = new OperationChain();
  private readonly keeper: SheetKeeper;
  /** The number of the last press of the back key that was answered. */
  private answeredRequest: number;
  private owner: Owner = null;
  readonly roundEditor: RoundEditor;

  constructor(
    private readonly ports: ScoreBookPorts,
    { lang, gathering, backRequest }: ScoreBookOpening,
  ) {
    super({
      ...NO_GAME_STATE,
      view: { kind: 'loading' },
      sheet: null,
      last: null,
      open: [],
      unreadable: false,
      history: [],
      setup: emptySetup(gathering === null ? 'games' : 'gathering'),
      busy: false,
      unsaved: false,
      sharing: false,
    });
    this.keeper = new SheetKeeper(ports, gathering, lang);
    this.roundEditor = new RoundEditor({
      snapshot: this.snapshot,
      change: (changes) => this.change(changes),
      edit: (build, after) => this.edit(build, after),
      editQuietly: (build) => this.editQuietly(build),
      uuid: ports.uuid,
    });
    this.answeredRequest = backRequest;
  }

  setLanguage(lang: Locale): void {
    this.keeper.setLanguage(lang);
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
      this.keeper.close();
    });
  }

  load(): void {
    this.change({ view: { kind: 'loading' } });
    void this.queue.run(async () => {
      if (!this.isOpen) return;
      try {
        await this.read();
      } catch (error) {
        this.change({ view: { kind: 'error', error: storeErrorOf(error) } });
      }
    });
  }

  private async read(): Promise<void> {
    const { sheets, legacy, unreadable, last } = await this.keeper.load();
    if (unreadable > 0) this.change({ unreadable: true });
    if (last) {
      this.change({ last });
      await this.keeper.intoHall(last);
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
    const isShown = this.rememberView();
    const read = async () => {
      const found = this.snapshot().unsaved ? null : await this.keeper.readOpen();
      if (!found) return;
      const { sheets, unreadable } = found;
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
    const isShown = this.rememberView();
    const history = await readGameHistory(await this.ports.openHistory());
    if (isShown()) this.change({ history });
  }

  /** Returns a function that tells whether the view of this moment is still shown. */
  private rememberView(): () => boolean {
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

  /** Creates a sheet and opens it. */
  private create(setup: SheetSetupState): Promise<unknown> {
    return this.whileBusy(async () => {
      const created = createSheet(setup, { id: this.ports.uuid(), at: this.now() });
      if (!created.ok) return this.refuse(setupProblem(setup, created.error));
      const { sheet } = created;
      const problem = await this.write(sheet);
      if (problem) return this.refuse(problem);
      await this.keeper.joinEvening(sheet);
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
        await this.keeper.discard(id);
        this.change({ open: this.snapshot().open.filter((one) => one.id !== id) });
      } catch {
        this.refuse('saveFailed');
      }
    });
  }

  async startFresh(): Promise<void> {
    await this.whileBusy(() => this.keeper.discardUnreadable());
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
  private edit(build: Build, after: After = () => ({})): Promise<ScoreSheet | null> {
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
  private editQuietly(build: Build): void {
    const id = this.snapshot().sheet?.id;
    void this.queue.run(() =>
      this.apply(id, build, { after: () => ({}), refused: () => undefined }),
    );
  }

  private async apply(
    id: string | undefined,
    build: Build,
    { after, refused }: { after: After; refused: (problem: Problem) => void },
  ): Promise<ScoreSheet | null> {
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
    if (changed.sheet.endedAt !== sheet.endedAt) await this.keeper.noteEnd(changed.sheet);
    // The players may have opened another game while this one was being stored.
    if (!isCurrentSheet()) return null;
    this.change({ sheet: changed.sheet, ...after(changed.sheet) });
    return changed.sheet;
  }

  private async write(sheet: ScoreSheet): Promise<Problem | null> {
    if (this.snapshot().unsaved) return null;
    const problem = await this.keeper.write(sheet);
    if (problem) return problem;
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
    await this.keeper.joinEvening(sheet);
    const confirmed = await this.confirm(sheet);
    if (!confirmed) return this.refuse('saveFailed');
    const kept = await this.archive(confirmed);
    this.change({ sheet: confirmed, kept, problem: kept ? null : 'hallFailed' });
    return confirmed;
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
    if (last && last.id !== sheet.id) await this.keeper.intoHall(last);
    const inHistory = await this.keeper.intoHall(sheet);
    await this.keeper.tellEvening(sheet);
    if (!unsaved) await this.keeper.archive(sheet);
    this.change({
      last: sheet,
      open: this.snapshot().open.filter(({ id }) => id !== sheet.id),
    });
    return inHistory;
  }

  /** Sets the phone's owner, whom the app may know only after the score book has opened. */
  setOwner(owner: Owner): void {
    this.change({ setup: replaceOwner(this.snapshot().setup, this.owner, owner) });
    this.owner = owner;
  }

  changeSetup(setup: SheetSetupState): void {
    const isNewGame = setup.game !== this.snapshot().setup.game;
    this.change({ setup: isNewGame ? fitPlayers(setup, this.owner) : setup, problem: null });
  }

  play(): Promise<unknown> {
    return this.create(this.snapshot().setup);
  }

  /**
   * Starts another game with the same players and rules. The result of a finished game is kept
   * first.
   */
  async rematch(): Promise<void> {
    const { sheet, last } = this.snapshot();
    const isFinished = sheet !== null && sheet.status !== 'playing';
    const base = isFinished ? await this.keep() : last;
    if (base && this.isOpen) await this.create(rematchSetup(base));
  }

  leaveBoard(): void {
    const { unsaved, sheet } = this.snapshot();
    if (unsaved && sheet?.rounds.some(isScored)) this.change({ view: { kind: 'leaveUnsaved' } });
    else this.startSetup();
  }

  backToBoard(): void {
    this.change({ view: { kind: 'play' } });
  }

  async leaveFinished(exit: () => void): Promise<void> {
    if (this.snapshot().sheet?.status === 'ended') await this.keep();
    // The players may have left the score book while the result was being kept.
    if (this.isOpen) exit();
  }

  showPanel(panel: BoardPanel | null): void {
    this.change({ panel, problem: null });
  }

  share(sharing: boolean): void {
    this.change({ sharing });
  }

  /**
   * Answers the phone's back key. The app counts the presses in `request`, so that none is answered
   * twice.
   */
  handleBackKey(request: number, exit: () => void): void {
    if (request === this.answeredRequest) return;
    this.answeredRequest = request;
    if (this.snapshot().sharing) this.share(false);
    else this.back(exit);
  }

  back(exit: () => void): void {
    const { busy, view, setup, sheet, panel } = this.snapshot();
    if (busy) return;
    switch (view.kind) {
      case 'entry':
        return this.roundEditor.back();
      case 'setup': {
        const step = previousSetupStep(setup);
        return step ? this.changeSetup(setupReducer(setup, { type: 'GO', step })) : exit();
      }
      case 'leaveUnsaved':
        return this.backToBoard();
      case 'play':
        if (sheet && sheet.status !== 'playing') return void this.leaveFinished(exit);
        return panel ? this.showPanel(null) : this.leaveBoard();
      default:
        return exit();
    }
  }

  async undo(): Promise<void> {
    await this.edit(undoLast, () => ({ ...toBoard(), kept: false, panel: null }));
  }

  /** Puts back the earliest of the undone rounds. */
  async redo(): Promise<void> {
    await this.edit((_, at) => [{ type: 'redo', at }]);
  }

  async setRules(rules: SheetRules): Promise<void> {
    await this.edit((_, at) => [{ type: 'setRules', at, rules }]);
  }

  async endEarly(): Promise<void> {
    await this.edit((_, at) => [{ type: 'endEarly', at }]);
  }

  async reopen(): Promise<void> {
    await this.edit((_, at) => [{ type: 'reopen', at }]);
  }

  async rename(names: Renaming): Promise<void> {
    await this.edit(
      (sheet, at) => renameActions(sheet, names, at),
      () => ({ panel: null }),
    );
  }

  async setKing(seat: number): Promise<void> {
    await this.edit((_, at) => [{ type: 'setKing', at, seat }]);
  }

  private readonly now = (): string => new Date(this.ports.now()).toISOString();
}

const isKept = ({ status }: ScoreSheet): boolean => status === 'confirmed';
