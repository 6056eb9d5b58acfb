import { changeBids } from '@/scorebook/engine/board/change-bids';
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
import type { RedealReason } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import {
  type After,
  type Build,
  clearDraftActions,
  roundNumber,
  saveDraftActions,
} from './changes';
import { entryBack, hasList } from './entry-back';
import { type EntryView, type ScoreBookState, toBoard } from './state';

type RoundEditorPorts = {
  snapshot: () => ScoreBookState;
  change: (changes: Partial<ScoreBookState>) => void;
  /** Applies the actions to the current sheet, and stores it. */
  edit: (build: Build, after: After) => Promise<unknown>;
  /** Does the same in the background, and without a message if it fails. */
  editQuietly: (build: Build) => void;
  uuid: () => string;
};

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

/**
 * Asks the players about a round, question by question, until it is recorded: a new one, or one that
 * they correct.
 */
export class RoundEditor {
  /** The answers that the players left when they chose to enter a trix contract in another way. */
  private otherWay: RoundEntryState | null = null;

  constructor(private readonly ports: RoundEditorPorts) {}

  openNext(): void {
    const { sheet } = this.ports.snapshot();
    this.otherWay = null;
    if (sheet) this.ports.change(toNextRound(sheet));
  }

  /** Opens a recorded round again. */
  correct(id: string): void {
    const { sheet } = this.ports.snapshot();
    const round = sheet?.rounds.find((one) => one.id === id);
    const entry = sheet && round && entryFromRound(sheet, round);
    this.otherWay = null;
    if (entry) this.ports.change(toEntry(entry, { id, number: roundNumber(sheet, id) }));
  }

  act(action: EntryAction): void {
    const { sheet, entry } = this.ports.snapshot();
    const next = sheet && entry && entryReducer(sheet, entry, action);
    if (!next || next === entry) return;
    const { otherWay } = this;
    const isSwitch = action.type === 'typed' || action.type === 'perQueen';
    if (isSwitch) this.otherWay = entry;
    if (action.type === 'contract') this.otherWay = null;
    // Players who switch back find their earlier answers again.
    this.changeEntry(sheet, isSwitch && otherWay && isSameWay(otherWay, next) ? otherWay : next);
  }

  private changeEntry({ rounds, pending }: ScoreSheet, entry: RoundEntryState): void {
    this.ports.change({ entry, problem: null });
    if (this.editing) return;
    this.ports.editQuietly((sheet, at) => {
      // Once the round has been recorded, its answers must not be saved as those of the next round.
      const isSameRound = sheet.rounds === rounds && sheet.pending === pending;
      return isSameRound ? saveDraftActions(sheet, entry, at) : null;
    });
  }

  private get editing(): EntryView['editing'] {
    const { view } = this.ports.snapshot();
    return view.kind === 'entry' ? view.editing : null;
  }

  back(): void {
    const { sheet, entry, view } = this.ports.snapshot();
    if (view.kind === 'entry' && view.leaving) return this.stay();
    const before = sheet && entry && entryBack(sheet, entry, this.editing !== null);
    if (before && !(hasList(entry) && this.hasAnswers)) this.changeEntry(sheet, before);
    else this.leave();
  }

  /**
   * Goes back to the board. If this would interrupt a new round or lose a correction, the players
   * are first asked whether they are sure.
   */
  leave(isSure = false): void {
    const { change, editQuietly } = this.ports;
    if (this.hasAnswers && !isSure) {
      change({ view: { kind: 'entry', editing: this.editing, leaving: true } });
      return;
    }
    if (!this.editing && !this.hasAnswers) editQuietly(clearDraftActions);
    change(toBoard());
  }

  /** Whether the players have answered something about a new round, or corrected a recorded one. */
  private get hasAnswers(): boolean {
    const { sheet, entry } = this.ports.snapshot();
    if (!sheet || !entry) return false;
    const recorded = sheet.rounds.find(({ id }) => id === this.editing?.id);
    if (!recorded) return !entryEmpty(sheet, entry);
    // Without a list, each answer was taken back by a press of its own.
    const before = entryFromRound(sheet, recorded);
    return hasList(entry) && JSON.stringify(entry) !== JSON.stringify(before);
  }

  /** Clears the numbers or places that were entered, and goes back to the question before them. */
  clearList(): void {
    const { sheet, entry } = this.ports.snapshot();
    const before = sheet && entry && entryBack(sheet, entry, this.editing !== null);
    this.stay();
    if (before) this.changeEntry(sheet, before);
  }

  stay(): void {
    this.ports.change({ view: { kind: 'entry', editing: this.editing, leaving: false } });
  }

  async record(): Promise<void> {
    const { edit, snapshot, uuid } = this.ports;
    const { sheet, entry } = snapshot();
    const { editing } = this;
    const input = sheet && entry && entryInput(sheet, entry);
    if (!input) return;
    await edit(
      (_, at) => [
        editing
          ? { type: 'editRound', id: editing.id, at, input }
          : { type: 'round', id: uuid(), at, input },
      ],
      toBoard,
    );
  }

  async redeal(reason: RedealReason, bids?: number[]): Promise<void> {
    const { edit, uuid } = this.ports;
    await edit(
      (_, at) => [{ type: 'redeal', id: uuid(), at, reason, ...(bids && { bids }) }],
      toBoard,
    );
  }

  async saveBids(bids: number[]): Promise<void> {
    await this.ports.edit(
      (_, at) => [
        { type: 'bids', at, bids },
        { type: 'clearDraft', at },
      ],
      toBoard,
    );
  }

  async reviseBids(): Promise<void> {
    await this.ports.edit(changeBids, toNextRound);
  }
}

const isSameWay = (one: RoundEntryState, other: RoundEntryState): boolean =>
  one.kind === 'trix' &&
  other.kind === 'trix' &&
  one.typed === other.typed &&
  one.perQueen === other.perQueen;
