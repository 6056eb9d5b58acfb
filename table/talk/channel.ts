import type { TalkSaid } from './table-talk';

/** How long a line stays in the speech bubble at its speaker's seat. */
export const BUBBLE_MS = 3200;

/**
 * Holds the line that a computer player is saying at one table, and tells listeners when it
 * changes.
 */
export class TalkChannel {
  private said: TalkSaid | null = null;
  private end: ReturnType<typeof setTimeout> | undefined;
  private readonly listeners = new Set<() => void>();

  readonly get = (): TalkSaid | null => this.said;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  say(line: TalkSaid): void {
    this.change(line);
    this.end = setTimeout(() => this.clear(), BUBBLE_MS);
  }

  clear(): void {
    this.change(null);
  }

  private change(line: TalkSaid | null): void {
    clearTimeout(this.end);
    if (line === this.said) return;
    this.said = line;
    for (const listener of [...this.listeners]) listener();
  }
}
