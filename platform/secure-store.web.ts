import { browserStore } from './browser-store';

/** A browser has no protected store, so this one keeps plain text. */
export const secureStore = browserStore('lumora-secure:');
