import Database from 'libsql';

export type Row = Record<string, unknown>;
type Value = string | number | null | Uint8Array;

/** The one file that holds everything. Whatever was answered is in it, also after a crash. */
export class Store {
  private readonly database: Database.Database;
  private readonly statements = new Map<string, Database.Statement>();

  constructor(file: string) {
    this.database = new Database(file);
    this.database.pragma('journal_mode = WAL');
    this.database.pragma('synchronous = NORMAL');
    this.database.pragma('foreign_keys = ON');
  }

  /** Creates what a part of the service needs; it must do no harm the second time. */
  define(tables: string): void {
    this.database.exec(tables);
  }

  run(sql: string, ...values: Value[]): { changes: number; id: number } {
    const { changes, lastInsertRowid } = this.prepared(sql).run(...values);
    return { changes, id: Number(lastInsertRowid) };
  }

  get<Found = Row>(sql: string, ...values: Value[]): Found | undefined {
    return this.prepared(sql).get(...values) as Found | undefined;
  }

  all<Found = Row>(sql: string, ...values: Value[]): Found[] {
    return this.prepared(sql).all(...values) as Found[];
  }

  /** All of it, or nothing. */
  together<Result>(work: () => Result): Result {
    return this.database.transaction(work)();
  }

  close(): void {
    this.database.close();
  }

  private prepared(sql: string): Database.Statement {
    const known = this.statements.get(sql);
    if (known) return known;
    const statement = this.database.prepare(sql);
    this.statements.set(sql, statement);
    return statement;
  }
}
