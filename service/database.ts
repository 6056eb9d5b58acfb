import { closeSync, fdatasync, openSync } from 'node:fs';
import { promisify } from 'node:util';

import Database from 'libsql';

import { damagedError, logPath, mustBeSound, prepareFile } from './data-file';
import { GuestCache } from './gatherings/guest-cache';
import { ignoreFullDisk } from './log';
import { migrations } from './schema';

export type Row = Record<string, unknown>;
type Value = string | number | null | Uint8Array;

/** How long a new service waits for the old one to release the file. */
const PATIENCE_MS = 6000;
/** How many pages the log may hold before they are written into the file. */
const LOG_PAGES = 1000;

const NEWER =
  'The data comes from a newer version of Lumora: update the service, or put back the copy from before that update.';

const sync = promisify(fdatasync);

/**
 * The database, with all data of the service. Requests are confirmed only after `synced`, so that a
 * power cut loses nothing that was confirmed.
 */
export class Store {
  private readonly database: Database.Database;
  private readonly statements = new Map<string, Database.Statement>();
  /** The open log, where writes go first. Null for a database in memory. */
  private readonly log: number | null;
  /** Whether something was written since the last sync began. */
  private written = false;
  private syncing: Promise<void> = Promise.resolve();
  private nextSync: Promise<void> | null = null;

  readonly guestCache: GuestCache;
  /** Whether the file must not change, because it is being copied. */
  private isFrozen = false;

  constructor(
    private readonly file: string,
    /**
     * Called when the disk has failed. Only opening the file again tells what the disk really
     * holds.
     */
    private readonly onBroken: (error: NodeJS.ErrnoException) => void = () => undefined,
  ) {
    const isOnDisk = file !== ':memory:';
    if (isOnDisk) prepareFile(file);
    this.database = new Database(file, { timeout: PATIENCE_MS });
    try {
      // Keeps other processes from using the file: a write that collides with theirs would be lost,
      // although the request was answered.
      this.database.pragma('locking_mode = EXCLUSIVE');
      if (isOnDisk) mustBeSound(this.database, file);
      this.database.pragma('journal_mode = WAL');
      // Writes do not wait for the disk, because that would hold up the whole service. `synced`
      // waits instead.
      this.database.pragma('synchronous = NORMAL');
      this.database.pragma('secure_delete = ON');
      this.update();
    } catch (error) {
      if (codeOf(error)?.startsWith('SQLITE_BUSY')) {
        throw new Error(`${file} is in use: another service or program has it open.`);
      }
      if (/^SQLITE_(CORRUPT|NOTADB)/.test(codeOf(error) ?? '')) throw damagedError(file);
      throw error;
    }
    this.guestCache = new GuestCache(this.database);
    this.log = isOnDisk ? openSync(logPath(file), 'r+') : null;
  }

  /**
   * Resolves once everything that was written before this call would survive a power cut. Waiting
   * callers share one sync. If it fails, it is unknown what the disk holds, so nothing is confirmed
   * any more.
   */
  synced(): Promise<void> {
    const { log } = this;
    if (log === null || !this.written) return this.syncing;
    // A sync that is already running may miss the latest write, so another one follows.
    this.nextSync ??= this.syncing.then(() => {
      this.nextSync = null;
      this.written = false;
      this.syncing = sync(log).catch((error: NodeJS.ErrnoException) => {
        this.onBroken(error);
        throw error;
      });
      return this.syncing;
    });
    return this.nextSync;
  }

  run(sql: string, ...values: Value[]): { changes: number; id: number } {
    this.written = true;
    const { changes, lastInsertRowid } = this.prepared(sql).run(...values);
    return { changes, id: Number(lastInsertRowid) };
  }

  /**
   * Writes something that is not worth failing for. On a full disk it is left out, so that phones
   * can still read what they ask for.
   */
  tryRun(sql: string, ...values: Value[]): void {
    try {
      this.run(sql, ...values);
    } catch (error) {
      ignoreFullDisk(error);
    }
  }

  get<Found = Row>(sql: string, ...values: Value[]): Found | undefined {
    return this.prepared(sql).get(...values) as Found | undefined;
  }

  all<Found = Row>(sql: string, ...values: Value[]): Found[] {
    return this.prepared(sql).all(...values) as Found[];
  }

  /** Does all of `work` or, if it throws, undoes everything that it has written. */
  transaction<Result>(work: () => Result): Result {
    this.database.exec('BEGIN IMMEDIATE');
    try {
      const result = work();
      this.database.exec('COMMIT');
      return result;
    } catch (error) {
      // After some errors, such as a full disk, SQLite has already ended the transaction.
      if (this.database.inTransaction) this.database.exec('ROLLBACK');
      throw error;
    }
  }

  /**
   * Writes the log into the file and empties it, so that neither keeps deleted data. If the file is
   * being copied, `whileFrozen` does this afterwards.
   */
  checkpoint(): void {
    if (!this.isFrozen) this.database.pragma('wal_checkpoint(TRUNCATE)');
  }

  /**
   * Keeps the file unchanged until `work` is done. Meanwhile, new data is only written to the log.
   */
  async whileFrozen<Result>(work: () => Promise<Result>): Promise<Result> {
    this.checkpoint();
    this.isFrozen = true;
    this.database.pragma('wal_autocheckpoint = 0');
    try {
      return await work();
    } finally {
      this.isFrozen = false;
      this.database.pragma(`wal_autocheckpoint = ${LOG_PAGES}`);
      this.checkpoint();
    }
  }

  /**
   * Closes the database, and writes the log into the file first, so that copying this one file is
   * enough.
   */
  close(): void {
    if (this.log !== null) closeSync(this.log);
    try {
      this.database.pragma('journal_mode = DELETE');
      this.database.pragma('locking_mode = NORMAL');
      this.get('SELECT 1 FROM sqlite_master');
    } catch (error) {
      const { file } = this;
      console.error(
        `${(error as Error).message}: copy ${file} only together with ${logPath(file)}.`,
      );
    }
    this.database.close();
  }

  /** Runs the `migrations` that this file has not been through yet. */
  private update(): void {
    const [{ user_version: taken }] = this.database.pragma('user_version') as [
      { user_version: number },
    ];
    if (taken > migrations.length) throw new Error(NEWER);
    // A migration may replace a table that other tables refer to.
    this.database.pragma('foreign_keys = OFF');
    this.transaction(() => {
      for (const migration of migrations.slice(taken)) this.database.exec(migration);
      this.database.pragma(`user_version = ${migrations.length}`);
    });
    this.database.pragma('foreign_keys = ON');
  }

  private prepared(sql: string): Database.Statement {
    const known = this.statements.get(sql);
    if (known) return known;
    const statement = this.database.prepare(sql);
    this.statements.set(sql, statement);
    return statement;
  }
}

/**
 * The methods of the database that online tables need. A rooms service has no database, and passes
 * methods that store nothing.
 */
export type Records = Pick<Store, 'run' | 'get' | 'all' | 'transaction'>;

const codeOf = (error: unknown) => (error as { code?: string }).code;
