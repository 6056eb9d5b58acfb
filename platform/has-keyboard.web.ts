/**
 * Whether the device most likely has a real keyboard, because it is used with a mouse. Phones with a
 * pen don't count.
 */
export const hasKeyboard = matchMedia('(hover: hover) and (pointer: fine)').matches;
