import type { RoomView } from '@/contracts/table/view';

import type { OnlineTable } from './online-table';

/**
 * Keeps the list of active tables up to date with this table, and saves the result of each match
 * once.
 */
export class TableRecords {
  private shown: RoomView | null = null;
  private finished = '';

  constructor(
    private readonly table: OnlineTable,
    private readonly remember: (room: RoomView, scope: string | null) => void,
  ) {}

  follow(): void {
    const { room, session, scope = null } = this.table.snapshot();
    if (room === this.shown) return;
    this.shown = room;
    if (!room || session?.code !== room.code) return;
    this.remember(room, scope);

    const finished = room.phase === 'finished' ? `${room.code}:${room.colorOutcome?.match}` : '';
    if (finished && finished !== this.finished) void this.table.keepResult();
    this.finished = finished;
  }
}
