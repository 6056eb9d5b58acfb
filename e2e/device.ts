import { createHash } from 'node:crypto';

/** Returns the name under which a browser stores an entry of one of the app's private stores. */
export function entryName(scope: string, key: string): string {
  const digest = createHash('sha256').update(scope).digest('hex').slice(0, 32);
  return `lumora-secure:lumora.${digest}.${key}`;
}

/** Returns the state of a browser that has these entries in the app's stores. */
export function browserWith(origin: string, entries: Record<string, string>) {
  const localStorage = Object.entries(entries).map(([name, value]) => ({ name, value }));
  return { cookies: [], origins: [{ origin, localStorage }] };
}

/** A browser that has never seen the app. */
export const newBrowser = { cookies: [], origins: [] };

/**
 * Returns the state of a browser whose user was asked about an account before, and went on without
 * one.
 */
export const browserWithoutAccount = (origin: string) =>
  browserWith(origin, { [entryName('web-account', 'web-account-gate.v1')]: '1' });
