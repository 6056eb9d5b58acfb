import type { InvitationClient } from '@/account/gatherings/client';
import { Pace } from '@/account/gatherings/pace';
import type { Gathering } from '@/contracts/gathering';
import type { GatheringTable, GatheringTableList } from '@/contracts/gathering-tables';
import type { NewTableOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import type { GatheringTableContext } from '@/gatherings/context';
import { ownReplyIn } from '@/gatherings/rules/reply-form';
import { nuvraOver } from '@/gatherings/rules/stage';
import { gameOpenBlock, heldTable, openTable } from '@/gatherings/rules/tables';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

type Client = Pick<InvitationClient, 'games' | 'gameContext'>;

/** What `GatheringTables` needs to know of the page that shows it. */
export type TablesPage = {
  event: Gathering;
  hosting: boolean;
  disabled: boolean;
  onOpenGame: (context: GatheringTableContext) => void;
  /**
   * Called after each successful reading. `table` has a chair for the guest and has not begun yet;
   * null if there is none.
   */
  onHeld?: (table: GatheringTable | null) => void;
};

export type OpenRequest = {
  game: RoomGame;
  roomCode?: string;
  /**
   * Opens a new table at once, with these settings, unless the game already has one with a chair
   * for the user.
   */
  create?: NewTableOptions & { computer: boolean };
  sit?: boolean;
};

type TablesState = {
  /** The tables as they were last read; null before the first answer. */
  tables: readonly GatheringTable[] | null;
  loading: boolean;
  failed: boolean;
  busy: boolean;
  refusal: 'hostAccessLost' | 'gameOpenFailed' | null;
};

/** Whether the user is a guest who has said that they come. */
export const isComing = ({ event, hosting }: Pick<TablesPage, 'event' | 'hosting'>) =>
  !hosting && ownReplyIn(event)?.status === 'coming';

/** The online tables of one gathering. */
export class GatheringTables extends Observable<TablesState> {
  private page!: TablesPage;
  private shown = false;
  private reading = false;
  private readonly pace = new Pace();

  constructor(
    private readonly code: string,
    private readonly client: () => Promise<Client>,
    private readonly now: () => number,
  ) {
    super({ tables: null, loading: true, failed: false, busy: false, refusal: null });
  }

  /** Must be called before anything else, and again whenever the page changes. */
  setPage(page: TablesPage): void {
    this.page = page;
  }

  show(): () => void {
    this.shown = true;
    void this.read();
    return () => {
      this.shown = false;
    };
  }

  /**
   * Reads the tables; called every few seconds. Pauses for a minute once the service gets too many
   * requests.
   */
  poll(): void {
    if (this.pace.isDue()) void this.read();
  }

  readonly read = async (): Promise<void> => {
    if (this.reading) return;
    this.reading = true;
    const reply = await this.ask().catch((error) => {
      this.pace.noteResult(error);
      return null;
    });
    this.reading = false;
    if (!this.shown) return;
    this.change({ loading: false, failed: reply === null });
    if (!reply) return;
    const tables = keepEqual(this.snapshot().tables, reply.games);
    this.change({ tables });
    const { hosting, onHeld } = this.page;
    const coming = isComing(this.page);
    onHeld?.(heldTable(tables, { hosting, coming, ended: this.ended }));
  };

  async open(request: OpenRequest): Promise<void> {
    if (this.snapshot().busy || this.page.disabled || this.ended) return;
    this.change({ busy: true, refusal: null });
    try {
      const context = await (await this.client()).gameContext(this.code);
      if (this.shown) this.enter(request, context);
    } catch {
      this.change({ refusal: 'gameOpenFailed' });
    }
    this.change({ busy: false });
  }

  private enter(
    { game, create, sit, ...request }: OpenRequest,
    context: { nuvraCode: string; hostToken?: string },
  ): void {
    const { event, onOpenGame } = this.page;
    const roomCode = request.roomCode ?? openTable(this.snapshot().tables ?? [], game)?.code;
    const isHost = event.isHost === true;
    if (gameOpenBlock({ game, roomCode, isHost, hostToken: context.hostToken })) {
      this.change({ refusal: 'hostAccessLost' });
      return;
    }
    const { guests, myGuestId, name } = event;
    onOpenGame({
      ...context,
      game,
      roomCode,
      guests,
      myGuestId,
      nuvraName: name,
      ...(create && !roomCode && { createNow: true, ...create }),
      ...(sit && roomCode && { sit }),
    });
  }

  private get ended(): boolean {
    return nuvraOver(this.page.event, this.now());
  }

  private async ask(): Promise<GatheringTableList> {
    return (await this.client()).games(this.code);
  }
}
