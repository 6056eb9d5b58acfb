import type { Stay } from '@/account/stay';

import type { TableOpening } from './opening';
import type { OnlineTablePorts } from './ports';
import type { TableRequests } from './table-requests';

/** What all parts of an online table share. */
export type TableDeps = {
  readonly ports: OnlineTablePorts;
  /**
   * All requests are cancelled when it ends: when the screen closes, and at each restart, for
   * example after another user has signed in. A restart also begins a new stay.
   */
  readonly stay: Stay;
  readonly requests: TableRequests;
  /**
   * Returns what the screen was opened with, in the present language and with the present profile.
   */
  readonly opening: () => TableOpening;
};
