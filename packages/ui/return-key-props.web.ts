/** With a real keyboard, the field keeps the focus after the return key. */
export const returnKeyProps = matchMedia('(any-pointer: fine)').matches
  ? { blurOnSubmit: false }
  : {};
