export const httpFetch = (url: string, options?: RequestInit) => fetch(url, options);
