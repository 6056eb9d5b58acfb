/**
 * How often the lock is tried. A page that is closing or reloading releases it within this number
 * of attempts.
 */
const LOOKS = 5;
const PAUSE_MS = 100;

/** Resolves to a function that releases the lock, or to undefined if another tab holds it. */
const takeIfFree = (name: string) =>
  new Promise<(() => void) | undefined>((answer) => {
    navigator.locks
      .request(`lumora:${name}`, { ifAvailable: true }, (lock) => {
        if (lock) return new Promise<void>((release) => answer(release));
        answer(undefined);
      })
      // The browser refuses locks together with storage, so no tab stores anything that another
      // could overwrite.
      .catch(() => answer(() => undefined));
  });

/**
 * Reserves `name` for this tab and returns a function that releases it. Throws if another tab holds
 * it.
 */
export async function lockForTab(name: string): Promise<() => void> {
  // Browsers only offer locks on secure pages.
  if (!navigator.locks) return () => undefined;
  // Counts attempts instead of time: on a busy phone a late answer does not mean that another tab
  // holds the lock.
  for (let look = 1; look <= LOOKS; look += 1) {
    const letGo = await takeIfFree(name);
    if (letGo) return letGo;
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  }
  throw new Error('open_in_another_tab');
}
