/*
 * Connects the app to its account service on first use and shares that one connection among later
 * callers. The mode is fixed when the module loads; without one, no store is opened.
 */
import { httpFetch } from '@/platform/http';
import { privateStore } from '@/platform/private-store';
import { secureStore } from '@/platform/secure-store';
import { settings } from '@/platform/settings';

import { AccountAdapter } from './account-adapter';
import { accountModeFor, accountOrigin } from './mode';

const { accountURL, linkScheme } = settings;

export const accountMode = accountModeFor(accountURL, __DEV__);

let adapter: Promise<AccountAdapter> | null = null;

/** Returns the app's one adapter, or null in a build without an account service. */
export async function accountAdapter(): Promise<AccountAdapter | null> {
  if (!accountMode) return null;
  // Keeps the promise, not the finished adapter, so that calls made while the store is still
  // opening do not connect twice. A failure clears it, so that the next call tries again.
  adapter ??= connect().catch((error) => {
    adapter = null;
    throw error;
  });
  return adapter;
}

async function connect(): Promise<AccountAdapter> {
  return new AccountAdapter({
    fetch: httpFetch,
    platform: 'android',
    schemeOrigin: `${linkScheme}://`,
    baseURL: accountURL,
    store: await privateStore(accountOrigin(accountURL), secureStore, 'lumora.account'),
  });
}
