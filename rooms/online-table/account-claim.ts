import { isRefusal } from '../room-error';
import type { RoomSession } from '../room-session';
import { autoClaimSeat, type SeatClaimFacts, seatClaimPending } from '../seat-claim';

type Table = {
  facts: () => SeatClaimFacts;
  claim: (seat: RoomSession) => Promise<void>;
  tell: (outcome: { autoClaimFailed: boolean }) => void;
};

/** Binds the seat to the account without being asked; play goes on meanwhile. */
export class AccountClaim {
  /** The claim under way. */
  making: Promise<void> | null = null;
  private tried: string | null = null;
  private failed: string | null = null;
  /** The last claim was never judged: its line was missing. */
  private unheard = false;

  constructor(private readonly table: Table) {}

  /** Whether the seat is still to be bound. */
  get isPending(): boolean {
    return seatClaimPending(this.table.facts(), this.failed);
  }

  make(): void {
    const facts = this.table.facts();
    const key = autoClaimSeat(facts, this.tried);
    if (!key || !facts.saved) return;
    this.tried = key;
    this.making = this.table
      .claim(facts.saved)
      .then(
        () => this.table.tell({ autoClaimFailed: false }),
        (error: unknown) => {
          this.failed = key;
          this.unheard = !isRefusal(error);
          this.table.tell({ autoClaimFailed: true });
        },
      )
      .finally(() => (this.making = null));
  }

  /** The table has been read, so the line that the last claim missed is there. */
  lineIsBack(): void {
    if (!this.unheard) return;
    this.unheard = false;
    this.tried = null;
  }
}
