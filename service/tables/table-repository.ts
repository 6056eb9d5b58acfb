import type { RoomView } from '@/contracts/table/view';
import type { Records } from '@/service/database';

import type { LastSeen, PlaysElsewhere } from './presence';
import type { Table } from './table';

/** Longer than any silence after which somebody at a table counts as gone. */
const IDLE_MS = 15 * 60_000;

export type Shown = { at: number; isGame: boolean };

/** A table that is in use, with what need not outlive the service. */
type LoadedTable = LastSeen & {
  table: Table;
  /** When each player's phone last showed the table, rather than asked for it from home. */
  shown: Map<string, Shown>;
  /**
   * Nobody has kept its clocks for a while: they begin anew for whoever comes next. While only the service
   * was started anew, nobody was away.
   */
  wasPaused: boolean | 'for the service';
  /** By player, as told by the process that has lent the table, and knows the others of the evening. */
  playElsewhere: Record<string, PlaysElsewhere>;
  /** What each seat has been shown of the present revision. */
  views: Map<string, RoomView>;
  /** Until then another process goes on with the table, and leaves each new record here. */
  lentUntil: number | null;
};

/** Tables that an older service has kept lack what came later. */
const read = (record: string): Table => ({
  version: 1,
  absent: [],
  asked: [],
  eveningAt: null,
  ...JSON.parse(record),
});

/** All online tables: each lies in the database as it was last answered, and in memory while in use. */
export class TableRepository {
  private readonly kept = new Map<string, LoadedTable>();
  /** What phones showed before is not known. */
  readonly since: number;

  constructor(
    private readonly store: Records,
    private readonly now: () => number,
  ) {
    this.since = now();
  }

  find(code: string): LoadedTable | null {
    const known = this.kept.get(code);
    if (known) return known;
    const found = this.store.get<{ record: string }>(
      'SELECT record FROM online_table WHERE code = ?',
      code,
    );
    return found ? this.keep(read(found.record), 'for the service') : null;
  }

  /** The code of the table that this request has made before. */
  madeBy(request: string): string | null {
    const sql = 'SELECT code FROM online_table WHERE request = ?';
    return this.store.get<{ code: string }>(sql, request)?.code ?? null;
  }

  /** Both keep the record until `endsAt`. */
  add(table: Table, request: string, endsAt: number): void {
    this.store.run(
      'INSERT INTO online_table (code, request, gathering, expires, record) VALUES (?, ?, ?, ?, ?)',
      table.code,
      request,
      table.gathering,
      endsAt,
      JSON.stringify(table),
    );
    this.keep(table);
  }

  save(table: Table, endsAt: number): void {
    this.store.run(
      'UPDATE online_table SET record = ?, expires = ? WHERE code = ?',
      JSON.stringify(table),
      endsAt,
      table.code,
    );
    const kept = this.kept.get(table.code);
    if (!kept) return void this.keep(table);
    kept.table = table;
    kept.views.clear();
  }

  remove(code: string): void {
    this.store.run('DELETE FROM online_table WHERE code = ?', code);
    this.kept.delete(code);
  }

  /** Takes away what ended before that time, and puts back what nobody looks at. */
  tidy(before: number): void {
    this.store.run('DELETE FROM online_table WHERE expires < ?', before);
    const idle = this.now() - IDLE_MS;
    for (const [code, { seen, since }] of this.kept) {
      if (Math.max(since, ...seen.values()) < idle) this.kept.delete(code);
    }
  }

  codes(): string[] {
    return this.store
      .all<{ code: string }>('SELECT code FROM online_table')
      .map(({ code }) => code);
  }

  /** A gathering's tables, in the order in which they were opened. */
  ofGathering(gathering: string): Table[] {
    return this.codesOf(gathering).map((code) => this.find(code)!.table);
  }

  /** Those among them that phones have asked for lately. */
  inUse(gathering: string): LoadedTable[] {
    return this.codesOf(gathering).flatMap((code) => this.kept.get(code) ?? []);
  }

  private codesOf(gathering: string): string[] {
    const sql = 'SELECT code FROM online_table WHERE gathering = ? ORDER BY rowid';
    return this.store.all<{ code: string }>(sql, gathering).map(({ code }) => code);
  }

  private keep(table: Table, wasPaused: LoadedTable['wasPaused'] = false): LoadedTable {
    const kept: LoadedTable = {
      table,
      wasPaused,
      // Who was gone before is still gone.
      seen: new Map(table.absent.map((id) => [id, 0])),
      since: this.now(),
      shown: new Map(),
      playElsewhere: {},
      views: new Map(),
      lentUntil: null,
    };
    this.kept.set(table.code, kept);
    return kept;
  }
}
