/**
 * A device with a mouse most likely has a real keyboard, too. The field then keeps the focus after
 * the return key.
 */
export const returnKeyProps = matchMedia('(any-pointer: fine)').matches
  ? { blurOnSubmit: false }
  : {};
