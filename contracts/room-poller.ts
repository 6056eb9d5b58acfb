export const ROOM_POLL_MS = 5_000;
export const ROOM_POLL_MAX_MS = 60_000;

/** Milliseconds until the next read; null while nobody looks. */
export function nextPollDelay(failures: number, visible: boolean): number | null {
  return visible ? Math.min(ROOM_POLL_MAX_MS, ROOM_POLL_MS * 2 ** Math.max(0, failures)) : null;
}

type Timers<Handle> = {
  set(callback: () => void, milliseconds: number): Handle;
  clear(handle: Handle): void;
};

/** Keeps a room fresh while it is on the screen: one read at a time, more seldom while reads fail. */
export class RoomPoller<Handle> {
  private failures = 0;
  private handle: Handle | null = null;
  private inflight = false;
  private stopped = false;

  /** `read` tells "ok", "stop" for a room that is closed to this guest, or anything else. */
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

  /** Reads at once, to show the answer to what was just said. */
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
