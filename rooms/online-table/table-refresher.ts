import { traitsOf } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { tableIsOver } from '@/rooms/ending/is-over';
import type { ConnectionSocket } from '@/rooms/live/live-connection';
import { RoomRealtimeClient } from '@/rooms/live/room-realtime-client';
import type { Timers } from '@/rooms/live/timers';
import { botNudgeDelay } from '@/rooms/room-view/computer-players';

import type { OnlineTable } from './online-table';

export type ConnectionPorts = {
  createSocket: (url: string, protocols: string[]) => ConnectionSocket;
  /**
   * Returns the time by the service's clock, because the service's offer of a live connection
   * expires by it.
   */
  now?: () => number;
};

/**
 * Returns how often the table is read although a live connection is open: more often in fast games
 * and with computer players.
 */
const readEvery = ({ game, bots = [] }: RoomView): number =>
  traitsOf(game).brisk || bots.length > 0 ? 2_000 : 10_000;

/** Keeps the table on screen up to date: over a live connection, and by reading it now and then. */
export class TableRefresher {
  private live: { key: string; client: RoomRealtimeClient } | null = null;
  private nudge: { key: string; cancel: () => void } | null = null;

  constructor(
    private readonly table: OnlineTable,
    private readonly timers: Timers,
    private readonly ports: ConnectionPorts,
  ) {}

  follow(): void {
    const { room, session } = this.table.snapshot();
    const seat = room && session?.code === room.code ? session : null;
    this.keepConnection(seat && room && !tableIsOver(room) ? room : null, seat?.identity.token);
    this.awaitComputer(seat && room);
  }

  stop(): void {
    this.live?.client.stop();
    this.live = null;
    this.nudge = null;
  }

  private keepConnection(room: RoomView | null, token = ''): void {
    const fallbackMs = room ? readEvery(room) : 0;
    const key = room ? `${room.code}:${token}:${fallbackMs}` : '';
    if (key === (this.live?.key ?? '')) return;
    this.live?.client.stop();
    this.live = null;
    if (!room) return;
    const client = new RoomRealtimeClient({
      ...this.ports,
      code: room.code,
      fallbackMs,
      fetchTicket: (signal) => this.table.ticket(signal),
      resync: (signal) => this.table.refresh(signal),
      onStatus: this.table.onLiveStatus,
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
}
