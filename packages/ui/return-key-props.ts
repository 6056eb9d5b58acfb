/** Nothing to set: on a phone, the return key may hide the keyboard. */
export const returnKeyProps = {};
