export const ROOM_POLL_MS = 5_000;
export const ROOM_POLL_MAX_MS = 60_000;

/** Returns the milliseconds until the next read, or null while the room is not on the screen. */
export function nextPollDelay(failures: number, visible: boolean): number | null {
  return visible ? Math.min(ROOM_POLL_MAX_MS, ROOM_POLL_MS * 2 ** Math.max(0, failures)) : null;
}

type Timers<Handle> = {
  set(callback: () => void, milliseconds: number): Handle;
  clear(handle: Handle): void;
};

/**
 * Reads a gathering's online room regularly while it is on the screen: one request at a time, and
 * less often while they fail.
 */
export class RoomPoller<Handle> {
  private failures = 0;
  private handle: Handle | null = null;
  private inflight = false;
  private stopped = false;

  /**
   * `read` returns "ok", "stop" if the guest cannot enter the room or it no longer exists, or
   * anything else after a failure.
   */
  constructor(
    private readonly read: () => Promise<string>,
    private readonly timers: Timers<Handle>,
    private visible = true,
  ) {}

  start(): void {
    void this.tick();
  }

  get failureCount(): number {
    return this.failures;
  }

  get running(): boolean {
    return !this.stopped && this.handle !== null;
  }

  setVisible(visible: boolean): void {
    if (this.stopped || visible === this.visible) return;
    this.visible = visible;
    this.cancel();
    void this.tick();
  }

  /**
   * Reads at once, unless a request is under way, so that a message just sent appears without
   * waiting for the next read.
   */
  poke(): void {
    if (this.stopped || !this.visible) return;
    this.cancel();
    void this.tick();
  }

  stop(): void {
    this.stopped = true;
    this.cancel();
  }

  cancel(): void {
    if (this.handle !== null) this.timers.clear(this.handle);
    this.handle = null;
  }

  schedule(): void {
    this.cancel();
    const delay = this.stopped ? null : nextPollDelay(this.failures, this.visible);
    if (delay === null) return;
    this.handle = this.timers.set(() => {
      this.handle = null;
      void this.tick();
    }, delay);
  }

  async tick(): Promise<void> {
    if (this.inflight || this.stopped || !this.visible) return;
    this.inflight = true;
    const outcome = await this.read().catch(() => 'error');
    this.inflight = false;
    if (outcome === 'stop') return this.stop();
    this.failures = outcome === 'ok' ? 0 : this.failures + 1;
    this.schedule();
  }
}
