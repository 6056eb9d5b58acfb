import { closeSync, fdatasync, openSync } from 'node:fs';
import { promisify } from 'node:util';

import Database from 'libsql';

import { damagedError, logPath, mustBeSound, prepareFile } from './data-file';
import { steps } from './schema';

export type Row = Record<string, unknown>;
type Value = string | number | null | Uint8Array;

/** A service that starts anew waits until the old one has let go of the file. */
const PATIENCE_MS = 6000;
/** So long may the log grow, in pages, before it goes into the file. */
const LOG_PAGES = 1000;
const MOST_CACHED = 200;

const NEWER =
  'The data comes from a newer version of Lumora: update it, or put back the copy from before.';

const sync = promisify(fdatasync);

/**
 * The one file that holds everything. Whatever was answered is in it, also after a power cut: whoever
 * answers waits for `synced`.
 */
export class Store {
  private readonly database: Database.Database;
  private readonly statements = new Map<string, Database.Statement>();
  /** Where writes go first; a store in memory has none. */
  private readonly log: number | null;
  /** Whether something was written since the last sync began. */
  private written = false;
  private syncing: Promise<void> = Promise.resolve();
  private nextSync: Promise<void> | null = null;

  /** What has been read since the last write. */
  private readonly cache = new Map<string, unknown>();
  /** Whether somebody reads the file, which then stays as it is. */
  private isFrozen = false;

  constructor(
    private readonly file: string,
    /** Called when the disk has failed: what it holds is known only once the file is opened anew. */
    private readonly onBroken: (error: NodeJS.ErrnoException) => void = () => undefined,
  ) {
    const isKept = file !== ':memory:';
    if (isKept) prepareFile(file);
    this.database = new Database(file, { timeout: PATIENCE_MS });
    try {
      // Nobody else may touch the file: a write that meets another process would be answered and lost.
      this.database.pragma('locking_mode = EXCLUSIVE');
      if (isKept) mustBeSound(this.database, file);
      this.database.pragma('journal_mode = WAL');
      // Writing does not wait for the disk, or all tables would with it.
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
    this.log = isKept ? openSync(logPath(file), 'r+') : null;
  }

  /**
   * Ends once everything that has been written until now outlives a power cut. All who wait share one
   * sync; when it fails, nobody can tell what the disk holds, and nothing is answered any more.
   */
  synced(): Promise<void> {
    const { log } = this;
    if (log === null || !this.written) return this.syncing;
    // The sync that is on its way may miss the latest write.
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
    this.cache.clear();
    const { changes, lastInsertRowid } = this.prepared(sql).run(...values);
    return { changes, id: Number(lastInsertRowid) };
  }

  get<Found = Row>(sql: string, ...values: Value[]): Found | undefined {
    return this.prepared(sql).get(...values) as Found | undefined;
  }

  all<Found = Row>(sql: string, ...values: Value[]): Found[] {
    return this.prepared(sql).all(...values) as Found[];
  }

  /** What `read` gives, read once until anything is written. Nobody may change it. */
  cached<Found>(name: string, read: () => Found): Found {
    if (!this.cache.has(name)) {
      if (this.cache.size >= MOST_CACHED) this.cache.clear();
      this.cache.set(name, read());
    }
    return this.cache.get(name) as Found;
  }

  /** All of it, or nothing. */
  transaction<Result>(work: () => Result): Result {
    this.database.exec('BEGIN IMMEDIATE');
    try {
      const result = work();
      this.database.exec('COMMIT');
      return result;
    } catch (error) {
      // A full disk has ended it already.
      if (this.database.inTransaction) this.database.exec('ROLLBACK');
      this.cache.clear();
      throw error;
    }
  }

  /** What was deleted is gone from the disk now, too. */
  checkpoint(): void {
    if (!this.isFrozen) this.database.pragma('wal_checkpoint(TRUNCATE)');
  }

  /** Leaves the file as it is until the work is done: what is written meanwhile waits in the log. */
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

  /** Leaves a single file, which can be copied. */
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

  /** Takes the steps that this file has not seen yet. */
  private update(): void {
    const { user_version: taken } = this.get<{ user_version: number }>('PRAGMA user_version')!;
    if (taken > steps.length) throw new Error(NEWER);
    // A step may build a table anew that others refer to.
    this.database.pragma('foreign_keys = OFF');
    this.transaction(() => {
      for (const step of steps.slice(taken)) this.database.exec(step);
      this.database.pragma(`user_version = ${steps.length}`);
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

/** What most parts need of the store. */
export type Records = Pick<Store, 'run' | 'get' | 'all'>;

const codeOf = (error: unknown) => (error as { code?: string }).code;
