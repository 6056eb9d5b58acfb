import { failure } from '@/contracts/refusals';

/** What one piece of work may still do: `check` throws once it has lost its reason. */
export type Guard = { check: () => void; signal: AbortSignal };

/**
 * The time for which one user is signed in, or one screen is open. Work begun in it keeps to its
 * bounds, so that no answer meant for one user reaches the next.
 */
export class Stay {
  private renewals = 0;
  private current = new AbortController();

  constructor(private readonly over = () => failure('identity_changed')) {}

  /** Another number after each renewal, for records that outlive the stay. */
  get revision(): number {
    return this.renewals;
  }

  /** Whether work that begins now comes to nothing. */
  get isOver(): boolean {
    return this.current.signal.aborted;
  }

  /** For work that begins now. */
  guard(): Guard {
    const { signal } = this.current;
    const check = () => {
      if (signal.aborted) throw this.over();
    };
    return { check, signal };
  }

  /** Somebody else is signed in: what is under way comes to nothing. */
  renew(): void {
    const former = this.current;
    this.current = new AbortController();
    this.renewals += 1;
    former.abort();
  }

  /** The screen is closed: later work comes to nothing, too, until a renewal. */
  end(): void {
    this.current.abort();
  }
}
