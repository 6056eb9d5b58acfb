import type { ProgressionCheckIn } from '@/contracts/progression';
import type { Store } from '@/service/database';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

/** What progression needs to know of the online tables. */
export type SeatsPort = {
  /**
   * Returns the account that owns the seat with this secret, or null. Refuses if the table is gone.
   */
  accountAt: (roomCode: string, token: string) => number | null;
};

/**
 * Keeps which accounts are really at a table. Each needs a phone of its own: a phone cannot check
 * in two accounts at one table.
 */
export class CheckIns {
  constructor(
    private readonly store: Store,
    private readonly seats: SeatsPort,
  ) {}

  add(account: number, { roomCode, token, deviceId }: ProgressionCheckIn): void {
    if (this.seats.accountAt(roomCode, token) !== account) throw new Refusal('not_allowed');
    const device = tokenHash(deviceId);
    this.store.run(
      'INSERT INTO check_in (room, device, account) VALUES (?, ?, ?) ON CONFLICT DO NOTHING',
      roomCode,
      device,
      account,
    );
    const { account: first } = this.store.get<{ account: number }>(
      'SELECT account FROM check_in WHERE room = ? AND device = ?',
      roomCode,
      device,
    )!;
    if (first !== account) throw new Refusal('not_allowed');
  }

  has(account: number, roomCode: string): boolean {
    const found = this.store.get(
      'SELECT 1 FROM check_in WHERE room = ? AND account = ?',
      roomCode,
      account,
    );
    return found !== undefined;
  }
}
