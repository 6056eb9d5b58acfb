import type { Stay } from '@/account/stay';

import type { TableOpening } from './opening';
import type { OnlineTablePorts } from './ports';
import type { TableRequests } from './table-requests';

/** What every part of an online table works with. */
export type TableDeps = {
  readonly ports: OnlineTablePorts;
  /** Ends with the screen, and begins anew with whoever signs in. */
  readonly stay: Stay;
  readonly requests: TableRequests;
  /** What the screen was opened with, in the language and with the profile of now. */
  readonly opening: () => TableOpening;
};
