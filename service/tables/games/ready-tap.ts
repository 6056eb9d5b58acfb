/** How long after tapping “Ready” a player may still be tapping there. */
const SECOND_TAP_MS = 1500;

export type ReadyTap = {
  /** When a player last tapped “Ready”; missing before that, and in games of an older service. */
  readyAt?: number;
};

/**
 * Whether “Ready” was tapped only a moment ago. A button that ends or pauses the turn then appears
 * in its place, and the player has not had time for anything but a second tap.
 */
export function hasJustTappedReady({ readyAt = -Infinity }: ReadyTap, now: number): boolean {
  const passed = now - readyAt;
  // It is negative if the service's clock has been set back since.
  return passed >= 0 && passed < SECOND_TAP_MS;
}
