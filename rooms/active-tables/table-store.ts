import { z } from 'zod';

import { type Answer, fetchJson, type RequestHeaders, type Transport } from '@/account/request';
import { serviceClock } from '@/account/service-clock';
import { type Guard, Stay } from '@/account/stay';
import { failure, refusalCode } from '@/contracts/refusals';
import type { GameResult } from '@/contracts/results';
import { roomView, type RoomView } from '@/contracts/table/view';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { SharedRecord } from '@/platform/shared-record';
import { isScored } from '@/rooms/ending/is-over';
import { historyResult } from '@/rooms/ending/room-result';
import { lateRequest, wasDeclined } from '@/rooms/lobby/late';
import { GLANCE_HEADER } from '@/rooms/requests/request-headers';
import { RoomAccountSeat } from '@/rooms/seat/account-seat';
import { RoomSessionStore } from '@/rooms/seat/room-session-store';

import {
  keepTable,
  openTables,
  readTables,
  resumeTable,
  sameTable,
  tableSummary,
  type TableSummary,
} from './table-summary';

const RESUME_KEY = 'table.resume.v1';
/** Holds "due" from when a user signs in or out until the tables of the new one have been found. */
const SEARCH_KEY = 'table.search.v1';
/** How many of the tables where this device used a seat lately are looked for. */
const MOST_SOUGHT = 6;
/** While nothing but its time changes, a table is stored again at most this often. */
const REWRITE_MS = 60_000;
/** Status codes with which the service says that the seat is gone for good. */
const GONE = [403, 404, 410];
/** Status codes after which a later request may succeed. After a fault (500), it would fail again. */
const BUSY = [429, 502, 503, 504];

type Ports = {
  /** The address of the web service; empty if the build has none. */
  endpoint: string;
  storage: () => Promise<KeyValueStore>;
  sessionHeaders: () => Promise<RequestHeaders>;
  onIdentityChange: (listener: () => void) => void;
  keepResult: (result: GameResult) => Promise<void>;
  transport?: Transport;
};

type ActiveTables = {
  /** The table seen last comes first. */
  tables: TableSummary[];
  /**
   * The signed-in account; null if the player is not signed in. Undefined until that is known and,
   * after a sign-in, until their tables have been looked for.
   */
  scope: string | null | undefined;
  /** Whether the last attempt to ask for the offered table has failed, so that it may be over. */
  outdated: boolean;
};

type AskedTable = Pick<TableSummary, 'code' | 'scope'> & { at?: number };

/** The parts of a saved seat that are needed to read its table. */
const savedSeat = z.object({
  kind: z.enum(['create', 'join']),
  game: z.string(),
  requestId: z.string(),
  identity: z.object({ token: z.string() }),
  code: z.string().optional(),
});
type SavedSeat = z.infer<typeof savedSeat>;

const isSavedSeat = (value: unknown): value is SavedSeat => savedSeat.safeParse(value).success;

/**
 * Remembers the player's online tables, so that the app can lead back to them. Errors are ignored:
 * at worst, a table is missing or is offered once too often.
 */
class TableStore extends Observable<ActiveTables> {
  private loading: Promise<void> | null = null;
  private refreshing: Promise<void> | null = null;
  private readonly stay = new Stay();
  /**
   * The stored list as this page knows it; null until it has been read, or if the device has never
   * stored one.
   */
  private written: TableSummary[] | null = null;
  /**
   * Newer views of stored tables. They are only kept in memory, as nothing but their time has
   * changed.
   */
  private seen: TableSummary[] = [];
  /** Whether a user has signed in or out since this device's seats were looked for. */
  private hasNewUser = false;
  private readonly record: SharedRecord<TableSummary[] | null>;

  constructor(private readonly ports: Ports) {
    super({ tables: [], scope: undefined, outdated: false });
    this.record = new SharedRecord<TableSummary[] | null>({
      open: ports.storage,
      key: RESUME_KEY,
      read: (text) => (text ? readTables(text) : null),
      show: (tables) => this.show(tables),
    });
  }

  /** Reads the stored list at the first call; later calls wait for the same reading. */
  loadActiveTables(): Promise<void> {
    this.loading ??= this.load();
    return this.loading;
  }

  /**
   * Asks the service for the present state of the tables where the player still sits, or waits for
   * a chair.
   */
  refreshActiveTable(): Promise<void> {
    this.refreshing ??= this.refresh()
      .catch(() => undefined)
      .finally(() => (this.refreshing = null));
    return this.refreshing;
  }

  rememberRoom(room: RoomView, scope: string | null, at = serviceClock.now()): void {
    const { signal } = this.stay.guard();
    void this.loadActiveTables().then(() => {
      if (signal.aborted) return;
      this.change({ scope });
      this.see(room, scope, at);
    });
  }

  forgetTable(code: string): void {
    void this.loadActiveTables().then(() => {
      this.keepOnly(({ code: other }) => other !== code);
    });
  }

  private async load(): Promise<void> {
    const { endpoint, onIdentityChange } = this.ports;
    if (endpoint) onIdentityChange(() => void this.identityChanged());
    const search = await this.storedSearch().catch(() => null);
    this.hasNewUser ||= search === 'due';
    await this.read();
  }

  private async storedSearch(): Promise<string | null> {
    return (await this.ports.storage()).get(SEARCH_KEY);
  }

  /** Notes whether the tables of a new user are still to be found, also for the app's next start. */
  private async noteNewUser(hasNewUser: boolean): Promise<void> {
    this.hasNewUser = hasNewUser;
    const store = await this.ports.storage();
    await store.set(SEARCH_KEY, hasNewUser ? 'due' : 'done');
  }

  /**
   * Reads the stored list, which another page of the browser may have changed since the last
   * reading.
   */
  private async read(): Promise<void> {
    await this.record.load().catch(() => undefined);
  }

  private show(written: TableSummary[] | null): void {
    this.written = written;
    const isNewer = ({ code, at }: TableSummary) =>
      written?.some((table) => table.code === code && table.at < at);
    this.change({ tables: this.seen.filter(isNewer).reduce(keepTable, written ?? []) });
  }

  private see(room: RoomView, scope: string | null, at: number): void {
    if (wasDeclined(room)) this.keepOnly(({ code }) => code !== room.code);
    else this.keep(tableSummary(room, scope, at));
  }

  private keep(table: TableSummary): void {
    const before = this.written?.find(({ code }) => code === table.code);
    const soon = before && Math.abs(table.at - before.at) < REWRITE_MS;
    this.seen = this.seen.filter(({ code }) => code !== table.code);
    if (!soon || !sameTable(before, table)) {
      this.edit((tables) => keepTable(tables, table));
      return;
    }
    this.seen.push(table);
    this.show(this.written);
  }

  private keepOnly(wanted: (table: TableSummary) => boolean): void {
    if (!this.snapshot().tables.every(wanted)) this.edit((tables) => tables.filter(wanted));
  }

  private edit(change: (tables: TableSummary[]) => TableSummary[]): void {
    void this.record.edit((tables) => change(tables ?? [])).catch(() => undefined);
  }

  private async refresh(): Promise<void> {
    const { endpoint, sessionHeaders: headers, transport } = this.ports;
    if (!endpoint) return;
    await this.loadActiveTables();
    await this.read();
    const guard = this.stay.guard();

    const scope = await new RoomAccountSeat({ endpoint, headers, transport }).account();
    const now = serviceClock.now();
    const open = openTables(this.snapshot().tables, now, scope);
    // If this fails, `scope` stays undefined, and the home page soon asks again.
    if (this.hasNewUser || !this.written) await this.findTables(scope, guard);
    guard.check();
    if (scope !== this.snapshot().scope) this.change({ scope });

    const offered = resumeTable(this.snapshot().tables, now, scope)?.code;
    const ask = (isOffered: boolean) =>
      Promise.allSettled(
        open
          .filter(({ code }) => (code === offered) === isOffered)
          .map((table) => this.ask(table, guard, isOffered)),
      );
    // Asked first, because a table where the player has just got a chair takes its place.
    const [offer] = await ask(true);
    guard.check();
    this.change({ outdated: offer?.status === 'rejected' });
    await ask(false);
  }

  /**
   * Adds the tables where this device used a seat lately. The list lacks them after their player has
   * signed out and in again, and if a seat is from an older version of the app, which had no such
   * list.
   */
  private async findTables(scope: string | null, guard: Guard): Promise<void> {
    const codes = (await (await this.seats(scope)).unfinished()).slice(0, MOST_SOUGHT);
    const isListed = (code: string) => this.snapshot().tables.some((table) => table.code === code);
    const sought = codes.filter((code) => !isListed(code)).map((code) => ({ code, scope }));
    const requests = sought.map((table) => ({ table, answer: this.request(table, guard) }));
    // The first failure ends the search. Without this line, a further one would then count as an
    // error that was not handled.
    void Promise.allSettled(requests.map(({ answer }) => answer));
    // The table noted last comes first in the list, whichever answer arrives first.
    for (const { table, answer } of requests.reverse()) {
      await this.noteAnswer(table, await answer, guard);
    }
    guard.check();
    await this.noteNewUser(false).catch(() => undefined);
    // Stores the list even if it is empty, so that the next start does not search again.
    this.edit((list) => list);
  }

  private async ask(table: AskedTable, guard: Guard, isOffered: boolean): Promise<void> {
    await this.noteAnswer(table, await this.request(table, guard), guard, isOffered);
  }

  /** Asks the service for a table; returns null if this device has no seat there. */
  private async request({ code, scope }: AskedTable, guard: Guard): Promise<Answer | null> {
    const { endpoint, sessionHeaders: headers, transport } = this.ports;
    // Uses the table's own `scope`: a seat taken without signing in is not stored with the account
    // until the player links it.
    const seat = await (await this.seats(scope, code)).load();
    guard.check();
    if (!seat) return null;
    return fetchJson(`${endpoint}/api/play/rooms/${encodeURIComponent(code)}`, {
      headers: async () => ({
        ...(await headers()),
        'x-player-token': seat.identity.token,
        ...GLANCE_HEADER,
      }),
      guard,
      transport,
    });
  }

  private async noteAnswer(
    { code, scope, at }: AskedTable,
    answer: Answer | null,
    guard: Guard,
    isOffered = false,
  ): Promise<void> {
    guard.check();
    if (!answer) return this.forgetTable(code);
    // Another device of the account has taken the seat over.
    if (refusalCode(answer.body) === 'seat_recovered') {
      const moved = this.snapshot().tables.find((other) => other.code === code);
      // The app no longer offers the table, but keeps it in the list: a player who opens the game
      // can take the seat back.
      if (moved) this.keep({ ...moved, seated: false });
      return;
    }
    if (GONE.includes(answer.status)) return this.forgetTable(code);
    if (BUSY.includes(answer.status)) throw failure('unavailable');
    const room = answer.ok && roomView.safeParse(answer.body).data;
    if (!room || room.code !== code) return;
    // If the result can't be saved, this throws. The table then still counts as running, and is
    // read again later.
    if (isScored(room) && !lateRequest(room)) {
      await this.ports.keepResult(historyResult(room, new Date().toISOString()));
      guard.check();
    }
    // If the player has opened or left the table meanwhile, this answer is out of date.
    const known = this.snapshot().tables.find((other) => other.code === code);
    if (known?.at !== at) return;
    // The list is sorted by time: with a new time, another table would overtake the one that is
    // offered. It may do so only once, when the player gets a chair there.
    const hasNewChair = known?.awaitsChair && !lateRequest(room);
    const seenAt = isOffered || hasNewChair || !at ? serviceClock.now() : at;
    this.see(room, scope, seenAt);
  }

  private async seats(accountScope: string | null, initialCode?: string) {
    // Any game will do: the store only uses it to find requests for new tables.
    const context = { game: 'who', initialCode, accountScope } as const;
    return new RoomSessionStore(await this.ports.storage(), context, isSavedSeat);
  }

  /** Removes the tables that were seen with an account: the next user must not see them. */
  private async identityChanged(): Promise<void> {
    this.stay.renew();
    this.change({ scope: undefined });
    const noted = this.noteNewUser(true).catch(() => undefined);
    await this.loadActiveTables();
    await noted;
    await this.read();
    this.keepOnly(({ scope }) => scope === null);
    await this.refreshing;
    void this.refreshActiveTable();
  }
}

export const createTableStore = (ports: Ports) => new TableStore(ports);
