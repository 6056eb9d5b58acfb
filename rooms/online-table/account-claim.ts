import { isRefusal } from '@/rooms/requests/room-error';
import type { RoomSession } from '@/rooms/seat/room-session';
import { autoClaimSeat, type SeatClaimFacts, seatClaimPending } from '@/rooms/seat/seat-claim';

type Table = {
  facts: () => SeatClaimFacts;
  claim: (seat: RoomSession) => Promise<void>;
  tell: (outcome: { autoClaimFailed: boolean }) => void;
};

/** Binds the seat to the account without being asked; play goes on meanwhile. */
export class AccountClaim {
  /** The claim under way. */
  private underWay: Promise<void> | null = null;
  private tried: string | null = null;
  /** The last claim that came to nothing; without a line, nobody has judged it. */
  private failed: { key: string; unheard: boolean } | null = null;

  constructor(private readonly table: Table) {}

  get pendingClaim(): Promise<void> | null {
    return this.underWay;
  }

  /** Whether the seat is still to be bound. */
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
          this.failed = { key, unheard: !isRefusal(error) };
          this.table.tell({ autoClaimFailed: true });
        },
      )
      .finally(() => (this.underWay = null));
  }

  /** The table has been read, so the line that the last claim missed is there. */
  onConnectionBack(): void {
    if (!this.failed?.unheard) return;
    this.failed = { ...this.failed, unheard: false };
    this.tried = null;
  }
}
