import { failedWith } from '@/contracts/refusals';
import type { RoomAction } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { OperationChain } from '@/platform/operation-chain';
import type { Records } from '@/service/database';
import { Refusal } from '@/service/refusal';
import { games } from '@/service/tables/games';
import { isStart } from '@/service/tables/lobby';
import { Tables, type TableTransfer } from '@/service/tables/tables';

import type { WebService } from './web-service';

const PAUSE_MS = 1000;

/** The web service keeps the records. */
const nowhere: Records = {
  run: () => ({ changes: 0, id: 0 }),
  get: () => undefined,
  all: () => [],
};

/** One table that the web service has lent. It has every change before anybody else hears of it. */
export class BorrowedTable {
  readonly tables = new Tables(nowhere, games, { now: Date.now });
  private readonly chain = new OperationChain();
  /** The revision that the web service has. */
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
    this.tables.forget(this.code);
  }

  async act(token: string, action: RoomAction, account: number | null): Promise<RoomView> {
    // Only the web service knows whether the host plays at another table by now.
    if (isStart(action)) await this.chain.run(() => this.syncChanges());
    return this.runSynced(() => this.tables.act(this.code, token, action, account));
  }

  /** Does something at the table, again where the web service has changed it meanwhile. */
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

  /** Calls `refresh` whenever something may be new, until the table has come to its end. */
  async follow(refresh: () => void): Promise<void> {
    this.tables.watch(this.code, refresh);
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

  /** Tells whether what was done here counts; else the table is as the web service has it. */
  private async syncChanges(): Promise<boolean> {
    const known = this.syncedRevision > 0 ? this.tables.transferOf(this.code) : null;
    const isNew = known && known.table.revision !== this.syncedRevision;
    const { rewards, ...news } = await this.service.sendUpdate(this.code, {
      since: this.syncedRevision,
      seen: known?.seen ?? {},
      ...(isNew && { table: known.table }),
    });
    this.syncedRevision = (news.table ?? known!.table).revision;
    this.rewards = rewards;
    this.tables.takeOver(this.code, news);
    return !news.table;
  }
}
