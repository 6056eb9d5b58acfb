import { serviceClock } from '@/account/service-clock';
import { isGatheringLink, parseSharedLink } from '@/contracts/links';
import { initialLink } from '@/platform/links';
import { settings } from '@/platform/settings';
import { activeTables } from '@/rooms/active-tables/active-tables';
import { resumeTable } from '@/rooms/active-tables/table-summary';

/**
 * Whether the question about an account can wait for another visit. A guest who follows a link may
 * not know the app yet, and wants to see where the link leads. A player who has a seat at a table
 * wants to return to it.
 */
export async function canAskLater(): Promise<boolean> {
  const link = (await initialLink()) ?? '';
  const { webOrigin } = settings;
  if (parseSharedLink(link, webOrigin) || isGatheringLink(link, webOrigin)) return true;
  await activeTables.loadActiveTables();
  return resumeTable(activeTables.snapshot().tables, serviceClock.now(), null) !== null;
}
