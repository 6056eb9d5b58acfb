import type { TransportOptions } from '@/account/request';
import type { KeyValueStore } from '@/platform/key-value-store';

import { mergeCookies, setCookieValues } from './cookie-jar';

/** A `KeyValueStore` cannot delete entries: an empty text stands for no entry. */
export const ACCOUNT_STORE_KEYS = { cookies: 'cookies.v1', logout: 'logout.v1' } as const;

export type AccountRequestConfig = {
  fetch(
    url: string,
    options: TransportOptions,
  ): Promise<Pick<Response, 'status' | 'headers' | 'text'>>;
  /**
   * `platform` and `schemeOrigin` tell the service which app is asking, and on what kind of device.
   */
  platform: string;
  schemeOrigin: string;
  baseURL: string;
  store: KeyValueStore;
};

export type AccountRequest = { method: 'GET' | 'POST'; body?: object; signal?: AbortSignal };

export type AccountReply = { status: number; body: unknown };

/**
 * Sends one request with the stored cookies, and stores the cookies of the answer unless the
 * request was cancelled meanwhile.
 */
export async function accountRequest(
  { fetch, platform, schemeOrigin, baseURL, store }: AccountRequestConfig,
  path: string,
  { method, body, signal }: AccountRequest,
): Promise<AccountReply> {
  const jar = (await store.get(ACCOUNT_STORE_KEYS.cookies)) ?? '';
  const response = await fetch(baseURL + path, {
    method,
    headers: {
      'content-type': 'application/json',
      'x-app-origin': schemeOrigin,
      'x-app-platform': platform,
      ...(jar && { cookie: jar }),
    },
    body: body && JSON.stringify(body),
    // The session travels only in the `cookie` header above, and never to where a redirect leads.
    credentials: 'omit',
    redirect: 'manual',
    signal,
  });
  const reply = await response
    .text()
    .then(JSON.parse)
    .catch(() => null);

  const merged = mergeCookies(jar, setCookieValues(response.headers));
  if (merged !== jar && !signal?.aborted) await store.set(ACCOUNT_STORE_KEYS.cookies, merged);
  return { status: response.status, body: reply };
}
