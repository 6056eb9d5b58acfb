import type { GameResult } from '@/contracts/results';
import type { BoardPanel, UndoNotice } from '@/scorebook/board/board-props';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { Problem } from './problem';

export type StoreError = 'in_use' | 'unavailable' | 'unreadable';

export type EntryView = {
  kind: 'entry';
  /** The round that is corrected, or null for a new one. */
  editing: { id: string; number: number } | null;
  /** The players are asked whether they want to leave it half entered. */
  leaving: boolean;
};

export type ScoreBoardView =
  | { kind: 'loading' | 'leaveUnsaved' | 'setup' | 'play' }
  | { kind: 'error'; error: StoreError }
  | EntryView;

export type ScoreBookState = {
  view: ScoreBoardView;
  /** The sheet on the table. */
  sheet: ScoreSheet | null;
  /** The one that was kept last. */
  last: ScoreSheet | null;
  open: ScoreSheet[];
  /** Open games were found that cannot be read; they are set aside. */
  unreadable: boolean;
  history: GameResult[];
  setup: SheetSetupState;
  entry: RoundEntryState | null;
  panel: BoardPanel | null;
  busy: boolean;
  problem: Problem | null;
  /** The store could not be had: games live in memory only. */
  unsaved: boolean;
  /** The result of the sheet on the table has reached the history. */
  kept: boolean;
  sharing: boolean;
  undone: UndoNotice | null;
};
