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
  readonly tables = new Tables(noRecords, games, { now: Date.now });
  private readonly chain = new OperationChain();
  /** The table's revision at the web service, as of the last exchange. */
  private syncedRevision = 0;
  private rewards: TableTransfer['rewards'] = {};
  private readonly closing = new AbortController();

  constructor(
    readonly code: string,
    private readonly service: WebService,
  ) {}

  async open(game: RoomGame): Promise<void> {
    await this.syncChanges();
    if (this.tables.gameAt(this.code) !== game) throw new Refusal('invalid');
  }

  close(): void {
    this.closing.abort();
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
    return this.chain.run(async () => {
      for (;;) {
        const view = work();
        if (view.revision <= this.syncedRevision || (await this.syncChanges())) {
          return { ...view, ...this.rewards[view.selfId] };
        }
      }
    });
  }

  /** Calls `refresh` whenever something may be new, until the table has ended or is closed. */
  async follow(refresh: () => void): Promise<void> {
    this.tables.running.watch(this.code, refresh);
    const { signal } = this.closing;
    while (!signal.aborted) {
      try {
        await this.service.waitForChange(this.code, signal);
        await this.chain.run(() => signal.aborted || this.syncChanges());
        refresh();
      } catch (error) {
        if (failedWith(error, 'not_found', 'expired')) return;
        await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      }
    }
  }

  /**
   * Exchanges changes with the web service. Returns false if the table has changed there in the
   * meantime: the changes of this rooms service are then lost.
   */
  private async syncChanges(): Promise<boolean> {
    const known = this.syncedRevision > 0 ? this.tables.running.transferOf(this.code) : null;
    const isNew = known && known.table.revision !== this.syncedRevision;
    const { rewards, ...news } = await this.service.sendUpdate(this.code, {
      since: this.syncedRevision,
      seen: known?.seen ?? {},
      ...(isNew && { table: known.table }),
    });
    this.syncedRevision = (news.table ?? known!.table).revision;
    this.rewards = rewards;
    this.tables.running.takeOver(this.code, news);
    return !news.table;
  }
}
