import { failure } from '@/contracts/refusals';

/**
 * Tells a piece of work when it is no longer wanted: `check` then throws, and `signal` is aborted.
 */
export type Guard = { check: () => void; signal: AbortSignal };

/**
 * The time for which one user is signed in, or one screen is open. Work that begins in it is
 * cancelled when it ends, so that no answer meant for one user reaches the next.
 */
export class Stay {
  private renewals = 0;
  private current = new AbortController();

  constructor(private readonly over = () => failure('identity_changed')) {}

  /**
   * Changes with each renewal, so that records which outlive the stay can tell which one they
   * belong to.
   */
  get revision(): number {
    return this.renewals;
  }

  /** Whether the stay has ended and no new one has begun, so that new work is cancelled at once. */
  get isOver(): boolean {
    return this.current.signal.aborted;
  }

  /** Returns the guard for work that begins now. */
  guard(): Guard {
    const { signal } = this.current;
    const check = () => {
      if (signal.aborted) throw this.over();
    };
    return { check, signal };
  }

  /** Cancels the work under way and begins a new stay, for example when another user signs in. */
  renew(): void {
    const former = this.current;
    this.current = new AbortController();
    this.renewals += 1;
    former.abort();
  }

  /**
   * Cancels the work under way and all later work until a renewal, for example when the screen
   * closes.
   */
  end(): void {
    this.current.abort();
  }
}
