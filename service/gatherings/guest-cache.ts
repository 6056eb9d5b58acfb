import type Database from 'libsql';

const MOST_KEPT = 1000;

/**
 * Keeps what was read of gatherings' guests until any guest changes.
 *
 * SQLite itself notices the changes, with triggers: guests are also deleted with their account or
 * gathering. Each change draws a new random number, which is undone together with the change. All
 * of this is temporary, so the data file does not contain it.
 */
export class GuestCache {
  private readonly results = new Map<string, unknown>();
  private readonly stateQuery: Database.Statement;
  /** The random number with which the results were read. */
  private known = 0;

  constructor(database: Database.Database) {
    database.exec('CREATE TEMP TABLE guest_state AS SELECT random() AS state');
    for (const event of ['INSERT', 'UPDATE', 'DELETE']) {
      database.exec(
        `CREATE TEMP TRIGGER guest_${event} AFTER ${event} ON main.guest
         BEGIN UPDATE guest_state SET state = random(); END`,
      );
    }
    this.stateQuery = database.prepare('SELECT state FROM guest_state');
  }

  /**
   * Returns the result of `read`, which may depend only on the table `guest` and on what its name
   * says. Callers must not change the result.
   */
  get<Found>(name: string, read: () => Found): Found {
    const { state } = this.stateQuery.get() as { state: number };
    if (state !== this.known || this.results.size >= MOST_KEPT) this.results.clear();
    this.known = state;
    if (!this.results.has(name)) this.results.set(name, read());
    return this.results.get(name) as Found;
  }
}
