import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { Timers } from '@/rooms/live/timers';

import type { OnlineTable } from './online-table';
import { onlySolo, type TableOpening } from './parts/opening';
import { offersSeat } from './parts/table-state';
import { SoloSetup } from './solo-setup';
import { TableRecords } from './table-records';
import { type ConnectionPorts, TableRefresher } from './table-refresher';

type Ports = ConnectionPorts & {
  /**
   * Whether a rooms service runs the tables. It sends each change by itself, so the table need not
   * be read again and again.
   */
  hasRoomsService?: boolean;
  /** Brings the list of active tables up to date with this table. */
  remember: (room: RoomView, scope: string | null) => void;
};

const LOST_MS = 2_000;

/**
 * Does what an online table needs without a tap: keeps it up to date, seats the player, sets up
 * solo tables, and saves the result.
 */
export class TableAttendant {
  private due = false;
  private searching = false;
  /**
   * Whether a table has been on screen, or the attendant has already tried to seat the player. It
   * tries only once, except on screens for solo tables.
   */
  private hasEntered = false;
  private readonly timers = new Timers();
  private readonly refresher: TableRefresher | null;
  private readonly records: TableRecords;
  private readonly solo: SoloSetup;

  constructor(
    private readonly table: OnlineTable,
    /** Without the profile, which may change later: `table` knows the present one. */
    private readonly opening: Omit<TableOpening, 'profile'>,
    { hasRoomsService, remember, ...connection }: Ports,
  ) {
    this.refresher = hasRoomsService ? null : new TableRefresher(table, this.timers, connection);
    this.records = new TableRecords(table, remember);
    this.solo = new SoloSetup(table, this.timers);
  }

  /** Starts the work, and returns the function that stops it. */
  attend(): () => void {
    const unsubscribe = this.table.subscribe(this.lookSoon);
    this.lookSoon();
    return () => {
      unsubscribe();
      this.timers.clear();
      this.due = this.searching = false;
      this.solo.stop();
      this.refresher?.stop();
    };
  }

  /** Waits for all changes that are made together, and then looks at the table once. */
  private readonly lookSoon = (): void => {
    if (this.due) return;
    this.due = true;
    this.timers.after(0, () => {
      this.due = false;
      this.keepSearching();
      this.refresher?.follow();
      this.records.follow();
      this.table.claimSeat();
      this.solo.go(this.lookSoon);
      this.enter();
    });
  };

  private keepSearching(): void {
    if (this.searching || this.table.snapshot().seatStatus === 'known') return;
    this.searching = true;
    this.timers.after(LOST_MS, () => {
      this.searching = false;
      this.table.retrySearch();
    });
  }

  private enter(): void {
    const { table } = this;
    const { seatStatus, busy, session, room, form, problem } = table.snapshot();
    if (room) this.hasEntered = true;
    // On a screen for solo tables, a new table replaces one that is gone; after a failure, it waits
    // for a tap.
    const waits = onlySolo(this.opening) ? problem !== null : this.hasEntered;
    if (waits || seatStatus !== 'known' || busy || session || room) return;
    if (!form.name.trim()) return;
    const way = this.wayIn();
    if (!way) return;
    this.hasEntered = true;
    void way().then((isSeated) => {
      // The request got no answer, so the seat is looked for. If there is none, this tries again.
      if (!isSeated && table.snapshot().seatStatus === 'away') this.hasEntered = false;
    });
  }

  private wayIn(): (() => Promise<boolean>) | null {
    const { table } = this;
    const state = table.snapshot();
    const { gathering, initialCode, sitNow, joinNow, createNow } = this.opening;
    const { form, soloStarted } = state;
    if (offersSeat(state)) return null;
    if (onlySolo(this.opening)) {
      const begins = isCardGame(form.game) && (soloStarted || table.isNameKnown);
      return begins ? () => table.create({ solo: true }) : null;
    }
    if (!initialCode) {
      return createNow && gathering && !form.changedHere ? () => table.create() : null;
    }
    if (sitNow && gathering) return table.sit;
    return joinNow && table.isNameKnown ? table.join : null;
  }
}
