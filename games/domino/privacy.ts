import { Observable } from '@/platform/observable';

/**
 * Decides whether the phone, which is passed around, shows the tiles of the player to move. A
 * player who asks for them gets a ticket, and sees them once the start of the turn is saved. If
 * `cover` is called before that, for example because the app went into the background, the ticket
 * is void.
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

  /** The tiles stay covered until the player asks for them again. */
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
