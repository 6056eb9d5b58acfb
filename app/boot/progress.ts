export const BOOT_STEPS = ['fonts', 'session', 'account', 'ready'] as const;
export type BootStep = (typeof BOOT_STEPS)[number];

/** A start that is quicker than this shows no text and no bar. */
export const BOOT_SHOW_AFTER_MS = 300;
/** How long the app waits for the web account once everything on the device is there. */
export const BOOT_ACCOUNT_WAIT_MS = 2500;
export const BOOT_FADE_MS = { quick: 120, shown: 260 };

/**
 * Counts the finished steps in their order: one that ends early does not count until those before
 * it have ended.
 */
export function bootProgress(fonts: boolean, session: boolean, account: boolean) {
  const flags = [fonts, session, account];
  const open = flags.indexOf(false);
  const done = open === -1 ? flags.length : open;
  return { step: BOOT_STEPS[done], done, fraction: done / flags.length };
}

export function accountCounted(account: boolean, sessionAt: number | null, now: number): boolean {
  return account || (sessionAt !== null && now - sessionAt >= BOOT_ACCOUNT_WAIT_MS);
}

export function bootShows(elapsed: number, ready: boolean): boolean {
  return !ready && elapsed >= BOOT_SHOW_AFTER_MS;
}
