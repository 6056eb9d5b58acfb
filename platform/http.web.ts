/**
 * Prevents caching: the login page of a public network may answer in place of the service, and must
 * not answer again from the cache.
 */
export const httpFetch = (url: string, options?: RequestInit) =>
  fetch(url, { ...options, cache: 'no-store' });
