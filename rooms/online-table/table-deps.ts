import type { Stay } from '@/account/stay';

import type { TableOpening } from './opening';
import type { OnlineTablePorts } from './ports';
import type { TableRequests } from './table-requests';

/** What all parts of an online table share. */
export type TableDeps = {
  readonly ports: OnlineTablePorts;
  /**
   * Bounds all requests: it ends when the screen closes, and a new one begins with each restart, as
   * when another user signs in.
   */
  readonly stay: Stay;
  readonly requests: TableRequests;
  /**
   * Returns what the screen was opened with, in the present language and with the present profile.
   */
  readonly opening: () => TableOpening;
};
