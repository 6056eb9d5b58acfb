import type { BoardPanel, Renaming, UndoNotice } from '@/scorebook/board/board-props';
import { changeBids } from '@/scorebook/engine/board/change-bids';
import { undoLast } from '@/scorebook/engine/board/undo-last';
import {
  entryEmpty,
  entryFromRound,
  entryInput,
  entryReducer,
  restoreEntry,
  startEntry,
} from '@/scorebook/engine/entry/entry';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { isScored, type RedealReason } from '@/scorebook/engine/round';
import { setupReducer } from '@/scorebook/engine/setup/reducer';
import { rematchSetup } from '@/scorebook/engine/setup/rematch';
import { previousSetupStep, type SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import {
  clearDraftActions,
  renameActions,
  roundNumber,
  saveDraftActions,
  undoNotice,
} from './changes';
import { entryBack } from './entry-back';
import { fitPlayers, type Owner, replaceOwner } from './fit-players';
import { SheetKeeper } from './sheet-keeper';
import type { EntryView, ScoreBookState } from './state';

const NOTICE_MS = 8_000;

const toBoard = () => ({ entry: null, view: { kind: 'play' } as const });

const toEntry = (
  entry: RoundEntryState,
  editing: EntryView['editing'] = null,
): Partial<ScoreBookState> => ({
  entry,
  problem: null,
  panel: null,
  view: { kind: 'entry', editing, leaving: false },
});

/** Opens the entry of the next round, with the answers saved in the sheet if there are any. */
const toNextRound = (sheet: ScoreSheet) =>
  toEntry(restoreEntry(sheet, sheet.draft) ?? startEntry(sheet));

/** The players' actions in the score book. The `exit` that some methods get closes it. */
export class ScoreBook extends SheetKeeper {
  private answered = this.visit.backRequest;
  private notice: ReturnType<typeof setTimeout> | undefined;
  private owner: Owner = null;

  override close(): void {
    clearTimeout(this.notice);
    super.close();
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
    if (base && this.isOpen) await this.create(rematchSetup(base), base);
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
    if (request === this.answered) return;
    this.answered = request;
    if (this.snapshot().sharing) this.share(false);
    else this.back(exit);
  }

  back(exit: () => void): void {
    const { busy, view, setup, sheet, panel } = this.snapshot();
    if (busy) return;
    switch (view.kind) {
      case 'entry':
        return this.entryBack();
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

  enterNext(): void {
    const { sheet } = this.snapshot();
    if (sheet) this.change(toNextRound(sheet));
  }

  enterAgain(id: string): void {
    const { sheet } = this.snapshot();
    const round = sheet?.rounds.find((one) => one.id === id);
    const entry = sheet && round && entryFromRound(sheet, round);
    if (entry) this.change(toEntry(entry, { id, number: roundNumber(sheet, id) }));
  }

  act(action: EntryAction): void {
    const { sheet, entry } = this.snapshot();
    const next = sheet && entry && entryReducer(sheet, entry, action);
    if (next && next !== entry) this.changeEntry(sheet, next);
  }

  private changeEntry({ rounds, pending }: ScoreSheet, entry: RoundEntryState): void {
    this.change({ entry, problem: null });
    if (this.editing) return;
    this.editQuietly((sheet, at) => {
      // Once the round has been recorded, its answers must not be saved as those of the next round.
      const isSameRound = sheet.rounds === rounds && sheet.pending === pending;
      return isSameRound ? saveDraftActions(sheet, entry, at) : null;
    });
  }

  private get editing(): EntryView['editing'] {
    const { view } = this.snapshot();
    return view.kind === 'entry' ? view.editing : null;
  }

  entryBack(): void {
    const { sheet, entry, view } = this.snapshot();
    if (view.kind === 'entry' && view.leaving) return this.stay();
    const before = sheet && entry && entryBack(sheet, entry, this.editing !== null);
    if (before) this.changeEntry(sheet, before);
    else this.leaveEntry();
  }

  /**
   * Leaves round entry. If a new round has answers, the players are first asked whether they are
   * sure.
   */
  leaveEntry(isSure = false): void {
    const { sheet, entry } = this.snapshot();
    if (sheet && entry && !this.editing) {
      if (entryEmpty(sheet, entry)) {
        this.editQuietly(clearDraftActions);
      } else if (!isSure) {
        this.change({ view: { kind: 'entry', editing: null, leaving: true } });
        return;
      }
    }
    this.change(toBoard());
  }

  stay(): void {
    this.change({ view: { kind: 'entry', editing: this.editing, leaving: false } });
  }

  async record(): Promise<void> {
    const { sheet, entry } = this.snapshot();
    const { editing } = this;
    const input = sheet && entry && entryInput(sheet, entry);
    if (!input) return;
    await this.edit(
      (_, at) => [
        editing
          ? { type: 'editRound', id: editing.id, at, input }
          : { type: 'round', id: this.ports.uuid(), at, input },
      ],
      () => ({ ...toBoard(), undone: null }),
    );
  }

  async redeal(reason: RedealReason, bids?: number[]): Promise<void> {
    await this.edit(
      (_, at) => [{ type: 'redeal', id: this.ports.uuid(), at, reason, ...(bids && { bids }) }],
      toBoard,
    );
  }

  async saveBids(bids: number[]): Promise<void> {
    await this.edit(
      (_, at) => [
        { type: 'bids', at, bids },
        { type: 'clearDraft', at },
      ],
      toBoard,
    );
  }

  async reviseBids(): Promise<void> {
    await this.edit(changeBids, toNextRound);
  }

  async undo(): Promise<void> {
    const changed = await this.edit(undoLast, () => ({ ...toBoard(), kept: false, panel: null }));
    const notice = changed && undoNotice(changed);
    if (notice) this.showNotice(notice);
  }

  async redo(): Promise<void> {
    const { undone, sheet } = this.snapshot();
    if (!undone) return;
    this.change({ undone: null });
    const changed = await this.edit((_, at) => [{ type: 'redo', at, record: undone.record }]);
    // The undone round is kept nowhere else: without the notice, the players could not put it back.
    if (!changed && this.snapshot().sheet?.id === sheet?.id) this.showNotice(undone);
  }

  private showNotice(undone: UndoNotice): void {
    clearTimeout(this.notice);
    if (!this.isOpen) return;
    this.change({ undone });
    this.notice = setTimeout(() => this.change({ undone: null }), NOTICE_MS);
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
}
