import type { OnlineTable } from './online-table';
import type { TableOpening } from './opening';
import type { OnlineTableState } from './table-state';

/** What every part of the screen is drawn from. */
export type TableScreen = {
  opening: TableOpening;
  state: OnlineTableState;
  table: OnlineTable;
  onExit: () => void;
  onSignIn: () => void;
};

/** While an action waits for its answer, nothing else can be sent. */
export const isBusy = ({ busy, session }: OnlineTableState): boolean =>
  busy || session?.pending !== undefined;
