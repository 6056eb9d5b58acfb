import type { PadKey } from './keypad';

/** Not needed in a browser, where each finger belongs to the key that it touches. */
export const useTwoThumbs = (_keys: unknown, onKey: (key: PadKey) => void) => ({
  press: onKey,
  touches: {},
});
