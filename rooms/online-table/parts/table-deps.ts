import type { Stay } from '@/account/stay';
import type { TableRequests } from '@/rooms/requests/table-requests';

import type { TableOpening } from './opening';
import type { OnlineTablePorts } from './ports';

/** What all parts of an online table share. */
export type TableDeps = {
  readonly ports: OnlineTablePorts;
  /**
   * Ends when the screen closes or the seat is looked for again, for example after another user has
   * signed in. All requests are then cancelled.
   */
  readonly stay: Stay;
  readonly requests: TableRequests;
  /**
   * Returns what the screen was opened with, in the present language and with the present profile.
   */
  readonly opening: () => TableOpening;
};
