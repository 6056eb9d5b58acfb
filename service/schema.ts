import * as accounts from './accounts/schema';
import * as challenge from './challenge/schema';
import * as gatherings from './gatherings/schema';
import * as progression from './progression/schema';
import * as suggestions from './suggestions/schema';
import * as tables from './tables/schema';

/**
 * The SQL that brings an older data file up to date. Each file stores how many migrations it has been
 * through, and the service runs the missing ones when it starts. So never change one, and add new
 * ones at the end.
 */
export const migrations: readonly string[] = [
  // Files of the first version store no number, so all of these tables may already exist.
  [accounts, gatherings, progression, tables, challenge, suggestions]
    .map(({ createTables }) => createTables)
    .join(''),
  accounts.neverReuseAccountIds,
  gatherings.removeStrayPhotos,
  progression.removeStaleCheckIns,
  gatherings.addPlanRequests,
  tables.linkTablesToEvenings,
  gatherings.lengthenEvenings,
  gatherings.lowercaseItemIds,
  tables.keepAskedQuestions,
  gatherings.notePlayers,
  gatherings.orderAnswers,
  gatherings.indexDevices,
];
