/** Where the keyboard is not a part of the screen, the field keeps the focus. */
export const returnKeyProps = matchMedia('(any-pointer: fine)').matches
  ? { blurOnSubmit: false }
  : {};
