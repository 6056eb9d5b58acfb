import type { RoomView } from '@/contracts/table/view';
import { isScored } from '@/rooms/ending/is-over';

import type { OnlineTable } from './online-table';

/**
 * Keeps the list of active tables up to date with this table, and saves the result of each match
 * once.
 */
export class TableRecords {
  private shown: RoomView | null = null;
  private scored = '';

  constructor(
    private readonly table: OnlineTable,
    private readonly remember: (room: RoomView, scope: string | null) => void,
  ) {}

  follow(): void {
    const { room, session, scope = null } = this.table.snapshot();
    if (room === this.shown) return;
    this.shown = room;
    // With the table, the state has lost whether its result was saved.
    if (!room) this.scored = '';
    if (!room || session?.code !== room.code) return;
    this.remember(room, scope);

    const scored = isScored(room) ? `${room.code}:${room.colorOutcome?.match}` : '';
    if (scored && scored !== this.scored) void this.table.keepResult();
    this.scored = scored;
  }
}
