/** How long the second half of a double tap may take. */
const DOUBLE_TAP_MS = 300;

let end = 0;

/** From now on touches press nothing until a double tap is over. The keyboard and screen readers go on. */
export function pauseTouches(): void {
  end = performance.now() + DOUBLE_TAP_MS;
}

/** For the outermost view of each window. */
export const touchPause = {
  onStartShouldSetResponderCapture: () => performance.now() < end,
};
