/** The languages that the user set in the browser, most wanted first, as tags such as "en-GB". */
export const phoneLanguages = (): string[] => [...navigator.languages];
