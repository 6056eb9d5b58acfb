import type { NuvraGame } from '@/contracts/gathering-tables';
import type { NightRow } from '@/contracts/night';

/** What gatherings need to know of the online tables that were opened for them. */
export type GatheringTables = {
  /** As a guest sees them, or somebody who has not replied. */
  of: (code: string, guestId: string | null) => NuvraGame[];
  finished: (code: string) => NightRow[];
};

export const noTables: GatheringTables = { of: () => [], finished: () => [] };
