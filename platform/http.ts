import { fetch } from 'expo/fetch';

/**
 * React Native's own `fetch` follows every redirect, and would carry the user's token along. What
 * a login page once answered in the service's place must not be kept and answer again.
 */
export const httpFetch: typeof fetch = (url, options) => {
  const headers = new Headers(options?.headers);
  headers.set('cache-control', 'no-store');
  return fetch(url, { ...options, headers });
};
