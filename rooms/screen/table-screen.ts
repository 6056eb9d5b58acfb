import type { OnlineTable } from '@/rooms/online-table/online-table';
import type { TableOpening } from '@/rooms/online-table/parts/opening';
import type { OnlineTableState } from '@/rooms/online-table/parts/table-state';

/** What the parts of an online table's screen are drawn from. */
export type TableScreen = {
  opening: TableOpening;
  state: OnlineTableState;
  table: OnlineTable;
  onExit: () => void;
  onSignIn: () => void;
};

/** Whether an action is under way or has no answer yet, so that no other can be sent. */
export const isBusy = ({ busy, session }: OnlineTableState): boolean =>
  busy || session?.pending !== undefined;
