import { isRefusal } from '@/rooms/requests/room-error';
import type { RoomSession } from '@/rooms/seat/room-session';
import { autoClaimSeat, type SeatClaimFacts, seatClaimPending } from '@/rooms/seat/seat-claim';

type Table = {
  facts: () => SeatClaimFacts;
  claim: (seat: RoomSession) => Promise<void>;
  tell: (outcome: { autoClaimFailed: boolean }) => void;
};

/** Binds the seat to the account without a tap. The player can go on playing meanwhile. */
export class AccountClaim {
  private underWay: Promise<void> | null = null;
  private tried: string | null = null;
  /**
   * The last claim that failed. `unanswered` means that the service has not refused it, so that it
   * can be tried again.
   */
  private failed: { key: string; unanswered: boolean } | null = null;

  constructor(private readonly table: Table) {}

  get pendingClaim(): Promise<void> | null {
    return this.underWay;
  }

  /** Whether the seat is still to be bound to the account; false after a failed attempt. */
  get isPending(): boolean {
    return seatClaimPending(this.table.facts(), this.failed?.key ?? null);
  }

  claimSeat(): void {
    const facts = this.table.facts();
    const key = autoClaimSeat(facts, this.tried);
    if (!key || !facts.saved) return;
    this.tried = key;
    this.underWay = this.table
      .claim(facts.saved)
      .then(
        () => this.table.tell({ autoClaimFailed: false }),
        (error: unknown) => {
          this.failed = { key, unanswered: !isRefusal(error) };
          this.table.tell({ autoClaimFailed: true });
        },
      )
      .finally(() => (this.underWay = null));
  }

  /**
   * Called when the table could be read: the last claim can then be tried again, unless the service
   * has refused it.
   */
  onConnectionBack(): void {
    if (!this.failed?.unanswered) return;
    this.failed = { ...this.failed, unanswered: false };
    this.tried = null;
  }
}
