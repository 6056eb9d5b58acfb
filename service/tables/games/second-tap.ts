/** How long after the clock of a turn has started a player may still be tapping “Ready”. */
const SECOND_TAP_MS = 1500;

type RunningClock = { deadline: number; remaining: number };

/**
 * Whether the clock of a turn started only a moment ago. A button that ends or pauses the turn then
 * appears where “Ready” was, and the player has not had time for anything but a second tap.
 */
export function hasJustStarted({ deadline, remaining }: RunningClock, now: number): boolean {
  // While the clock runs, `remaining` stays as it was at the start.
  const passed = now - (deadline - remaining);
  return passed >= 0 && passed < SECOND_TAP_MS;
}
