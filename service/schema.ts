import * as accounts from './accounts/schema';
import * as challenge from './challenge/schema';
import * as gatherings from './gatherings/schema';
import * as progression from './progression/schema';
import * as suggestions from './suggestions/schema';
import * as tables from './tables/schema';

/**
 * How the data file came to be what it is. A family's file holds its number of steps, and the service
 * takes those that are missing when it starts: so a step never changes, and a new one goes to the end.
 */
export const steps: readonly string[] = [
  // The first version gave its files no number: here everything may be there already.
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
];
