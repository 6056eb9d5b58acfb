/**
 * Returns the languages that the user has set in the browser, as tags such as "en-GB", the
 * preferred one first.
 */
export const phoneLanguages = (): string[] => [...navigator.languages];
