import type { RoomView } from '@/contracts/table/view';
import { watchForSetBack } from '@/service/clock';
import type { Records } from '@/service/database';

import { isShown, type LastSeen, LONGEST_BREAK_MS, type PlaysElsewhere } from './presence';
import { QuestionHistory } from './question-history';
import type { Table } from './table';

export type Shown = { at: number; isGame: boolean };

/** A table in memory, with facts that need not survive a restart of the service. */
export type LoadedTable = LastSeen & {
  table: Table;
  /**
   * When each player's phone last showed the table itself, rather than asked for it from the home
   * page.
   */
  shown: Map<string, Shown>;
  /**
   * Why the table's clocks have stood still, or null. They begin anew when a person plays again.
   * 'players': all of them were away. 'service': probably only the service was interrupted, for
   * example by a restart.
   */
  stoppedBy: 'players' | 'service' | null;
  /**
   * For a table that another process has lent: whether each player plays at another table of the
   * evening. The lender tells this, because this process does not know the other tables.
   */
  playElsewhere: Record<string, PlaysElsewhere>;
  /** The view of each player, as far as it has been made for the present revision. */
  views: Map<string, RoomView>;
  /** Until when another process runs the table and sends its changes here, or null. */
  lentUntil: number | null;
};

const ADDED_FIELDS = { version: 1, absent: [], idle: [], asked: [], eveningAt: null, openedAt: 0 };

/** In the record of a game, all numbers from here on are times. Nothing else is counted so far. */
const FIRST_TIME = Date.UTC(2020);

/** Moves the times of a game back as far as the clock was set back, so that it goes on as before. */
function moveBack(table: Table, by: number): Table {
  const { changedAt, awakeAt, botAt, deadline, state } = table;
  const game = JSON.stringify({ changedAt, awakeAt, botAt, deadline, state });
  const move = (_: string, value: unknown) =>
    typeof value === 'number' && value >= FIRST_TIME ? value - by : value;
  return { ...table, ...JSON.parse(game, move) };
}

/**
 * Prepares a table that comes from the data file or from another process. Adds the fields that are
 * missing in tables of older services.
 */
export function completeTable(record: Table, now: number): Table {
  const table = { ...ADDED_FIELDS, ...record };
  // The clock was set back while the service did not run, or the other process has another clock.
  const ahead = (table.changedAt ?? 0) - now;
  return ahead > 0 ? moveBack(table, ahead) : table;
}

/** Keeps all online tables in the database, and those in use also in memory. */
export class TableRepository {
  private readonly kept = new Map<string, LoadedTable>();
  private readonly readSetBack: () => number;
  readonly questions: QuestionHistory;

  /** When the service started. What phones showed before is not known. */
  startedAt: number;

  constructor(
    private readonly store: Records,
    private readonly now: () => number,
  ) {
    this.startedAt = now();
    this.readSetBack = watchForSetBack(now);
    this.questions = new QuestionHistory(store, now);
  }

  /**
   * If the clock was set back, moves the times of all tables in memory back as far. Otherwise, games
   * would stand still until the clock shows these times again. Call this before a table is used.
   */
  followClock(): void {
    // A clock that only runs on would be simpler, but it would stay ahead of the dates on which tables
    // expire, and of the rooms services.
    const by = this.readSetBack();
    if (by === 0) return;
    this.startedAt -= by;
    for (const kept of this.kept.values()) {
      kept.table = moveBack(kept.table, by);
      kept.waitingSince -= by;
      kept.touchedAt -= by;
      for (const [id, at] of kept.seen) kept.seen.set(id, at - by);
      for (const look of kept.shown.values()) look.at -= by;
      kept.views.clear();
    }
  }

  find(code: string): LoadedTable | null {
    const known = this.kept.get(code);
    if (known) return known;
    const found = this.store.get<{ record: string }>(
      'SELECT record FROM online_table WHERE code = ?',
      code,
    );
    return found ? this.keep(completeTable(JSON.parse(found.record), this.now()), 'service') : null;
  }

  /** Returns a table that must exist. */
  get(code: string): LoadedTable {
    const found = this.find(code);
    if (!found) throw new Error('The table is gone');
    return found;
  }

  /** Returns the code of the table that this request has already created, or null. */
  madeBy(request: string): string | null {
    const sql = 'SELECT code FROM online_table WHERE request = ?';
    return this.store.get<{ code: string }>(sql, request)?.code ?? null;
  }

  /** Here and in `save`, `endsAt` is when the table is over. `deleteEnded` deletes it later. */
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

  /** Stores the changed table together with what `storeMore` stores: if one fails, so do both. */
  save(table: Table, endsAt: number, storeMore: () => void = () => undefined): void {
    const kept = this.kept.get(table.code);
    this.store.transaction(() => {
      this.store.run(
        'UPDATE online_table SET record = ?, expires = ? WHERE code = ?',
        JSON.stringify(table),
        endsAt,
        table.code,
      );
      if (kept) this.questions.update(kept.table, table);
      storeMore();
    });
    if (!kept) return void this.keep(table);
    kept.table = table;
    kept.views.clear();
  }

  /** Notes that the player's phone shows the table itself, rather than the home page. */
  markShown({ code, phase }: Table, playerId: string): void {
    this.get(code).shown.set(playerId, { at: this.now(), isGame: phase !== 'lobby' });
  }

  /** Whether the player's phone shows the table itself. */
  isShownTo({ code }: Table, playerId: string): boolean {
    const shown = this.get(code).shown.get(playerId);
    return shown !== undefined && isShown(shown.at, this.now());
  }

  remove(code: string): void {
    this.store.run('DELETE FROM online_table WHERE code = ?', code);
    this.kept.delete(code);
  }

  /** Deletes tables that ended before this time, and removes unused ones from memory. */
  deleteEnded(before: number): void {
    this.store.run('DELETE FROM online_table WHERE expires < ?', before);
    this.questions.deleteOld();
    // When a table is loaded again, it is not known when its players have last looked at it. After a
    // short break, it would count as abandoned.
    const idle = this.now() - LONGEST_BREAK_MS;
    for (const [code, { seen, waitingSince }] of this.kept) {
      if (Math.max(waitingSince, ...seen.values()) < idle) this.kept.delete(code);
    }
  }

  codes(): string[] {
    return this.store
      .all<{ code: string }>('SELECT code FROM online_table')
      .map(({ code }) => code);
  }

  /** A gathering's tables, in the order in which they were opened. */
  ofGathering(gathering: string): Table[] {
    return this.codesOf(gathering).map((code) => this.get(code).table);
  }

  /** Returns the questions that a new game at this table should avoid, the oldest first. */
  askedBefore(table: Table): number[] {
    const evening = table.gathering ? this.ofGathering(table.gathering) : [];
    return this.questions.askedBefore(table, evening);
  }

  /**
   * Returns the gathering's tables that are in memory: at least those that phones have lately asked
   * for.
   */
  loadedTables(gathering: string | null): LoadedTable[] {
    if (!gathering) return [];
    return this.codesOf(gathering).flatMap((code) => this.kept.get(code) ?? []);
  }

  private codesOf(gathering: string): string[] {
    const sql = 'SELECT code FROM online_table WHERE gathering = ? ORDER BY rowid';
    return this.store.all<{ code: string }>(sql, gathering).map(({ code }) => code);
  }

  private keep(table: Table, stoppedBy: LoadedTable['stoppedBy'] = null): LoadedTable {
    const kept: LoadedTable = {
      table,
      stoppedBy,
      // Players who were absent stay so until their phones ask for the table again.
      seen: new Map(table.absent.map((id) => [id, 0])),
      waitingSince: this.now(),
      touchedAt: 0,
      shown: new Map(),
      playElsewhere: {},
      views: new Map(),
      lentUntil: null,
    };
    this.kept.set(table.code, kept);
    return kept;
  }
}
