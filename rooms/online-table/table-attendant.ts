import { isCardGame, type RoomGame, traitsOf } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';

import { botNudgeDelay } from '../computer-players';
import type { OnlineTable } from './online-table';
import { onlySolo, type TableOpening } from './opening';
import { goesOn } from './phases';
import { soloRetryDelay, soloSetupStep } from './solo';
import { offersSeat } from './table-state';
import type { LineSocket } from '../live/room-line';
import { RoomRealtimeClient } from '../live/room-realtime-client';
import { Timers } from '../live/timers';

type Ports = {
  /** The tables are played by a rooms service, which tells of all that is new by itself. */
  told?: boolean;
  createSocket: (url: string, protocols: string[]) => LineSocket;
  /** The service's clock, by which it offers its lines. */
  now?: () => number;
  /** Keeps the way back to the table. */
  remember: (room: RoomView, scope: string | null) => void;
};

const LOST_MS = 2_000;

/** Where seconds count, or the computer moves, the table is read often. */
const readEvery = ({ game, bots = [] }: RoomView): number =>
  traitsOf(game).brisk || bots.length > 0 ? 2_000 : 10_000;

/** Does at an online table what nobody taps for: keeps it fresh, sits down, sets up solo tables. */
export class TableAttendant {
  private due = false;
  private looking = false;
  private live: { key: string; client: RoomRealtimeClient } | null = null;
  private readonly timers = new Timers();
  private nudge: { key: string; cancel: () => void } | null = null;
  private shown: RoomView | null = null;
  private finished = '';
  /** The way in that the screen was opened for is taken once, and not after a visit to the table. */
  private entered = false;
  private solo = { sent: '', failures: 0, resting: false };

  constructor(
    private readonly table: OnlineTable,
    private readonly opening: TableOpening,
    private readonly ports: Ports,
  ) {}

  /** Gives how to stop. */
  attend(): () => void {
    const unsubscribe = this.table.subscribe(this.lookSoon);
    this.lookSoon();
    return () => {
      unsubscribe();
      this.timers.clear();
      this.due = this.looking = this.solo.resting = false;
      this.live?.client.stop();
      this.live = null;
      this.nudge = null;
    };
  }

  /** Changes that belong together are looked at together. */
  private readonly lookSoon = (): void => {
    if (this.due) return;
    this.due = true;
    this.timers.after(0, () => {
      this.due = false;
      this.keepLooking();
      this.keepFresh();
      this.keepRecords();
      this.table.claimSeat();
      this.setUpSolo();
      this.enter();
    });
  };

  private keepLooking(): void {
    if (this.looking || this.table.snapshot().standing === 'known') return;
    this.looking = true;
    this.timers.after(LOST_MS, () => {
      this.looking = false;
      this.table.lookAgain();
    });
  }

  private keepFresh(): void {
    const { room, session } = this.table.snapshot();
    if (this.ports.told) return;
    const seat = room && session?.code === room.code ? session : null;
    this.keepLine(seat && room && goesOn(room) ? room : null, seat?.identity.token);
    this.awaitComputer(seat && room);
  }

  private keepLine(room: RoomView | null, token = ''): void {
    const fallbackMs = room ? readEvery(room) : 0;
    const key = room ? `${room.code}:${token}:${fallbackMs}` : '';
    if (key === (this.live?.key ?? '')) return;
    this.live?.client.stop();
    this.live = null;
    if (!room) return;
    const client = new RoomRealtimeClient({
      code: room.code,
      fallbackMs,
      fetchTicket: (signal) => this.table.ticket(signal),
      resync: (signal) => this.table.refresh(signal),
      createSocket: this.ports.createSocket,
      now: this.ports.now,
      onStatus: this.table.heard,
    });
    this.live = { key, client };
    client.start();
  }

  private awaitComputer(room: RoomView | null): void {
    const delay = room && botNudgeDelay(room);
    const key = room && delay !== null ? `${room.code}:${room.revision}:${room.botTurn?.at}` : '';
    if (key === (this.nudge?.key ?? '')) return;
    this.nudge?.cancel();
    this.nudge = null;
    if (delay === null) return;
    const look = () => void this.table.refresh().catch(() => undefined);
    this.nudge = { key, cancel: this.timers.after(delay, look) };
  }

  private keepRecords(): void {
    const { room, session, scope = null } = this.table.snapshot();
    if (room === this.shown) return;
    this.shown = room;
    if (!room || session?.code !== room.code) return;
    this.ports.remember(room, scope);

    const finished = room.phase === 'finished' ? `${room.code}:${room.colorOutcome?.match}` : '';
    if (finished && finished !== this.finished) void this.table.keepResult();
    this.finished = finished;
  }

  private setUpSolo(): void {
    const { room, session, busy } = this.table.snapshot();
    if (!room || !session || busy) return;
    const step = soloSetupStep(room, session, this.table.claimPending());
    const { solo } = this;
    // The next table counts its revisions from the beginning again.
    const key = step && `${room.code}:${step.key}`;
    if (!key || key === solo.sent || solo.resting) return;
    solo.sent = key;
    void this.table.act(step.type).then((done) => {
      if (done) {
        solo.failures = 0;
        return;
      }
      solo.failures += 1;
      solo.sent = '';
      solo.resting = true;
      this.timers.after(soloRetryDelay(solo.failures), () => {
        solo.resting = false;
        this.lookSoon();
      });
    });
  }

  private enter(): void {
    const { standing, busy, session, room, form, problem } = this.table.snapshot();
    if (room) this.entered = true;
    // A table against the computer that is gone is followed by the next; after a failure, by a tap.
    const waits = onlySolo(this.opening) ? problem !== null : this.entered;
    if (waits || standing !== 'known' || busy || session || room) return;
    if (!form.name.trim()) return;
    const way = this.wayIn(form.game);
    if (!way) return;
    this.entered = true;
    void way();
  }

  private wayIn(game: RoomGame): (() => Promise<boolean>) | null {
    const { profile, gathering, initialCode, sitNow, joinNow, createNow } = this.opening;
    const { table } = this;
    const named = profile.name.trim() !== '';
    if (offersSeat(table.snapshot())) return null;
    if (onlySolo(this.opening)) {
      return named && isCardGame(game) ? () => table.create({ solo: true }) : null;
    }
    if (!initialCode) return createNow && gathering ? () => table.create() : null;
    if (sitNow && gathering) return table.sit;
    return joinNow && named ? table.join : null;
  }
}
