import { Observable } from '@/platform/observable';

/**
 * Whether the tiles of the player to move may show on a phone that goes round the table. Who asks to
 * see them takes a ticket first: if anything covers them before they open, the ticket is void.
 */
export class DominoPrivacy extends Observable<{ shown: boolean }> {
  private current = 0;
  private inForeground = true;

  constructor() {
    super({ shown: false });
  }

  ticket(): number {
    return this.current;
  }

  visible(): boolean {
    return this.snapshot().shown;
  }

  cover(): void {
    this.current += 1;
    this.change({ shown: false });
  }

  background(): void {
    this.inForeground = false;
    this.cover();
  }

  /** The tiles stay covered until somebody asks for them again. */
  foreground(): void {
    this.inForeground = true;
  }

  reveal(ticket: number): boolean {
    if (!this.inForeground || ticket !== this.current) return false;
    this.current += 1;
    this.change({ shown: true });
    return true;
  }
}
