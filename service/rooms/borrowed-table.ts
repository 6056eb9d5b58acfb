import { failedWith } from '@/contracts/refusals';
import type { RoomAction } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { OperationChain } from '@/platform/operation-chain';
import type { Records } from '@/service/database';
import { Refusal } from '@/service/refusal';
import { games } from '@/service/tables/games';
import { isStart } from '@/service/tables/lobby';
import type { TableTransfer } from '@/service/tables/running-tables';
import { Tables } from '@/service/tables/tables';

import type { WebService } from './web-service';

const PAUSE_MS = 1000;

/** Stores nothing, because the web service keeps the records. */
const noRecords: Records = {
  run: () => ({ changes: 0, id: 0 }),
  get: () => undefined,
  all: () => [],
  transaction: (work) => work(),
};

/**
 * A table that the web service has lent. Each change is sent to the web service before any player
 * sees it.
 */
export class BorrowedTable {
  readonly tables: Tables;
  private readonly chain = new OperationChain();
  /**
   * The table's revision at the web service, as of the last exchange. It is 0 if the table has to be
   * fetched: at first, and after an exchange has failed.
   */
  private syncedRevision = 0;
  /** Since when exchanges have failed, if they do. */
  private failingSince?: number;
  private rewards: TableTransfer['rewards'] = {};
  /**
   * When each player's phone last asked for the table, as of the last exchange: a web service that
   * was started again does not know it.
   */
  private seen: TableTransfer['seen'] = {};
  private isClosed = false;
  /**
   * Aborted when an exchange fails, and then replaced. This ends the wait for news, and the requests
   * that are queued: otherwise, each would wait in turn for a service that does not answer.
   */
  private attempt = new AbortController();

  constructor(
    readonly code: string,
    private readonly service: WebService,
    private readonly now: () => number = Date.now,
  ) {
    this.tables = new Tables(noRecords, games, { now });
  }

  async open(game: RoomGame): Promise<void> {
    await this.syncChanges();
    if (this.tables.gameAt(this.code) !== game) throw new Refusal('invalid');
  }

  close(): void {
    this.isClosed = true;
    this.attempt.abort(new Refusal('unavailable'));
    this.tables.running.forget(this.code);
  }

  async act(token: string, action: RoomAction, account: number | null): Promise<RoomView> {
    // Asks the web service for news before a game starts: only it knows whether the host is now
    // playing at another table.
    if (isStart(action)) await this.chain.run(() => this.syncChanges());
    return this.runSynced(() => this.tables.act(this.code, token, action, account));
  }

  /**
   * Does `work` at the table and sends the change to the web service. If the table has changed
   * there in the meantime, does `work` again on the new table.
   */
  runSynced(work: () => RoomView): Promise<RoomView> {
    const { signal } = this.attempt;
    return this.chain.run(async () => {
      signal.throwIfAborted();
      if (this.syncedRevision === 0) await this.syncChanges();
      for (;;) {
        const view = work();
        if (view.revision <= this.syncedRevision || (await this.syncChanges())) {
          this.failingSince = undefined;
          return { ...view, ...this.rewards[view.selfId] };
        }
      }
    });
  }

  /**
   * Calls `refresh` whenever something may be new, until the table has ended or is closed. Calls
   * `onOutage` whenever the web service does not answer: the game then stands still until the next
   * `refresh`.
   */
  async follow(refresh: () => void, onOutage: () => void = () => undefined): Promise<void> {
    this.tables.running.watch(this.code, refresh);
    while (!this.isClosed) {
      try {
        if (this.syncedRevision > 0) await this.waitForChange();
        await this.chain.run(() => this.isClosed || this.syncChanges());
        refresh();
      } catch (error) {
        if (failedWith(error, 'not_found', 'expired')) return;
        onOutage();
        await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      }
    }
  }

  private async waitForChange(): Promise<void> {
    const { signal } = this.attempt;
    try {
      await this.service.waitForChange(this.code, signal);
    } catch (error) {
      await this.chain.run(() => signal.aborted || this.dropTable(error, this.now()));
      throw error;
    }
  }

  /**
   * Exchanges changes with the web service, or fetches the table. Returns false if the table comes
   * from there, because it has changed in the meantime: the changes of this rooms service are then
   * lost.
   */
  private async syncChanges(): Promise<boolean> {
    const { running } = this.tables;
    const known = this.syncedRevision > 0 ? running.transferOf(this.code) : null;
    const isNew = known && known.table.revision !== this.syncedRevision;
    if (known) this.seen = known.seen;
    const update = {
      since: this.syncedRevision,
      seen: this.seen,
      ...(isNew && { table: known.table }),
    };
    const began = this.now();
    const { rewards, ...news } = await this.service
      .sendUpdate(this.code, update)
      .catch((error: unknown) => {
        this.dropTable(error, began);
        throw error;
      });
    // All players have gone in the meantime: the clocks of this table would run on for ever.
    if (this.isClosed) throw new Refusal('unavailable');
    this.syncedRevision = (news.table ?? known!.table).revision;
    this.rewards = rewards;
    running.takeOver(this.code, news);
    // Also after a change there: if the clock of this service is ahead, the time of the player on
    // turn would seem to be over.
    if (news.table) running.restartStoppedClocks(this.code, known ? undefined : this.failingSince);
    return !news.table;
  }

  /**
   * Drops the table after a failed exchange, so that it is fetched before anything else happens
   * here. No player has seen its last changes, and the web service may know others: it can have
   * stored a change without being able to confirm it.
   */
  private dropTable(reason: unknown, failingSince: number): void {
    this.failingSince ??= failingSince;
    this.syncedRevision = 0;
    this.tables.running.forget(this.code);
    this.attempt.abort(reason);
    this.attempt = new AbortController();
  }
}
