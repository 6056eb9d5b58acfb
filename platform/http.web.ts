/** What a login page once answered in the service's place must not be kept and answer again. */
export const httpFetch = (url: string, options?: RequestInit) =>
  fetch(url, { ...options, cache: 'no-store' });
