import { serviceClock } from '@/account/service-clock';
import { isGatheringLink, parseSharedLink } from '@/contracts/links';
import { initialLink } from '@/platform/links';
import { settings } from '@/platform/settings';
import { activeTables } from '@/rooms/active-tables/active-tables';
import { resumeTable } from '@/rooms/active-tables/table-summary';

/**
 * Whether the question about an account waits for another visit. A guest who comes by a link may never
 * have heard of the app, and wants to see what it leads to; one who sits at a table wants to go back.
 */
export async function canAskLater(): Promise<boolean> {
  const link = (await initialLink()) ?? '';
  const { webOrigin } = settings;
  if (parseSharedLink(link, webOrigin) || isGatheringLink(link, webOrigin)) return true;
  await activeTables.loadActiveTables();
  return resumeTable(activeTables.snapshot().tables, serviceClock.now(), null) !== null;
}
