import type { RoomView } from '@/contracts/table/view';
import { isAwaited } from '@/rooms/room-view/is-awaited';

/** How long the others wait for a player who does not touch the phone. */
const PATIENCE_MS = 3 * 60_000;

/**
 * Notices that the player has gone away from a phone that still shows the table: the others wait for
 * them, and the phone is not touched. From then on they count as gone until the next touch, even when
 * the game goes on without them.
 */
export class Attention {
  /** Since when the others have waited, or since the last touch if that is later. */
  private awaitedSince: number | null = null;
  /** Whether the player had gone away when the last view of the table came. */
  private gone = false;

  constructor(private readonly now: () => number) {}

  get isGone(): boolean {
    const { gone, awaitedSince } = this;
    return gone || (awaitedSince !== null && awaitedSince + PATIENCE_MS <= this.now());
  }

  /** Must be called with each new view of the table. */
  follow(room: RoomView): void {
    this.gone = this.isGone;
    this.awaitedSince = isAwaited(room) ? (this.awaitedSince ?? this.now()) : null;
  }

  noteTouch(): void {
    this.gone = false;
    if (this.awaitedSince !== null) this.awaitedSince = this.now();
  }
}
