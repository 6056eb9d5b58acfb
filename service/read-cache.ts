import type Database from 'libsql';

const MOST_KEPT = 1000;

/**
 * Keeps what was read from the database until one of the tables changes that it was read from.
 *
 * SQLite itself counts the changes, with triggers: a statement can change tables that it does not
 * name, as guests go with their account or gathering. The counter and the triggers are temporary,
 * so the data file does not contain them.
 */
export class ReadCache {
  private readonly results = new Map<string, unknown>();
  private readonly tables: string[];
  /** The tables that have triggers. */
  private readonly watched = new Set<string>();
  private readonly counter: Database.Statement;
  /** The number of changes when the results were last known to be up to date. */
  private changes = 0;
  private isReading = false;

  constructor(private readonly database: Database.Database) {
    const tables = database.prepare("SELECT name FROM sqlite_master WHERE type = 'table'").all();
    this.tables = (tables as { name: string }[]).map(({ name }) => name);
    database.exec('CREATE TEMP TABLE read_cache (changes INTEGER)');
    database.exec('INSERT INTO read_cache VALUES (0)');
    this.counter = database.prepare('SELECT changes FROM read_cache');
  }

  get<Found>(name: string, read: () => Found): Found {
    const { changes } = this.counter.get() as { changes: number };
    if (changes !== this.changes) this.results.clear();
    this.changes = changes;
    if (!this.results.has(name)) {
      if (this.results.size >= MOST_KEPT) this.results.clear();
      this.results.set(name, this.watch(read));
    }
    return this.results.get(name) as Found;
  }

  /** Must be called before each statement, because `get` does not see what its `read` asks for. */
  notice(sql: string): void {
    if (!this.isReading) return;
    // Some of these names may only be columns. Watching their tables as well does no harm.
    const text = sql.toLowerCase();
    const named = this.tables.filter((table) => text.includes(table.toLowerCase()));
    for (const table of named.filter((name) => !this.watched.has(name))) {
      for (const event of ['INSERT', 'UPDATE', 'DELETE']) {
        this.database.exec(
          `CREATE TEMP TRIGGER IF NOT EXISTS ${table}_${event} AFTER ${event} ON main.${table}
           BEGIN UPDATE read_cache SET changes = changes + 1; END`,
        );
      }
      this.watched.add(table);
    }
  }

  /** Must be called after a transaction was undone, and with it the triggers that it has created. */
  clear(): void {
    this.results.clear();
    this.watched.clear();
  }

  private watch<Found>(read: () => Found): Found {
    const outer = this.isReading;
    this.isReading = true;
    try {
      return read();
    } finally {
      this.isReading = outer;
    }
  }
}
