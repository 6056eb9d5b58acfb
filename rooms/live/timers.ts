/** Timers that end together. */
export class Timers {
  private readonly pending = new Set<ReturnType<typeof setTimeout>>();

  /** Gives how to call the work off. */
  after(ms: number, work: () => void): () => void {
    const timer = setTimeout(() => {
      this.pending.delete(timer);
      work();
    }, ms);
    this.pending.add(timer);
    return () => {
      clearTimeout(timer);
      this.pending.delete(timer);
    };
  }

  clear(): void {
    this.pending.forEach(clearTimeout);
    this.pending.clear();
  }
}
