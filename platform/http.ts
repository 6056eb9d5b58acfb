import { fetch } from 'expo/fetch';

import { onForeground } from './app-state';

/** After a bit less than this time, Android has forgotten that it did not find the service. */
const FORGET_MS = 2100;

/** When the user last came back to the app. */
let returnedAt = -Infinity;
onForeground((active) => {
  if (active) returnedAt = performance.now();
});

/**
 * Uses Expo's `fetch`, because that of React Native follows every redirect and would take the
 * user's token along. `no-store` is for the login pages of public networks: one that has answered
 * in place of the service must not be cached and answer again. `omit`, because cookies would come
 * from the phone's browser, which would be loaded into the app.
 */
export const httpFetch: typeof fetch = async (url, options) => {
  const headers = new Headers(options?.headers);
  headers.set('cache-control', 'no-store');
  const send = () => fetch(url, { ...options, headers, credentials: 'omit' });
  return send().catch(async (error) => {
    // Some phones connect only a moment after the user has come back to the app.
    const isConnecting = performance.now() - returnedAt < FORGET_MS;
    if (options?.method !== 'GET' || !isConnecting) throw error;
    await new Promise((resolve) => setTimeout(resolve, FORGET_MS));
    return send();
  });
};
