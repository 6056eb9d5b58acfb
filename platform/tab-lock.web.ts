/** A page that is just closing, or being loaded anew, lets go within this time. */
const PATIENCE_MS = 500;

/** Keeps what `name` stands for to this tab; gives how to let go. Fails while another tab has it. */
export function lockForTab(name: string): Promise<() => void> {
  // Browsers have locks only for pages that nobody on the way can change.
  if (!navigator.locks) return Promise.resolve(() => undefined);
  return new Promise((locked, fail) => {
    const waiting = { signal: AbortSignal.timeout(PATIENCE_MS) };
    navigator.locks
      .request(`lumora:${name}`, waiting, () => new Promise<void>((release) => locked(release)))
      .catch(fail);
  });
}
