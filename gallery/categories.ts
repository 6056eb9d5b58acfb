/** The sections of the store, in the order of their chips. */
export const STORE_CATEGORIES = ['sets', 'backs', 'frames', 'emotes', 'packs'] as const;
export type StoreCategory = (typeof STORE_CATEGORIES)[number];
