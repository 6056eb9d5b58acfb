import type { GameResult } from '@/contracts/results';
import { secureStore } from '@/platform/secure-store';
import type { BoardPanel } from '@/scorebook/board/board-props';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { Problem } from './problem';

export type StoreError = 'in_use' | 'unavailable' | 'unreadable';

export type EntryView = {
  kind: 'entry';
  /** The recorded round that is being corrected, or null for a new one. */
  editing: { id: string; number: number } | null;
  /** Whether the players are being asked if they want to leave the round without recording it. */
  leaving: boolean;
};

export type ScoreBoardView =
  | { kind: 'loading' | 'leaveUnsaved' | 'setup' | 'play' }
  | { kind: 'error'; error: StoreError }
  | EntryView;

export type ScoreBookState = {
  view: ScoreBoardView;
  /** The sheet of the current game; null when none is open. */
  sheet: ScoreSheet | null;
  /** The sheet whose result was kept last. */
  last: ScoreSheet | null;
  open: ScoreSheet[];
  /** Whether some open games could not be read; copies of them are set aside. */
  unreadable: boolean;
  history: GameResult[];
  setup: SheetSetupState;
  entry: RoundEntryState | null;
  panel: BoardPanel | null;
  busy: boolean;
  problem: Problem | null;
  /** Whether the device's store could not be used, so that games are kept in memory only. */
  unsaved: boolean;
  /** Whether the result of the current sheet has reached the history. */
  kept: boolean;
  sharing: boolean;
};

/**
 * Whether the games are lost when the app closes. A phone whose disk is full also stores them as soon
 * as there is space.
 */
export const isUnsaved = ({ unsaved }: ScoreBookState): boolean =>
  unsaved || secureStore.forgets === true;

/** Returns the changes that lead to the board. Each visit there has a `view` of its own. */
export const toBoard = () => ({ entry: null, view: { kind: 'play' } as const });
