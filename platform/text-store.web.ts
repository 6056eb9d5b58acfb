/*
 * Gives the browser its own `textStore`, made by `browserStore` instead of SQLite.
 */
import { browserStore } from './browser-store';

export const textStore = browserStore('lumora-text:');
