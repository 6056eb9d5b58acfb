import { fetch } from 'expo/fetch';

/**
 * Uses Expo's `fetch`, because that of React Native follows every redirect and would take the
 * user's token along. `no-store` is for the login pages of public networks: one that has answered
 * in place of the service must not be cached and answer again. `omit`, because cookies would come
 * from the phone's browser, which would be loaded into the app.
 */
export const httpFetch: typeof fetch = (url, options) => {
  const headers = new Headers(options?.headers);
  headers.set('cache-control', 'no-store');
  return fetch(url, { ...options, headers, credentials: 'omit' });
};
