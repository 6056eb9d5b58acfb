/*
 * Builds the one `TableReporter` of the app from its real store, client, clock and planner.
 * Sharing one matters because codes passed to `markSeen` stay in its memory until `planChecks`
 * stores them.
 */
import { connection } from '@/account/gatherings/connection';
import { serviceClock } from '@/account/service-clock';
import { planBackgroundCheck } from '@/platform/background-check';
import { privateStore } from '@/platform/private-store';

import { notice, noticeAllowed } from './notices';
import { TableReporter } from './table-reporter';

/** What the whole app shares to report new tables. */
export const tableNews = new TableReporter({
  open: () => privateStore('table-news'),
  client: connection,
  now: serviceClock.now,
  allowed: noticeAllowed,
  notify: notice,
  plan: planBackgroundCheck,
});
